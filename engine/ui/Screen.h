// Screen: what the interface is shown on. In its units it is 540 wide, more where it is wider than 9:16.
// y grows upward, in pixels too.
#pragma once
#include "engine/base/math/Box.h"

namespace Engine::Screen {
// The window's size, or the one that was set where there is no window.
Vector2 GetPixels();
void SetPixels(Vector2 size);
// The size in units of the interface.
Vector2 GetUnits();
double GetPixelsPerUnit();

// The area where nothing covers what is shown, in pixels.
// It is all of the screen unless the device tells another.
Box GetSafeArea();
void SetSafeArea(const Box& area);
// The resolution in pixels an inch.
double GetDpi();
}  // namespace Engine::Screen
