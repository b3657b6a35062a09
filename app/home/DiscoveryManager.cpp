/*
 * Reports the profile as active at startup, on focus changes and then at a fixed interval, and
 * sets the shared clock from the time the backend answers with. Nothing is reported while
 * `launched` is false, so StartupAsync sets it before its first report.
 */
#include "app/home/DiscoveryManager.h"

#include "app/core/tasks/FrameEventSender.h"
#include "app/core/tasks/RoutineManager.h"
#include "app/core/time/DateTimeUtility.h"
#include "app/home/DiscoveryService.h"
#include "app/profile/ProfileManager.h"

namespace Corvid {
DiscoveryManager::DiscoveryManager() {
  Listen(FrameEventSender::ApplicationFocus(), &DiscoveryManager::OnApplicationFocus);
}

Task<bool> DiscoveryManager::StartupAsync() {
  launched = true;
  SetActiveFromNowOn();
  const auto answer = co_await DiscoveryService::DoOnAppOpenedAsync();
  if (answer) DateTimeUtility::SetServerSyncDateTime(answer->currentDateTime);
  co_return answer.has_value();
}

Task<> DiscoveryManager::OnApplicationFocus(bool hasFocus) {
  // Losing focus still reports once and leaves the routine running. Before startup SetActive does
  // nothing.
  if (!launched || !hasFocus) co_return SetActive();
  if (const auto answer = co_await DiscoveryService::DoOnAppFocusAsync())
    DateTimeUtility::SetServerSyncDateTime(answer->currentDateTime);
  SetActiveFromNowOn();
}

void DiscoveryManager::SetActive() const {
  if (launched) ProfileManager::Instance().Try(&ProfileManager::SetProfileStatusAsActive);
}

void DiscoveryManager::SetActiveFromNowOn() {
  SetActive();
  // Without this stop each return to the app would add another loop. The wait also begins afresh:
  // focus regained 200 seconds into it puts the next report 300 seconds from now, not 100.
  RoutineManager::Stop(onlineStatusRoutine);
  onlineStatusRoutine =
      RoutineManager::Start([this] { return SetActiveAfterTime(ONLINE_STATUS_REFRESH_TIME_SEC); });
}

Task<> DiscoveryManager::SetActiveAfterTime(double time) {
  // The loop has no end of its own. SetActive checks `launched` on each turn, so switching the
  // manager off mutes the loop without stopping it.
  for (;;) {
    co_await Delay(time);
    SetActive();
  }
}
}  // namespace Corvid
