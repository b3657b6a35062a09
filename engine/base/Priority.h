// Priority: where cores are short, the frame comes before what other threads prepare for it.
#pragma once

namespace Engine::Priority {
// For a program that shows its frames to somebody. Tests don't: their time runs on while workers wait.
void PreferFrames();
// A thread that the frame never waits for calls this first.
void StepBack();
}  // namespace Engine::Priority
