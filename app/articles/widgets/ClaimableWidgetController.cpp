/*
 * Shows a reward with its button and countdown, and carries out the claim. The status text from
 * the server and the time at which the reward opens together give a StatusCode, and
 * SetWidgetClaimableState draws button and timer from it. A claim runs in two steps: OnGranted
 * marks the reward as claimed at once, then UpdateClaimStatus asks the server for the real status.
 * Both pass through TakeStatus, which also tells the listeners of OnClaim.
 */
#include "app/articles/widgets/ClaimableWidgetController.h"

#include "app/articles/widgets/AutoPlayWidgetGroup.h"
#include "app/articles/widgets/WidgetService.h"
#include "app/core/log/AppLog.h"
#include "app/core/text/TermLookup.h"
#include "app/core/time/DateTimeUtility.h"
#include "app/rewards/panel/RedeemableItemPanel.h"
#include "app/ui/widgets/figures/TimerView.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
RECORD(WidgetClaimableData, FIELD(Title, "title"), FIELD(ExpirationDate, "expires_at"),
       FIELD(AvailableAt, "available_at"), FIELD(Redeemable, "redeemable"))
COMPONENT(ClaimableWidgetController, FIELD(redeemableItemPanel), FIELD(title), FIELD(claimButtonText),
          FIELD(claimButton), FIELD(timer))

void ClaimableWidgetController::OnCreated() {
  Listen(claimButton->Clicked, &ClaimableWidgetController::OnClaimed);
}

void ClaimableWidgetController::ShowData(const WidgetClaimableData& data) {
  // Without a reward there is nothing to claim, so the widget hides itself and model keeps its old
  // value.
  if (!data.Redeemable) {
    GetObject()->SetActive(false);
    return AppLog::LogWarning("Trying to initialize with invalid redeemable");
  }
  // Stored before the status is worked out, since GetWidgetDataStatus reads AvailableAt from model
  // and not from data.
  model = data;
  title->SetText(model.Title);
  title.Show(!model.Title.empty());
  redeemableItemPanel->Init(Redeemable(model.Redeemable), false);
  SetWidgetClaimableState(GetWidgetDataStatus(widget->Status));
}

// An unclaimed reward may have run out since: that shows by its countdown.
ClaimableWidgetController::StatusCode ClaimableWidgetController::GetWidgetDataStatus(
    const std::string& text) const {
  // The opening time goes before the text: with AvailableAt at 12:00 and the time now 11:00, the
  // result is COMING_SOON even for an unclaimed reward.
  if (model.AvailableAt && *model.AvailableAt > DateTimeUtility::UtcNow()) return StatusCode::COMING_SOON;
  if (text == WidgetData::UNCLAIMED) return StatusCode::UNCLAIMED;
  if (text == WidgetData::CLAIMED) return StatusCode::ALREADY_CLAIMED;
  // An unknown text is logged and then treated as expired, which keeps the button off.
  if (text != "expired") AppLog::LogError("Claimable widget status code: " + text);
  return StatusCode::EXPIRED;
}

void ClaimableWidgetController::TakeStatus(const std::string& text) {
  // Listeners get the server's text as it is, while the widget itself shows the code made from it.
  OnClaim.Raise(widget->Id, text);
  SetWidgetClaimableState(GetWidgetDataStatus(text));
}

void ClaimableWidgetController::SetWidgetClaimableState(StatusCode now) {
  using enum StatusCode;
  status = now;
  // UNCLAIMED is the one state that can be claimed. An expired reward keeps the "Claim" text on a
  // dead button.
  claimButton->SetInteractable(status == UNCLAIMED);
  claimButtonText->SetText(status == COMING_SOON       ? TermLookup::Get("Common/Coming Soon")
                           : status == ALREADY_CLAIMED ? TermLookup::Get("Awards/CLAIMED", "")
                                                       : TermLookup::Get("Common/Claim"));
  SetWidgetTimerText();
}

void ClaimableWidgetController::SetWidgetTimerText() {
  timer.Show(status != StatusCode::ALREADY_CLAIMED);
  // AvailableAt can be read here because GetWidgetDataStatus gives COMING_SOON only when it is
  // set. The other states count down to the expiration date.
  if (status == StatusCode::COMING_SOON)
    timer->StartTimer(*model.AvailableAt, TermLookup::Get("Common/AVAILABLE_IN"), "",
                      {this, &ClaimableWidgetController::OnClaimAvailable});
  else
    timer->StartTimer(model.ExpirationDate, TermLookup::Get("Common/Expires In"),
                      TermLookup::Get("Common/Expired"), {this, &ClaimableWidgetController::OnExpire});
}

void ClaimableWidgetController::OnExpire() {
  // Only the button changes; status keeps its value.
  claimButton->SetInteractable(false);
}

void ClaimableWidgetController::OnClaimAvailable() {
  // Setting the state also restarts the timer, which now counts down to the expiration date.
  SetWidgetClaimableState(StatusCode::UNCLAIMED);
}

// The reward is the user's also when the article was left meanwhile.
Task<> ClaimableWidgetController::OnClaimed() {
  co_await Claim(WidgetService::Instance()->ClaimAsync(widget->Id),
                 {this, &ClaimableWidgetController::OnGranted});
  co_await newStatus.Fetch([this] { return UpdateClaimStatus(); });
}

// The reward counts as claimed at once, since the user may leave the article before the server tells the new
// status.
Task<> ClaimableWidgetController::OnGranted(RedemptionResponseData) {
  TakeStatus(WidgetData::CLAIMED);
  // The group is optional: it is empty until SetVideoWidgets is called.
  if (videoWidgets) videoWidgets->Pause();
  co_return;
}

Task<bool> ClaimableWidgetController::UpdateClaimStatus() {
  const std::optional<WidgetData> update = co_await WidgetService::Instance()->RefreshClaimStatus(widget->Id);
  // False means that no answer came. The claimed state that OnGranted set stays on show.
  if (!update) co_return false;
  if (update->Id != widget->Id) {
    AppLog::LogError("Widget IDs do not match. Current widget ID: " + widget->Id +
                     "; and server widget ID: " + update->Id);
    claimButton->SetInteractable(true);
    co_return true;
  }
  TakeStatus(update->Status);
  co_return true;
}
}  // namespace Corvid
