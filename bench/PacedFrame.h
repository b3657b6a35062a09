// PacedFrame: a frame as a window runs it, for benchmarks in which servers and workers have a part.
#pragma once
#include <GLES3/gl3.h>
#include <chrono>

#include "engine/scene/Loop.h"

namespace Corvid {
using Milliseconds = std::chrono::duration<double, std::milli>;

// Answers the milliseconds until it was drawn. What is left of a sixtieth of a second goes to the others.
inline double RunPacedFrame(double seconds = 1.0 / 60) {
  const auto start = std::chrono::steady_clock::now();
  Engine::Loop::Step(seconds);
  glFinish();
  const Milliseconds taken = std::chrono::steady_clock::now() - start;
  Engine::Loop::Rest(start + std::chrono::duration_cast<std::chrono::nanoseconds>(Milliseconds(1000.0 / 60)));
  return taken.count();
}
}  // namespace Corvid
