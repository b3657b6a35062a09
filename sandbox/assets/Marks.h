// Marks: the app's own mark, and the plain badges that stand for teams, leagues and trophies.
#pragma once
#include <string>

#include "sandbox/assets/Pen.h"

namespace Sandbox {

inline constexpr int MARK_SHAPES = 6;

// One of the badge shapes around 0,0, some 100 units across, laid down but not yet filled.
void LayMark(Pen& pen, int shape);

// The shape that a name draws by lot, with its first letter on it.
void DrawMark(Pen& pen, Point centre, double size, const std::string& name, const Fill& fill,
              const Fill& letter);

// The app's mark around a point, with half its width as size.
void DrawAppMark(Pen& pen, Point centre, double size, const Fill& body, const Fill& beak);

}  // namespace Sandbox
