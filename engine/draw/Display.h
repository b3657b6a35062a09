// Display: the window, and pictures taken without one. Nothing of it exists, no graphics context either,
// until a window is opened or a picture is taken.
#pragma once
#include <functional>
#include <string>

#include "engine/draw/Renderer.h"
#include "engine/draw/pictures/Bitmap.h"

namespace Engine::Display {
using Paint = std::function<void(Renderer&)>;

// False when there is no screen to open it on; the log tells why.
bool Open(const std::string& title, int width, int height);
void Close();
bool IsOpen();
// Of the open window.
void SetIcon(const Bitmap& icon);
// In pixels; zero without a window.
Vector2 GetSize();
// Of the screen that it is on, in pixels an inch; zero without a window, or when nobody knows.
double GetDpi();

// Shows a frame in the window if anything changed since the last one, or the view did. Tells whether it drew.
bool Show(const View& view, const Paint& paint);
// Draws into a picture of the view's size, with or without a window.
Bitmap Capture(const View& view, const Paint& paint);
}  // namespace Engine::Display
