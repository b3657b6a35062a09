// TimerView: a label that counts down to a moment.
#pragma once
#include "app/Corvid.h"
#include "app/ui/utilities/Countdown.h"
#include "engine/scene/Component.h"

namespace Corvid {
class TimerView : public Component {
 public:
  // The new time is shown at once. At the end stands `completedText`, or else 0:00.
  void StartTimer(DateTime end, std::string prefixText = "", std::string completedText = "",
                  Handler<void()> completedCb = {});
  void StartTimer(TimeSpan remainingTime, std::string prefixText = "", std::string completedText = "",
                  Handler<void()> completedCb = {});
  // Again, with what it was last given.
  void StartTimer();
  void StopCountdown() { countdown.Stop(); }
  // Stands still.
  void SetStaticTime(TimeSpan remainingTime, const std::string& prefixText = "");

 private:
  void UpdateTimer(TimeSpan remaining);

  Ref<Text> timeRemaining;
  std::string prefix, completed;
  DateTime endDate;
  Handler<void()> completedCallback;
  Countdown countdown{this};
};
}  // namespace Corvid
