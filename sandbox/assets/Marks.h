// Marks: the app's own mark, and the plain badges that stand for teams, leagues and trophies.
#pragma once
#include <string>

#include "sandbox/assets/Pen.h"

namespace Sandbox {

inline constexpr int MARK_SHAPES = 6;

// Lays down one of the badge shapes around 0,0, some 100 units across, but doesn't fill it yet.
void LayMark(Pen& pen, int shape);

// Draws the shape that a name draws by lot, with the name's first letter on it.
void DrawMark(Pen& pen, Point centre, double size, const std::string& name, const Fill& fill,
              const Fill& letter);

// Draws the app's mark around a point. The size is half its width.
void DrawAppMark(Pen& pen, Point centre, double size, const Fill& body, const Fill& beak);

}  // namespace Sandbox
