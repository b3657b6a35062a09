// Sparks: how those of one source are born, fly and fade, and the swarm that they make.
#pragma once
#include <array>
#include <cstdint>
#include <optional>
#include <vector>

#include "engine/base/math/Color.h"
#include "engine/base/math/Transform.h"

namespace Engine {
class Geometry;

// How sparks are born and fly. A pair is the least and the most, and each spark draws a value of its own.
struct SparkSettings {
  double Rate = 0;  // born in a second
  int Burst = 0;    // born at once, at the beginning of each length
  int Limit = 500;

  Vector3 Area;       // sparks are born anywhere in a box of this size,
  double Radius = 0;  // and from there so far ahead on their way
  Vector2 Life{1, 1}, Speed, Size{.1, .1};
  double Direction = 90, Spread = 360;  // degrees, counter-clockwise from the right
  Vector3 Gravity;
  double Drag = 0;  // 1 takes about two thirds of a spark's speed in a second

  Vector2 Turn, Spin;  // degrees; degrees a second
  double Stretch = 0;  // above 0 sparks lie along their way, longer by what they fly in so many seconds
  double EndSize = 1;  // as a share of the first size
  double FadeIn = .1, FadeOut = .5;  // as shares of a spark's life
  double Twinkle = 0;                // by how much sparks flicker, up to 1
  double Whiten = 0;                 // each spark is mixed with up to so much white
};

// One spark as it is seen.
struct SparkView {
  Vector3 At;
  Vector2 Half;  // from its middle to its right side
  Vector2 Up;    // and to its upper one
  Color Shade;

  // The corners, counted from the middle: lower left, lower right, upper right, upper left.
  std::array<Vector2, 4> GetCorners() const { return {-Half - Up, Half - Up, Half + Up, Up - Half}; }
};

class Swarm {
 public:
  struct Spark {
    Vector3 At, Velocity;
    double Age, Life, Size, Turn, Spin, Phase;
    Color Shade;
  };

  const std::vector<Spark>& GetSparks() const { return sparks; }
  void Clear() { sparks.clear(); }
  // Shuffle gives other chances from now on, Rewind the same ones once more.
  void Shuffle();
  void Rewind() { chance = seed; }

  void Add(const SparkSettings& settings, Vector3 origin, const Color& color);
  void Step(const SparkSettings& settings, double seconds);
  void Move(Vector3 way);
  // A point on the shape's face, where all places are equally likely.
  Vector3 PickPoint(const Geometry& shape);
  std::vector<SparkView> See(const SparkSettings& settings, double unit, const Color& tint) const;

 private:
  double Share();
  double Within(Vector2 range) { return Mix(range.X, range.Y, Share()); }

  std::vector<Spark> sparks;
  std::uint64_t seed = 1, chance = 1;
};
}  // namespace Engine
