// Slide: how something moves along one axis when a finger pulls it: it gives way beyond its ends, runs on
// when it is let go, and comes to rest on a whole pixel.
#pragma once
#include <boost/describe/enum.hpp>
#include <optional>
#include <vector>

namespace Engine {
// What happens beyond the ends: the content springs back, goes on, or can't get there.
BOOST_DEFINE_ENUM_CLASS(ScrollEdges, Elastic, Free, Firm)

class Slide {
 public:
  // What the slide may do just now.
  struct Track {
    double Low = 0, High = 0;  // its ends
    double Start = 0;          // the one from which pixels count
    double Room = 1;           // how much of it is seen at a time
    double Pixel = 1;
    ScrollEdges Edges = ScrollEdges::Elastic;
    bool Inertia = true;

    double Clamp(double at) const;
  };

  double GetAt() const { return at; }
  double GetVelocity() const { return velocity; }
  void SetVelocity(double value) { velocity = value; }
  // Whether the content was thrown, and is still too fast for anything on it to be aimed at.
  bool IsFlying() const;
  // Where the content stands on whole pixels.
  double GetShown(const Track& track) const;

  // Takes over a place where somebody else has put the content, and goes on from there.
  void Put(double value);
  void Halt();

  void Pull(double way, const Track& track);
  void LetGo();
  // Glides on to the target by itself.
  void GlideTo(double target) { goal = target; }
  double GetGoal() const { return goal.value_or(at); }

  // Moves on by a frame. While the content is held, this only learns how fast it is pulled.
  void Step(double seconds, const Track& track, bool isHeld);

 private:
  struct Moment {
    double Time, Way;
  };
  double FindVelocity() const;
  void RunOn(double seconds, const Track& track);

  double at = 0, velocity = 0;
  std::optional<double> goal;
  double time = 0, way = 0;     // since it was made, and as far as it was pulled in all
  std::vector<Moment> moments;  // when it was pulled last
};
}  // namespace Engine
