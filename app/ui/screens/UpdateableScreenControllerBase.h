// UpdateableScreenControllerBase: a screen with live data, fetched again and again while it is in view, and
// soon after the app regains the focus.
#pragma once
#include "app/Corvid.h"
#include "app/ui/screens/ScreenControllerBase.h"

namespace Corvid {
class UpdateableScreenControllerBase : public ScreenControllerBase {
 public:
  UpdateableScreenControllerBase();

  // Seconds from the beginning of one fetch to that of the next. 0: there is no next.
  double GetUpdateInterval() const { return updateFailed ? dataUpdateFailedInterval : dataUpdateInterval; }

 protected:
  // Call it when a fetch has been answered. It cancels the update's token: apply the data without another
  // look.
  void RestartDelayedUpdateData(bool failed, double minDelay = 0);
  // Paused, not even regaining the focus fetches.
  void StopDelayedUpdateData(bool pause = true);

  Task<bool> StartUpdateDataAsync() override;
  void OnPopupClosed() override { RestartDelayedUpdateData(true); }

  double dataUpdateInterval = 30, dataUpdateFailedInterval = 5;

 private:
  void EndUpdates() final { StopDelayedUpdateData(false); }
  void OnFocusChanged(bool hasFocus);
  void ShowLoadingIfOlderThan(double intervals);
  Task<> DelayedUpdateData(double delay, std::stop_token token);

  bool updateFailed = false, updateOnFocusPaused = false;
  double lastDataUpdateTime = 0;
  Latest delayedUpdate;
};
}  // namespace Corvid
