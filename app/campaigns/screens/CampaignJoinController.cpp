/*
 * Loads the overview of one campaign, shows it with its rewards and with the notice or button that
 * fits its status, and joins its journey on a click. Initialize, each later showing of the canvas
 * and the renewal all end up in Load. Loads and the join share `loading`, so after its wait a step
 * touches the screen only if no newer one has begun. A join leads to the journey's screen, or to a
 * popup for a guest or a failure.
 */
#include "app/campaigns/screens/CampaignJoinController.h"

#include "app/account/LoginNavigationHandler.h"
#include "app/campaigns/CampaignManager.h"
#include "app/campaigns/screens/CampaignInfoView.h"
#include "app/campaigns/screens/JourneyRedeemablesView.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/screens/LoadingScreenController.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(CampaignJoinController, FIELD(canvas), FIELD(campaignInfoView), FIELD(loadingScreenController),
          FIELD(redeemablesView), FIELD(redeemablesViewRoot), FIELD(comingSoonRoot), FIELD(completedRoot),
          FIELD(joinJourneyButton))

void CampaignJoinController::OnCreated() {
  Listen(joinJourneyButton->Clicked, &CampaignJoinController::JoinCampaignJourney);
  Listen(canvas->Switched, &CampaignJoinController::OnCanvasSwitched);
}

void CampaignJoinController::Initialize(const std::string& campaignId) {
  // Kept beyond this call, because every later load asks for the same campaign.
  openedId = campaignId;
  Forget(Load());
}

void CampaignJoinController::OnCanvasSwitched(bool isVisible) {
  // The canvas may be switched on before Initialize has given an id; there is nothing to ask for
  // then.
  if (isVisible && !openedId.empty()) Forget(Load());
}

Task<bool> CampaignJoinController::Load() {
  const auto run = loading.Begin();
  loadingScreenController->ShowDefault();
  auto campaign = co_await CampaignManager::Instance()->GetCampaignOverviewAsync(openedId);
  if (!run.IsCurrent()) co_return false;
  if (!campaign) {
    if (!Owed::IsSilent()) FailAndLeave();
    co_return false;
  }
  // Must come before the calls below, which read the member and not the local answer.
  campaignModel = std::move(campaign);
  campaignInfoView->Init(*campaignModel);
  SetButtonsForCampaignStatus();
  SetRedeemablesView();
  loadingScreenController->Hide();
  renewal.After(campaignModel->GetMoments(), loadingScreenController, [this] { return Load(); });
  co_return true;
}

void CampaignJoinController::SetButtonsForCampaignStatus() {
  using enum CampaignStatus;
  // A preview counts as coming soon whatever its status: a Live campaign in preview shows that
  // notice and no join button.
  const auto status = campaignModel->IsPreviewMode() ? ComingSoon : campaignModel->Status;
  comingSoonRoot.Show(status == ComingSoon);
  completedRoot.Show(status == Expired || status == Completed);
  joinJourneyButton.Show(status == Live);
}

void CampaignJoinController::SetRedeemablesView() {
  const auto rewards = campaignModel->GetJourneyAggregateRedeemables();
  // Rewards are held back in a preview, and the root is hidden too when the campaign has none.
  const bool areShown = rewards && !campaignModel->IsPreviewMode();
  redeemablesViewRoot.Show(areShown);
  if (areShown) Forget(redeemablesView->ShowRedeemableListAsync(std::vector{*rewards}));
}

Task<> CampaignJoinController::JoinCampaignJourney() {
  // Copied before the wait, since a load begun meanwhile may replace campaignModel. The screen
  // opened at the end must be that of the journey that was joined.
  const std::string journeyId = campaignModel->GetJourneyToJoinId();
  // Makes a load still under way stale, so it can't hide the loading screen or redraw the campaign
  // during the join.
  const auto run = loading.Begin();
  loadingScreenController->ShowDefault();
  const auto result =
      co_await CampaignManager::Instance()->JoinJourneyAsync(journeyId, campaignModel->GetCampaignId());
  // A user who has gone elsewhere meanwhile stays there, and finds the campaign among the joined ones.
  if (!run.IsCurrent() || !canvas->IsEnabled()) co_return;
  // Asked before the journey is looked at: a guest who is turned away gets the login popup, not
  // the server error below.
  if (result.IsGuestGated) {
    LoginNavigationHandler::ShowGuestPopup("");
    co_return Leave();
  }
  if (!result.Journey)
    co_return PopupManager::Instance()->DisplayServerErrorPopup(
        result.Reply, "Joining a campaign", Handler<void()>(this, &CampaignJoinController::Leave));
  Navigator::Open(LayoutDefinitions::GetCampaignJourneyScreen(journeyId, result.Journey->HasFeed()),
                  {.clearStack = true});
  AnalyticsManager::TrackEvent(AnalyticsConstants::CAMPAIGNS_DETAILS_JOIN_CLICKED,
                               {AnalyticsConstants::CAMPAIGN_ID_META, result.Journey->GetCampaignId()});
}

// A hidden screen asks again when it is shown, so it tells of no failure, and one that was told leads nobody
// back from it later.
void CampaignJoinController::FailAndLeave() {
  if (canvas->IsEnabled())
    PopupManager::Instance()->DisplayServerErrorPopup(Handler<void()>(this, &CampaignJoinController::Leave));
}

void CampaignJoinController::Leave() {
  if (canvas->IsEnabled()) Navigator::LeaveScreen(canvas);
}
}  // namespace Corvid
