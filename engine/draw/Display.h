// Display: the window, and pictures taken without one. Nothing of it exists, no graphics context either,
// until a window is opened or a picture is taken.
#pragma once
#include <functional>
#include <string>

#include "engine/draw/Renderer.h"
#include "engine/draw/pictures/Bitmap.h"

namespace Engine::Display {
using Paint = std::function<void(Renderer&)>;

// False when there is no screen to open the window on. The log then tells why.
bool Open(const std::string& title, int width, int height);
void Close();
bool IsOpen();
// Sets the icon of the open window.
void SetIcon(const Bitmap& icon);
// The window's size in pixels. Zero without a window.
Vector2 GetSize();
// The resolution of the screen that the window is on, in pixels an inch.
// Zero without a window, or when nobody knows.
double GetDpi();

// Gathers a frame if anything changed since the last one, or the view did, and draws it where the window
// looks otherwise. Tells whether one was due.
bool Show(const View& view, const Paint& paint);
// Draws into a picture of the view's size, with or without a window.
Bitmap Capture(const View& view, const Paint& paint);
}  // namespace Engine::Display
