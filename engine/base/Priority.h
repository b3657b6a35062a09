// Priority: where cores are short, the frame comes before what other threads prepare for it.
#pragma once

namespace Engine::Priority {
// For a program that shows its frames to somebody. To be called before other threads begin.
// Tests don't call this: their time runs on while workers wait.
void PreferFrames();
// To be called first by a thread for which the frame never waits.
void StepBack();
// To be called when the renderer has begun: a software renderer brings threads of its own.
void PlaceRenderer();
}  // namespace Engine::Priority
