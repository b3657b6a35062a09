// PopupRefusal: while there is one, no popup comes up. A message over which none may lie holds it.
#pragma once

namespace Corvid {
class [[nodiscard]] PopupRefusal {
 public:
  PopupRefusal() { ++count; }
  PopupRefusal(const PopupRefusal&) = delete;
  PopupRefusal& operator=(const PopupRefusal&) = delete;
  ~PopupRefusal() { --count; }

  static bool IsOn() { return count > 0; }

 private:
  static inline int count = 0;
};

// Raised when all popups were cleared away: the user is led elsewhere, or the app is covered.
struct PopupsClearedEvent {};
}  // namespace Corvid
