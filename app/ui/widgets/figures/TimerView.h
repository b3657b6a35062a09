// TimerView: a label that counts down to a moment.
#pragma once
#include "app/Corvid.h"
#include "app/ui/utilities/Countdown.h"
#include "engine/scene/Component.h"

namespace Corvid {
class TimerView : public Component {
 public:
  // Shows the new time at once. At the end the label reads `completedText`, or else 0:00.
  void StartTimer(DateTime end, std::string prefixText = "", std::string completedText = "",
                  Handler<void()> completedCb = {});
  void StartTimer(TimeSpan remainingTime, std::string prefixText = "", std::string completedText = "",
                  Handler<void()> completedCb = {});
  // Starts again, with what the timer was last given.
  void StartTimer();
  void StopCountdown() { countdown.Stop(); }
  // Shows a time that doesn't run.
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
