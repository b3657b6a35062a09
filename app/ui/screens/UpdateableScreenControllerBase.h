// UpdateableScreenControllerBase: a screen with live data, fetched again and again while it is in view, and
// soon after the app regains the focus.
#pragma once
#include "app/Corvid.h"
#include "app/ui/screens/ScreenControllerBase.h"

namespace Corvid {
class UpdateableScreenControllerBase : public ScreenControllerBase {
 public:
  UpdateableScreenControllerBase();

  // Seconds from the beginning of one fetch to that of the next. At 0 there is no next fetch.
  double GetUpdateInterval() const { return updateFailed ? dataUpdateFailedInterval : dataUpdateInterval; }

 protected:
  // To be called when a fetch has been answered. It cancels the update's token, so apply the data without
  // another look at that.
  void RestartDelayedUpdateData(bool failed, double minDelay = 0);
  // While updates are paused, regaining the focus doesn't fetch either.
  void StopDelayedUpdateData(bool pause = true);
  bool AreUpdatesPaused() const { return updatesPaused; }

  Task<bool> StartUpdateDataAsync() override;
  void OnPopupClosed() override { RestartDelayedUpdateData(true); }

  double dataUpdateInterval = 30, dataUpdateFailedInterval = 5;
  // Since a screen was opened, or a fetch succeeded. Its tabs tell of an outage once between them.
  static inline bool isFailureTold = false;

 private:
  void EndUpdates() final { StopDelayedUpdateData(false); }
  void OnFocusChanged(bool hasFocus);
  void OnNavigating() { isFailureTold = false; }
  void ShowLoadingIfOlderThan(double intervals);
  Task<> DelayedUpdateData(double delay, std::stop_token token);

  bool updateFailed = false, updatesPaused = false;
  double lastDataUpdateTime = 0;
  Latest delayedUpdate;
};
}  // namespace Corvid
