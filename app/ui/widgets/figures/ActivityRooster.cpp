/*
 * Feeds a badge from ActivityManager in two ways. UpdateCount asks for the count on enabling or
 * after a change of type, through the GetRoosterCount of the derived class, and
 * ActivityCountChanged brings counts without being asked. CountsUpdated brings no number: it marks
 * the count as outdated, and RenewOutdated requests a new one as soon as the canvas is enabled.
 */
#include "app/ui/widgets/figures/ActivityRooster.h"

#include "app/home/ActivityManager.h"
#include "app/ui/widgets/figures/RoosterItem.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Canvas.h"

namespace Corvid {

COMPONENT(ActivityRooster, FIELD(roosterItem), FIELD(roosterType), FIELD(forceRefresh))
COMPONENT(CachedActivityRooster, BASE(ActivityRooster))
COMPONENT(ForceRefreshActivityRooster, BASE(ActivityRooster))

void ActivityRooster::OnEnabled() {
  ListenWhileEnabled(ActivityManager::ActivityCountChanged(), &ActivityRooster::OnActivityCountChanged);
  ListenWhileEnabled(ActivityManager::CountsUpdated(), &ActivityRooster::OnCountOutdated);
  if (const Ref<Canvas> canvas = Canvas::Of(*GetObject()))
    ListenWhileEnabled(canvas->Switched, &ActivityRooster::RenewOutdated);
  Forget(UpdateCount());
}

void ActivityRooster::SetRoosterType(ActivityType type, bool refresh) {
  // Stored before anything else, because on an inactive object the request is made only later, by
  // OnEnabled.
  forceRefresh = refresh;
  if (type == roosterType && !refresh) return;
  // The exchange returns the former type. On a real change the pending request is dropped and the
  // badge goes to 0, so that the old type's count does not stand for the new one.
  if (std::exchange(roosterType, type) != type) {
    request.Forget();
    ShowCount(0);
  }
  if (IsActive()) Forget(UpdateCount());
}

Task<> ActivityRooster::UpdateCount() {
  // Each call begins a new run, and only the current run may show its answer, so a slow reply to
  // an earlier request cannot overwrite a newer one.
  const Latest::Run run = request.Begin();
  if (!roosterItem || !ActivityManager::Instance()) co_return;
  const std::optional<int> count = co_await GetRoosterCount(run.Token());
  if (run.IsCurrent() && count) ShowCount(*count);  // without an answer the known one stays
}

void ActivityRooster::OnActivityCountChanged(ActivityType type, std::optional<int> count) {
  if (type == roosterType && count) ShowCount(*count);
}

void ActivityRooster::OnCountOutdated(ActivityType type) {
  if (type != roosterType) return;
  isOutdated = true;
  RenewOutdated();
}

// On a covered screen this waits until the badge is seen again. Nobody waits for the new count here: it is
// told to all badges when it comes.
void ActivityRooster::RenewOutdated() {
  const Ref<Canvas> canvas = Canvas::Of(*GetObject());
  if (canvas && !canvas->IsEnabled()) return;
  // The flag is cleared as the request goes out, so several events on a covered screen lead to one
  // request.
  if (std::exchange(isOutdated, false)) Forget(ActivityManager::Instance()->GetRoosterCount(roosterType));
}

void ActivityRooster::ShowCount(int count) {
  roosterItem.Try(&RoosterItem::SetRoosterCount, count);
}

Task<std::optional<int>> CachedActivityRooster::GetRoosterCount(std::stop_token token) {
  // The exchange uses the flag up: one SetRoosterType with refresh forces one fetch, and later
  // calls pass false again.
  return ActivityManager::Instance()->GetRoosterCount(roosterType, std::exchange(forceRefresh, false), token);
}

Task<std::optional<int>> ForceRefreshActivityRooster::GetRoosterCount(std::stop_token token) {
  forceRefresh = false;
  return ActivityManager::Instance()->GetRoosterCount(roosterType, true, token);
}
}  // namespace Corvid
