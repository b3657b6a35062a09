// Glide: a number on its way to another one, by a motion of the theme and in real time.
#pragma once
#include <string_view>

namespace Engine {
class Glide {
 public:
  explicit Glide(std::string_view motion) : motion(motion) {}

  double Get() const { return shown; }
  double GetEnd() const { return end; }
  bool IsMoving() const { return isMoving; }

  void Put(double value);   // there at once
  void GoTo(double value);  // from where it is now
  // To be called in each frame. True when there is something new to show.
  bool Step();

 private:
  std::string_view motion;  // its name
  double shown = 0, from = 0, end = 0, began = 0;
  bool isMoving = false;
};
}  // namespace Engine
