/*
 * Drives the repeated fetching as a loop of single steps. StartUpdateDataAsync notes the time and
 * starts a fetch; once that is answered, RestartDelayedUpdateData works out what is left of the
 * interval, and DelayedUpdateData waits for it and starts the next. Until that call updates stay
 * paused, and the loop stands still. A regained focus enters the loop at the wait.
 */
#include "app/ui/screens/UpdateableScreenControllerBase.h"

#include "app/core/config/ConfigManager.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/navigation/UrlBuilder.h"
#include "engine/device/Phone.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(UpdateableScreenControllerBase, BASE(ScreenControllerBase), FIELD(dataUpdateInterval),
          FIELD(dataUpdateFailedInterval))

// After so many intervals the old data is too old to be shown while the new is fetched.
static constexpr double STALE_ON_UPDATE = 3, STALE_ON_FOCUS = 1.5;

UpdateableScreenControllerBase::UpdateableScreenControllerBase() {
  Listen(Phone::FocusChanged, &UpdateableScreenControllerBase::OnFocusChanged);
  Listen(NavigationManager::BeginNavigatingEvent, &UpdateableScreenControllerBase::OnNavigating);
}

Task<bool> UpdateableScreenControllerBase::StartUpdateDataAsync() {
  // Pauses updates as well, so that a regained focus can't cut off the fetch begun here.
  StopDelayedUpdateData();
  // Has to come before the new time is noted, or the data would always seem fresh.
  ShowLoadingIfOlderThan(STALE_ON_UPDATE);
  lastDataUpdateTime = RealTime();
  return ScreenControllerBase::StartUpdateDataAsync();
}

void UpdateableScreenControllerBase::ShowLoadingIfOlderThan(double intervals) {
  // Measures in normal intervals even after a failure: at 30 seconds, data is stale after 90 on an
  // update and after 45 on focus.
  if (GetUpdateInterval() > 0 && RealTime() - lastDataUpdateTime > intervals * dataUpdateInterval)
    ShowDataLoading();
}

void UpdateableScreenControllerBase::StopDelayedUpdateData(bool pause) {
  updatesPaused = pause;
  delayedUpdate.Forget();
  StopUpdateData();
}

void UpdateableScreenControllerBase::RestartDelayedUpdateData(bool failed, double minDelay) {
  if (!IsCanvasVisible()) return;
  updateFailed = failed;
  isFailureTold &= failed;
  StopDelayedUpdateData(false);
  const double interval = GetUpdateInterval();
  if (interval <= 0) return;
  // The fetch's own time counts: if it took 4 of 30 seconds, 26 are left; if it took 40, none.
  const double delay = std::clamp(lastDataUpdateTime + interval - RealTime(), 0.0, interval);
  Forget(DelayedUpdateData(std::max(delay, minDelay), delayedUpdate.Begin().Token()));
}

// An update that is due already waits for the next frame: the caller has still to apply what it has fetched.
Task<> UpdateableScreenControllerBase::DelayedUpdateData(double delay, std::stop_token token) {
  if (co_await Delay(delay, Clock::Real, token)) StartUpdateData();
}

void UpdateableScreenControllerBase::OnFocusChanged(bool hasFocus) {
  if (!hasFocus || !IsCanvasVisible() || updatesPaused || !IsActive()) return;
  ShowLoadingIfOlderThan(STALE_ON_FOCUS);
  const int milliseconds =
      ConfigManager::Get(ConfigSection::Config, "MinDataRefreshDelayOnApplicationFocusMs", 100);
  RestartDelayedUpdateData(updateFailed, milliseconds / 1000.0);
}
}  // namespace Corvid
