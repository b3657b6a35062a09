// Input: once a frame, what the user did reaches the pointer and the keys here: from the window while one is
// open, and from tests.
#pragma once
#include <functional>

#include "engine/ui/input/Gesture.h"

union SDL_Event;

namespace Engine::Input {
Gesture& GetGesture();

// Deeds are done in the coming frames, in order.
void Play(std::function<void()> deed);
void EndFrame();  // what is played next waits for the next frame
bool IsPlaying();

// For a program that takes the window's events itself.
void Hear(const SDL_Event& event);
}  // namespace Engine::Input
