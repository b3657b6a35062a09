// Calls: the few calls in which a batch is drawn. Of a list's cells, all frames are drawn in one, then all
// texts.
#pragma once
#include <vector>

#include "engine/draw/Pipeline.h"

namespace Engine {
struct Calls {
  std::vector<Run> Runs;
  std::vector<std::uint32_t> Indices;  // of the runs, in their order
};

// Joins runs that need the same. What overlaps stays in its order, so the picture is the same.
Calls JoinRuns(const Batch& batch);
}  // namespace Engine
