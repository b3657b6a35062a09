// Screen: what the interface is shown on. In its units it is 540 wide, more where it is wider than 9:16.
// y grows upward, in pixels too.
#pragma once
#include "engine/base/math/Box.h"

namespace Engine::Screen {
// The window's, or what was set where there is none.
Vector2 GetPixels();
void SetPixels(Vector2 size);
// The size in units of the interface.
Vector2 GetUnits();
double GetPixelsPerUnit();

// Where nothing covers what is shown, in pixels. All of the screen unless the device tells another.
Box GetSafeArea();
void SetSafeArea(const Box& area);
// Pixels an inch.
double GetDpi();
}  // namespace Engine::Screen
