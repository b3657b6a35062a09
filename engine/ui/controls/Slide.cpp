#include "engine/ui/controls/Slide.h"

#include <algorithm>
#include <cmath>

#include "engine/motion/Animate.h"

namespace Engine {
namespace {
constexpr double FRICTION = 2;        // of its speed a second, by which it slows down
constexpr double SLOWEST = 15;        // units a second: slower, it would only creep from pixel to pixel
constexpr double FAST = 100;          // units a second
constexpr double SPRING_TIME = 0.25;  // back from beyond an end
constexpr double GLIDE_TIME = 0.12;
constexpr double MEMORY = 0.1;  // seconds of a pull that tell how fast it was
constexpr double REST = 0.06;   // a finger that stood still for so long doesn't throw

// Content that is pulled beyond its end gives way less and less, and never more than the room.
constexpr double GIVE = 0.55;
double Bend(double pull, double room) {
  return pull * GIVE * room / (pull * GIVE + room);
}
double Unbend(double shown, double room) {
  return shown < room ? shown * room / (GIVE * (room - shown)) : shown * 1e3;
}
}  // namespace

double Slide::Track::Clamp(double at) const {
  return std::clamp(at, Low, std::max(Low, High));
}

double Slide::GetShown(const Track& track) const {
  const double end = track.Start == track.Low ? track.High : track.Low;
  if (std::abs(at - end) < track.Pixel / 2) return end;
  return track.Start + std::round((at - track.Start) / track.Pixel) * track.Pixel;
}

bool Slide::IsFlying() const {
  return !goal && std::abs(velocity) > FAST;
}

void Slide::Put(double value) {
  if (goal) *goal += value - at;
  at = value;
}

void Slide::Halt() {
  velocity = 0;
  goal.reset();
  moments.clear();
}

void Slide::Pull(double by, const Track& track) {
  const double before = at;
  if (track.Edges == ScrollEdges::Free) {
    at += by;
  } else if (track.Edges == ScrollEdges::Firm) {
    at = track.Clamp(at + by);
  } else {
    const double edge = track.Clamp(at), beyond = at - edge;
    const double pull = edge + std::copysign(Unbend(std::abs(beyond), track.Room), beyond) + by;
    const double end = track.Clamp(pull), rest = pull - end;
    at = end + std::copysign(Bend(std::abs(rest), track.Room), rest);
  }
  way += at - before;
  moments.push_back({time, way});
}

void Slide::LetGo() {
  velocity = FindVelocity();
  moments.clear();
}

double Slide::FindVelocity() const {
  if (moments.empty() || time - moments.back().Time > REST) return 0;
  const Moment& last = moments.back();
  const auto first =
      std::ranges::find_if(moments, [&](const Moment& moment) { return moment.Time >= last.Time - MEMORY; });
  return last.Time > first->Time ? (last.Way - first->Way) / (last.Time - first->Time) : 0;
}

void Slide::Step(double seconds, const Track& track, bool isHeld) {
  time += seconds;
  if (isHeld) {
    velocity = FindVelocity();
    std::erase_if(moments, [this](const Moment& moment) { return moment.Time < time - 2 * MEMORY; });
    return;
  }
  if (goal) {
    at = Approach(at, track.Clamp(*goal), velocity, GLIDE_TIME, seconds);
    if (at == track.Clamp(*goal)) goal.reset();
    return;
  }
  const double end = track.Clamp(at);
  if (at == end || track.Edges == ScrollEdges::Free) return RunOn(seconds, track);
  if (track.Edges == ScrollEdges::Elastic)
    at = Approach(at, end, velocity, SPRING_TIME, seconds);
  else
    at = end, velocity = 0;
}

// Friction is solved exactly: where a slide comes to rest depends on how it was thrown, not on the frames.
void Slide::RunOn(double seconds, const Track& track) {
  const double before = velocity;
  velocity *= std::exp(-FRICTION * seconds);
  const bool isLast = !track.Inertia || std::abs(velocity) <= SLOWEST;
  if (isLast) velocity = 0;
  if (!track.Inertia || std::abs(before) <= SLOWEST) return;
  at += (before - (isLast ? std::copysign(SLOWEST, before) : velocity)) / FRICTION;
  if (isLast) at = GetShown(track);
  if (track.Edges != ScrollEdges::Firm || at == track.Clamp(at)) return;
  at = track.Clamp(at);
  velocity = 0;
}
}  // namespace Engine
