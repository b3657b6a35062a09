// Traces: what each drawing of a frame adds to it. By them the next frame finds where it looks otherwise, and
// is drawn only there.
#pragma once
#include <vector>

#include "engine/base/math/Box.h"

namespace Engine {
struct Batch;
struct View;

struct Trace {
  std::size_t Print = 0;
  Box Around;  // whole pixels, within the view

  bool operator==(const Trace&) const = default;
};

// Answers the traces of the ground and of all parts, in order. Two frames with the same traces look alike, as
// long as the patches of the first are held. Needs a context.
std::vector<Trace> FindTraces(const Batch& batch, const View& view);
// Answers where the later frame may look otherwise, in few areas.
std::vector<Box> FindChanges(const std::vector<Trace>& before, const std::vector<Trace>& after);
// Answers those parts of the batch, with these traces, that reach into the area.
Batch TakeWithin(const Box& area, const Batch& batch, const std::vector<Trace>& traces);
}  // namespace Engine
