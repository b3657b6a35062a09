/*
 * Shows the head of a mission: words, progress, time left and a button. Setup keeps a copy of the
 * mission and both handlers, and a tap reports to analytics and then passes that copy on. The
 * status picks the button: go for a mission in progress that has a link, claim for a claimable
 * one, otherwise neither.
 */
#include "app/missions/items/MissionSummaryView.h"

#include <algorithm>

#include "app/core/text/TermLookup.h"
#include "app/core/time/DateTimeUtility.h"
#include "app/rewards/panel/RedeemableItemPanel.h"
#include "app/routes/DeepLinkManager.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/utilities/OptionalWidgets.h"
#include "app/ui/widgets/figures/ComplexMeter.h"
#include "app/ui/widgets/figures/TimerView.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(MissionSummaryView, FIELD(title), FIELD(description), FIELD(progressMeter), FIELD(expirationTime),
          FIELD(viewRoot), FIELD(viewButton), FIELD(viewButtonText), FIELD(claimRoot), FIELD(claimButton),
          FIELD(redeemableItemPanel))

void MissionSummaryView::OnCreated() {
  // Hooked up once here, as Setup runs for each mission and would add listeners each time.
  Listen(viewButton->Clicked, &MissionSummaryView::OnView);
  Listen(claimButton->Clicked, &MissionSummaryView::OnClaim);
}

void MissionSummaryView::Setup(const Mission& shown, const MissionHandler& viewHandler,
                               const MissionHandler& claimHandler) {
  EnsureCreated();
  mission = shown;
  viewCb = viewHandler;
  claimCb = claimHandler;
  title->SetText(mission->GetTitle());
  ShowOptionalText(description, mission->GetDescription());
  const int total = mission->GetTotalCount();
  // Keeps the count within the total: 7 of 5 is drawn as 5 of 5. The inner max is needed because
  // clamp is undefined when its upper bound is below the lower, as with a negative total.
  progressMeter->SetProgress(std::clamp(mission->GetCurrentCount(), 0, std::max(total, 0)), total);
  ShowDeadline();
  if (redeemableItemPanel) redeemableItemPanel->Init(mission->GetRedeemable(), false);

  // Links without words of their own get the general term.
  viewButtonText->SetText(
      missionTypeIdentifier.GetText(mission->GetDeeplink(), TermLookup::Get("Common/GO")));
  viewRoot.Show(mission->GetStatus() == MissionStatus::InProgress && !mission->GetDeeplink().empty());
  claimRoot.Show(mission->GetStatus() == MissionStatus::Claimable);
  // Lifts the lock that OnClaim sets, as the same view may now show another mission.
  claimButton->SetInteractable(true);
}

void MissionSummaryView::ShowDeadline() {
  const std::optional<DateTime> deadline = mission->GetCompletionDeadline();
  // The deadline is tested before it is read. A past one hides the timer, and so does a claimable
  // mission, whose work is done.
  const bool isRunning =
      deadline && *deadline > DateTimeUtility::UtcNow() && mission->GetStatus() != MissionStatus::Claimable;
  expirationTime.Show(isRunning);
  if (isRunning)
    expirationTime->StartTimer(*deadline, TermLookup::Get("Common/Expires In"),
                               TermLookup::Get("Common/Expired"));
}

void MissionSummaryView::OnView() {
  AnalyticsManager::TrackMissions_Viewed(DeepLinkManager::GetDeepLinkWithoutArgument(mission->GetDeeplink()));
  viewCb(*mission);
}

// A mission can be claimed once, until it is shown anew.
void MissionSummaryView::OnClaim() {
  // Locked before the handler starts the claim, so that a second tap can't start another.
  claimButton->SetInteractable(false);
  AnalyticsManager::TrackEvent(AnalyticsConstants::MISSIONS_CLAIMED,
                               {AnalyticsConstants::MISSION_ID, mission->GetDefinitionId()});
  claimCb(*mission);
}
}  // namespace Corvid
