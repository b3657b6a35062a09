/*
 * Reduces a frame to a list of prints with boxes, compares two such lists, and cuts a batch down
 * to what reaches into one box. FindTraces puts the ground first and then one trace for each part,
 * so part i belongs to trace i + 1, which TakeWithin relies on. FindChanges needs nothing but two
 * lists, and its boxes are what TakeWithin takes as its area.
 */
#include "engine/draw/Traces.h"

#include <algorithm>
#include <boost/container_hash/hash.hpp>
#include <cmath>
#include <span>

#include "engine/draw/Graphics.h"
#include "engine/draw/Pipeline.h"
#include "engine/draw/pictures/Surface.h"

namespace Engine {
namespace {
const Vertex& FlatOf(const Vertex& vertex) {
  return vertex;
}
const Vertex& FlatOf(const LookVertex& vertex) {
  return vertex.Flat;
}

template <class T>
std::size_t HashOf(std::span<const T> items) {
  return std::hash<std::string_view>()({reinterpret_cast<const char*>(items.data()), items.size_bytes()});
}

// A later call with vertices replaces the box of an earlier one, so a part may hold vertices of
// one kind only. The box is widened to whole pixels: 10.2 to 19.5 becomes 10 to 20.
template <class T>
void AddVertices(Trace& trace, std::span<const T> vertices) {
  if (vertices.empty()) return;
  boost::hash_combine(trace.Print, HashOf(vertices));
  const auto [left, right] = std::ranges::minmax(vertices, {}, [](const T& each) { return FlatOf(each).X; });
  const auto [bottom, top] = std::ranges::minmax(vertices, {}, [](const T& each) { return FlatOf(each).Y; });
  trace.Around = Box::FromEdges(std::floor(FlatOf(left).X), std::floor(FlatOf(bottom).Y),
                                std::ceil(FlatOf(right).X), std::ceil(FlatOf(top).Y));
}

// Patches never change while they are held, so a shared page counts as itself, whatever else was put on it.
void AddRun(Trace& trace, const Run& run) {
  boost::hash_combine(trace.Print, run.Page.get());
  if (run.Page && !run.Shared) boost::hash_combine(trace.Print, run.Page->GetStamp());
  if (run.With.Of) boost::hash_combine(trace.Print, run.With.GetFingerprint());
}

// Answers the first of the vertices that a part's indices count.
std::size_t FirstVertexOf(const Batch::Part& from, const Batch::Part& to) {
  return to.LookVertex > from.LookVertex ? from.LookVertex : from.Vertex;
}

// Indices are hashed relative to the part's first vertex. Indices 8, 9, 10 of a part that begins
// at vertex 8 count as 0, 1, 2, so the print stays the same when earlier parts grow or vanish.
Trace TraceOf(const Batch& batch, const Batch::Part& from, const Batch::Part& to) {
  Trace trace;
  AddVertices(trace, std::span(batch.Vertices).subspan(from.Vertex, to.Vertex - from.Vertex));
  AddVertices(trace, std::span(batch.LookVertices).subspan(from.LookVertex, to.LookVertex - from.LookVertex));
  const std::size_t first = FirstVertexOf(from, to);
  for (std::size_t i = from.Index; i < to.Index; ++i)
    boost::hash_combine(trace.Print, batch.Indices[i] - first);
  for (std::size_t i = from.Run; i < to.Run; ++i) AddRun(trace, batch.Runs[i]);
  return trace;
}

double AreaOf(const Box& box) {
  return box.Width * box.Height;
}

// An area of its own costs as much as so many more pixels.
void Join(std::vector<Box>& areas, Box added) {
  static constexpr double COST = 100 * 100;
  // Two boxes of 10 x 10 with a gap of 40 between them have a union of 60 x 10 = 600, below 100 +
  // 100 + 10000, and are joined. The search starts over after each join, since the grown box may
  // now be near an area that was passed over before.
  const auto isNear = [&added](const Box& area) {
    return AreaOf(area.Union(added)) < AreaOf(area) + AreaOf(added) + COST;
  };
  if (added.IsEmpty()) return;
  for (auto near = areas.begin(); (near = std::ranges::find_if(areas, isNear)) != areas.end();) {
    added = added.Union(*near);
    areas.erase(near);
  }
  areas.push_back(added);
}
}  // namespace

std::vector<Trace> FindTraces(const Batch& batch, const View& view) {
  const Box whole{0, 0, double(view.Width), double(view.Height)};
  // The ground's trace covers the whole view, so another generation, ground colour or view size
  // makes everything count as changed.
  std::vector<Trace> traces{{Graphics::Generation(), whole}};
  boost::hash_combine(traces[0].Print, HashOf(std::span(&view.Ground, 1)));
  for (std::size_t i = 0; i < batch.Parts.size(); ++i) {
    traces.push_back(TraceOf(batch, batch.Parts[i], batch.GetEnd(i)));
    traces.back().Around = traces.back().Around.Intersection(whole);
  }
  return traces;
}

// What both frames have in the same order looks alike wherever nothing else of either frame is.
std::vector<Box> FindChanges(const std::vector<Trace>& before, const std::vector<Trace>& after) {
  std::vector<Box> areas;
  // Equal traces are cut off at the front, then at the back. From G A B C to G A X B C only X is
  // left, and only its box is drawn anew.
  const auto [oldFrom, newFrom] = std::ranges::mismatch(before, after);
  auto oldTo = before.end(), newTo = after.end();
  for (; oldTo != oldFrom && newTo != newFrom && oldTo[-1] == newTo[-1]; --oldTo) --newTo;
  // With equally many left on both sides, they are compared in pairs and equal pairs are skipped.
  // Otherwise all that are left count as changed.
  const bool areAsMany = oldTo - oldFrom == newTo - newFrom;
  for (auto old = oldFrom; old != oldTo; ++old)
    if (!areAsMany || *old != newFrom[old - oldFrom]) Join(areas, old->Around);
  for (auto now = newFrom; now != newTo; ++now)
    if (!areAsMany || *now != oldFrom[now - newFrom]) Join(areas, now->Around);
  return areas;
}

Batch TakeWithin(const Box& area, const Batch& batch, const std::vector<Trace>& traces) {
  Batch taken;
  for (std::size_t i = 0; i < batch.Parts.size(); ++i) {
    if (!traces[i + 1].Around.Overlaps(area)) continue;
    const Batch::Part &from = batch.Parts[i], to = batch.GetEnd(i);
    const bool isLook = to.LookVertex > from.LookVertex;
    // This has to be read before the vertices are appended. It may wrap below zero, which the
    // later addition undoes: a part that moves from vertex 40 to 12 turns index 41 into 13.
    const std::size_t moved =
        (isLook ? taken.LookVertices.size() : taken.Vertices.size()) - FirstVertexOf(from, to);
    const auto take = [](auto& target, const auto& source, std::size_t first, std::size_t end) {
      target.insert(target.end(), source.begin() + first, source.begin() + end);
    };
    take(taken.Vertices, batch.Vertices, from.Vertex, to.Vertex);
    take(taken.LookVertices, batch.LookVertices, from.LookVertex, to.LookVertex);
    take(taken.Runs, batch.Runs, from.Run, to.Run);
    for (std::size_t at = from.Index; at < to.Index; ++at)
      taken.Indices.push_back(std::uint32_t(batch.Indices[at] + moved));
  }
  return taken;
}
}  // namespace Engine
