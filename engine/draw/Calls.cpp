/*
 * Sorts runs into calls in two passes: the first gives each run the earliest call that it can join
 * without slipping under what it covers, the second copies its indices to their place within that
 * call.
 */
#include "engine/draw/Calls.h"

#include <algorithm>
#include <span>

namespace Engine {
namespace {
struct PlacedRun {
  std::span<const std::uint32_t> Indices;
  Box Around;
  std::size_t Call;
};

// Needs at least one index, since minmax has no result for an empty range.
Box BoundsOf(const Batch& batch, Run::Kind kind, std::span<const std::uint32_t> indices) {
  const auto vertexAt = [&](std::uint32_t index) -> const Vertex& {
    return kind == Run::Kind::Look ? batch.LookVertices[index].Flat : batch.Vertices[index];
  };
  const auto [left, right] =
      std::ranges::minmax(indices, {}, [&](std::uint32_t index) { return vertexAt(index).X; });
  const auto [bottom, top] =
      std::ranges::minmax(indices, {}, [&](std::uint32_t index) { return vertexAt(index).Y; });
  return Box::FromEdges(vertexAt(left).X, vertexAt(bottom).Y, vertexAt(right).X, vertexAt(top).Y);
}
}  // namespace

Calls JoinRuns(const Batch& batch) {
  Calls calls;
  std::vector<PlacedRun> placed;
  std::size_t first = 0;
  for (const Run& run : batch.Runs) {
    const std::span indices = std::span(batch.Indices).subspan(first, run.Count);
    const Box around = BoundsOf(batch, run.Is, indices);
    std::size_t call = 0;  // the first by which all that this run covers is drawn
    // For frame, text, frame, text of two separate cells, the second frame joins call 0, and its
    // text, starting there too, moves on to join call 1.
    for (const PlacedRun& below : placed)
      if (below.Call > call && below.Around.Overlaps(around)) call = below.Call;
    while (call < calls.Runs.size() && !calls.Runs[call].Join(run)) ++call;
    if (call == calls.Runs.size()) calls.Runs.push_back(run);
    placed.push_back({indices, around, call});
    first += run.Count;
  }

  std::vector<std::size_t> ends(1);
  // Counts of 6 and 12 give 0, 6, 18: where each call starts, then moved on by each copied run.
  for (const Run& run : calls.Runs) ends.push_back(ends.back() + run.Count);
  calls.Indices.resize(ends.back());
  for (const PlacedRun& run : placed) {
    std::ranges::copy(run.Indices, calls.Indices.begin() + std::ptrdiff_t(ends[run.Call]));
    ends[run.Call] += run.Indices.size();
  }
  return calls;
}
}  // namespace Engine
