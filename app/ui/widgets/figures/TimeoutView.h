// TimeoutView: a label that counts down to a moment, or up from one, in words ("2 hours 5 minutes") or as a
// clock (02:05:00), by the servers' clock.
//
//   countdown->SetTimeout(secondsLeft);
//   countdown->StartTimeout();
#pragma once
#include "app/Corvid.h"
#include "engine/base/text/DateTime.h"
#include "engine/scene/Component.h"

namespace Corvid {
class ITimeoutView {
 public:
  virtual void SetTime(DateTime time) = 0;
  virtual void SetTimeout(double seconds) = 0;
  virtual void SetTimeout(TimeSpan timeout) = 0;
  // Until it is started the label shows the time that was set, and stands still.
  virtual void StartTimeout() = 0;
  virtual void StopTimeout() = 0;
  // Shown once the time is up. The term may hold the time since then, as {0}.
  virtual void SetTimedOutTemplate(std::string term) = 0;
  // Has the label say that there is no time.
  virtual void Hide() = 0;

 protected:
  ~ITimeoutView() = default;
};

class TimeoutView final : public Component, public ITimeoutView {
 public:
  void SetTime(DateTime time) override;
  void SetTimeout(double seconds) override { SetTimeout(TimeSpan::FromSeconds(seconds)); }
  void SetTimeout(TimeSpan timeout) override;
  void StartTimeout() override { started = true; }
  void StopTimeout() override { started = false; }
  void SetTimedOutTemplate(std::string term) override;
  void Hide() override;

  void OnFrame() override;

 private:
  TimeSpan GetSpan() const;
  void ShowTime(TimeSpan span);
  void ShowTimedOut(TimeSpan span);
  std::string GetTimeText(TimeSpan span) const;

  Ref<Text> timeoutText;
  bool remainingMode = true;  // otherwise the time since the moment
  bool simpleViewMode = false, showHoursInSimpleViewMode = false, showMinutesInSimpleViewMode = false;
  std::string textTemplate;  // the time is its {0}; empty: the time alone
  std::string hiddenText = "---", timedOutTemplate = "Contests/IN_PROGRESS";

  DateTime time;
  TimeSpan timeSpan;  // shown last
  bool visible = false, started = false, displayingStaticTimedOut = false;
};
}  // namespace Corvid
