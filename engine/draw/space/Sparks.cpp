/*
 * Simulates the sparks of one swarm and turns them into oriented quads. Add creates one spark per
 * call, Step ages and moves all of them and drops the dead, and See builds views without changing
 * anything. All chance comes from one stream in Share, so after Rewind the same calls in the same
 * order give the same sparks.
 */
#include "engine/draw/space/Sparks.h"

#include <algorithm>
#include <numbers>

#include "engine/base/Random.h"
#include "engine/base/records/FieldList.h"
#include "engine/draw/space/Geometry.h"

namespace Engine {
RECORD(SparkSettings, FIELD(Rate, "rate"), FIELD(Burst, "burst"), FIELD(Limit, "limit"), FIELD(Area, "area"),
       FIELD(Radius, "radius"), FIELD(Life, "life"), FIELD(Speed, "speed"), FIELD(Size, "size"),
       FIELD(Direction, "direction"), FIELD(Spread, "spread"), FIELD(Gravity, "gravity"), FIELD(Drag, "drag"),
       FIELD(Turn, "turn"), FIELD(Spin, "spin"), FIELD(Stretch, "stretch"), FIELD(EndSize, "endSize"),
       FIELD(FadeIn, "fadeIn"), FIELD(FadeOut, "fadeOut"), FIELD(Twinkle, "twinkle"), FIELD(Whiten, "whiten"))

static Vector2 Heading(double degrees) {
  const double angle = degrees * std::numbers::pi / 180;
  return {std::cos(angle), std::sin(angle)};
}

static double OpacityOf(const Swarm::Spark& spark, const SparkSettings& settings) {
  static constexpr double FLICKERS = 11;  // radians a second
  const auto ramp = [](double way, double length) { return length > 0 ? std::min(way / length, 1.) : 1; };
  const double share = spark.Age / spark.Life;
  const double dim = settings.Twinkle * (1 + std::sin(spark.Phase + spark.Age * FLICKERS)) / 2;
  return ramp(share, settings.FadeIn) * ramp(1 - share, settings.FadeOut) * (1 - dim);
}

void Swarm::Shuffle() {
  chance = seed = Random::Index(1u << 31);
}

// Sparks have a generator of their own for chance, so that it can be rewound.
double Swarm::Share() {
  // One step of a linear congruential generator, modulo 2^64 by overflow. The upper 53 bits are
  // used, which a double holds exactly, so the result can be 0 but stays below 1.
  chance = chance * 6364136223846793005u + 1442695040888963407u;
  return double(chance >> 11) / double(1ull << 53);
}

void Swarm::Add(const SparkSettings& settings, Vector3 origin, const Color& color) {
  // A spark refused here draws no chance, so the stream stays where it was.
  if (int(sparks.size()) >= settings.Limit) return;
  const Vector2 heading = Heading(settings.Direction + settings.Spread * (Share() - .5));
  // Braces evaluate from left to right, so the order of the draws is fixed. Another draw in
  // between would change all that come after it.
  const Vector3 way{heading.X, heading.Y, 0}, aside{Share() - .5, Share() - .5, Share() - .5};
  sparks.push_back({.At = origin + settings.Area * aside + way * settings.Radius,
                    .Velocity = way * Within(settings.Speed),
                    .Age = 0,
                    .Life = std::max(Within(settings.Life), 1e-3),
                    .Size = Within(settings.Size),
                    .Turn = Within(settings.Turn),
                    .Spin = Within(settings.Spin),
                    .Phase = 2 * std::numbers::pi * Share(),
                    .Shade = Mix(color, WHITE.WithOpacity(color.A), float(settings.Whiten * Share()))});
}

void Swarm::Step(const SparkSettings& settings, double seconds) {
  // The exponential makes drag independent of the step: two steps of half a second slow a spark as
  // much as one of a second.
  const double kept = std::exp(-settings.Drag * seconds);
  for (Spark& spark : sparks) {
    spark.Age += seconds;
    spark.Velocity = (spark.Velocity + settings.Gravity * seconds) * kept;
    spark.At += spark.Velocity * seconds;
    spark.Turn += spark.Spin * seconds;
  }
  // Survivors have an Age below their Life, which keeps the shares in See below 1.
  std::erase_if(sparks, [](const Spark& spark) { return spark.Age >= spark.Life; });
}

void Swarm::Move(Vector3 way) {
  for (Spark& spark : sparks) spark.At += way;
}

// Picks a triangle by area in one pass: each replaces the last pick by its share of the area seen so far.
Vector3 Swarm::PickPoint(const Geometry& shape) {
  const auto corner = [&shape](const Geometry::Triangle& triangle, int i) {
    return shape.GetPoints()[triangle.Corners[i]].At;
  };
  Vector3 from, toB, toC;
  double total = 0;
  for (const Geometry::Triangle& triangle : shape.GetTriangles()) {
    if (triangle.Slot != 0) continue;
    const Vector3 a = corner(triangle, 0), b = corner(triangle, 1) - a, c = corner(triangle, 2) - a;
    // This is twice the area, which does no harm because only ratios count. With areas 1 and 3,
    // the second triangle replaces the first with a chance of 3 in 4.
    const double area = Cross(b, c).Length();
    total += area;
    if (Share() * total < area) std::tie(from, toB, toC) = std::tuple(a, b, c);
  }
  // The two shares span a parallelogram. Points in its far half are turned back into the triangle:
  // .8 and .6 become .2 and .4.
  const double u = Share(), v = Share();
  return u + v <= 1 ? from + toB * u + toC * v : from + toB * (1 - u) + toC * (1 - v);
}

std::vector<SparkView> Swarm::See(const SparkSettings& settings, double unit, const Color& tint) const {
  std::vector<SparkView> views;
  views.reserve(sparks.size());
  for (const Spark& spark : sparks) {
    const double half = unit * spark.Size * Mix(1., settings.EndSize, spark.Age / spark.Life) / 2;
    // Half of the streak goes to each side of the middle. Without one, Turn gives the direction
    // instead.
    const Vector2 streak = spark.Velocity.Flat() * (unit * settings.Stretch / 2);
    const Vector2 right = streak == Vector2{} ? Heading(spark.Turn) : streak.Normalised();
    views.push_back({spark.At * unit, right * half + streak, Vector2{-right.Y, right.X} * half,
                     spark.Shade * tint * WHITE.WithOpacity(float(OpacityOf(spark, settings)))});
  }
  return views;
}
}  // namespace Engine
