/*
 * Fetches a journey and shows its campaign, its row of tiers and one tier in full. FetchJourney
 * gets the whole and hands it to ShowJourney; RefreshCurrentTier asks just for the tier in
 * progress and turns to the whole journey when that tier is new or its status has changed. A claim
 * brings a journey of its own, which is shown at once. `loading` drops answers that a newer step
 * has overtaken, and `activeTierModel` is the tier on view, which need not be the one in progress.
 */
#include "app/campaigns/screens/JourneyController.h"

#include <algorithm>

#include "app/campaigns/CampaignManager.h"
#include "app/campaigns/screens/CampaignInfoView.h"
#include "app/campaigns/tiers/RadioButtons.h"
#include "app/campaigns/tiers/TierController.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/screens/LoadingScreenController.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollArea.h"

namespace Corvid {
COMPONENT(JourneyController, FIELD(canvas), FIELD(tierButtonController), FIELD(tierController),
          FIELD(campaignInfoView), FIELD(loadingScreenController), FIELD(restartJourneyButton),
          FIELD(journeyCompleteText), FIELD(content), FIELD(failure), FIELD(scrollRect), METHOD(Retry))

void JourneyController::OnCreated() {
  Listen(tierController->TierClaimed, &JourneyController::OnTierClaimed);
  Listen(tierController->ClaimFailed, &JourneyController::RefreshCurrentTier);
  Listen(tierController->ProductPurchased, &JourneyController::RefreshCurrentTier);
  Listen(tierController->ObjectiveSelected, &JourneyController::ObjectiveSelected);
  Listen(tierButtonController->RadioButtonSelected, &JourneyController::OnTierButtonSelected);
  Listen(restartJourneyButton->Clicked, &JourneyController::RestartJourney);
  Listen(canvas->Switched, &JourneyController::OnCanvasSwitched);
}

void JourneyController::Initialize(const std::string& journeyId) {
  // Retry and RefreshJourney need it while no journey has come that could give its own id.
  openedId = journeyId;
  Forget(FetchJourney(journeyId));
}

void JourneyController::OnCanvasSwitched(bool isVisible) {
  // Before the first answer a switch would only start a second fetch and make the first one stale.
  if (isVisible && initialized) Forget(RefreshCurrentTier());
}

// ---- Fetching. Of overlapping steps the newest counts; a failed one leaves what is shown.

Task<bool> JourneyController::FetchJourney(std::string journeyId) {
  const auto run = loading.Begin();
  loadingScreenController->ShowDefault();
  failure.Show(false);
  const auto journey = co_await CampaignManager::Instance()->GetJourneyInfoAsync(journeyId);
  if (!run.IsCurrent()) co_return false;
  // Set for a failed answer too, so the next showing of the canvas tries again.
  initialized = true;
  loadingScreenController->Hide();
  if (journey) ShowJourney(*journey);
  // Looks at the stored journey, not at this answer: after a failure an earlier journey stays on
  // view, and the failure appears only if there is none.
  failure.Show(!journeyModel);
  co_return journey.has_value();
}

Task<> JourneyController::RefreshCurrentTier() {
  // Without a journey there is no definition id to ask with, so the whole is fetched by the opened
  // id.
  if (!journeyModel) co_return RefreshJourney();
  const auto run = loading.Begin();
  loadingScreenController->ShowDefault();
  const auto tier =
      co_await CampaignManager::Instance()->GetCurrentTierAsync(journeyModel->GetJourneyDefinitionId());
  if (!run.IsCurrent()) co_return;
  // This and the next lambda read `tier` without a test, so they may be called only once it is
  // known to be set.
  const auto isSame = [&](const JourneyModel::Tier& known) {
    return known->GetInstanceId() == tier->GetInstanceId();
  };
  // A tier that has changed means that the journey has gone on elsewhere, or that its time has run out.
  const auto isUnchanged = [&](const JourneyModel::Tier& known) {
    return isSame(known) && known->Status == tier->Status;
  };
  // Suppose tier 8 is known as in progress and comes back as Failed: no known tier matches both id
  // and status, so the whole journey is fetched. The loading screen stays up for that fetch.
  if (tier && std::ranges::none_of(journeyModel->Tiers, isUnchanged)) co_return RefreshJourney();
  loadingScreenController->Hide();
  if (!tier)
    co_return missingTier.KeepFetching(
        [this] { return FetchJourney(journeyModel->GetJourneyDefinitionId()); });
  // Compared by instance id, because the answer is a different object from the one on view.
  const bool isActive = activeTierModel && isSame(activeTierModel);
  journeyModel->UpdateTierModel(tier);
  tierController->ResetCachedPanels();
  // If the user is looking at the refreshed tier, the new object takes its place. Otherwise their
  // own tier is shown again, as the cached panels have just been reset.
  ShowTier(isActive ? tier : activeTierModel);
}

// The cards in a tier's packs may count towards the next tier.
void JourneyController::OnTierClaimed(const JourneyModel& journey) {
  // The order matters: ShowJourney makes all running steps stale, so a refresh begun before it
  // would be dropped.
  ShowJourney(journey);
  Forget(RefreshCurrentTier());
}

void JourneyController::RefreshJourney() {
  Forget(FetchJourney(journeyModel ? journeyModel->GetJourneyDefinitionId() : openedId));
}

Task<> JourneyController::RestartJourney() {
  const auto run = loading.Begin();
  loadingScreenController->ShowDefault();
  const auto journey = co_await CampaignManager::Instance()->RestartJourneyAsync(
      journeyModel->GetJourneyDefinitionId(), journeyModel->GetCampaignId());
  // Tracked before the test below, since the journey has been restarted even if a newer step now
  // owns the screen.
  if (journey)
    AnalyticsManager::TrackEvent(AnalyticsConstants::CAMPAIGNS_CAMPAIGN_JOINED_RESTART_CLICKED,
                                 {AnalyticsConstants::CAMPAIGN_ID_META, journey->GetCampaignId()});
  if (!run.IsCurrent()) co_return;
  loadingScreenController->Hide();
  if (journey)
    ShowJourney(*journey);
  else
    RefreshJourney();
}

// ---- Showing

void JourneyController::ShowJourney(const JourneyModel& journey) {
  // Answers to earlier requests are older than this journey: they don't count any more.
  loading.Forget();
  // It may still be trying on behalf of the journey that is being replaced.
  missingTier.Forget();
  loadingScreenController->Hide();
  // Must run before journeyModel is replaced: FindTierToShow compares the new journey with the one
  // shown so far.
  const JourneyModel::Tier tier = FindTierToShow(journey), current = journey.InProgressTier;
  journeyModel = journey;
  // Reads the stored journey, hence after the assignment.
  AwaitNext();
  tierController->ResetCachedPanels();
  // The row of tiers is shown first: a hidden one can't be brought to the tier in progress.
  content.Show();
  tierButtonController.Show(tier != nullptr);
  tierController.Show(tier != nullptr);
  if (tier) {
    const auto place = std::ranges::find(journey.Tiers, tier);
    // The row wants a position: the third of five tiers gives 2.
    tierButtonController->Init(journey.Tiers, int(place - journey.Tiers.begin()));
    ShowTier(tier);
  }

  // Over when the current tier has failed, say at 2 of 5, or when all are completed, 5 of 5.
  const bool isOver = (current && current->Status == TierStatus::Failed) ||
                      journey.GetTierCount() == journey.GetCompletedTierCount();
  restartJourneyButton.Show(journey.JourneyRestartable);
  // A journey that can be restarted offers the button in place of this text.
  journeyCompleteText.Show(isOver && !journey.JourneyRestartable);

  if (journey.CampaignModel) campaignInfoView->Init(*journey.CampaignModel);
  // After Init, which sets or hides the meter by the campaign's own progress; the other way round
  // these counts would be lost.
  campaignInfoView->InitProgressMeter(journey.GetCompletedTierCount(), journey.GetTierCount());
  // A journey that has come by itself, at a further try, leaves the user at the place that is being read.
  if (!Owed::IsSilent()) scrollRect->SetAt({1, 1});
}

// The campaign may end, and the time for a tier run out.
void JourneyController::AwaitNext() {
  std::vector<DateTime> moments;
  if (journeyModel->CampaignModel) moments = journeyModel->CampaignModel->GetMoments();
  for (const JourneyModel::Tier& tier : journeyModel->Tiers) moments.push_back(tier->IndividualExpireTime);
  renewal.After(moments, loadingScreenController,
                [this] { return FetchJourney(journeyModel->GetJourneyDefinitionId()); });
}

// The tier in progress, unless the journey has come by itself while the user looked at another one.
JourneyModel::Tier JourneyController::FindTierToShow(const JourneyModel& journey) const {
  // Suppose tier 2 is in progress and the user reads tier 4. A journey that comes by itself with
  // tier 3 in progress leaves them at 4; had they been reading 2, they would move on to 3. When
  // they asked for the journey themselves, or when there is nothing to compare, the tier in
  // progress is taken.
  if (!Owed::IsSilent() || !journeyModel || !activeTierModel || !journeyModel->InProgressTier ||
      activeTierModel->GetDefinitionId() == journeyModel->InProgressTier->GetDefinitionId())
    return journey.InProgressTier;
  const auto chosen = std::ranges::find(journey.Tiers, activeTierModel->GetDefinitionId(),
                                        [](const auto& tier) { return tier->GetDefinitionId(); });
  // The tier being read may be gone from the new journey.
  return chosen == journey.Tiers.end() ? journey.InProgressTier : *chosen;
}

void JourneyController::ShowTier(const JourneyModel::Tier& tier) {
  activeTierModel = tier;
  // Null when a refresh finds no tier on view; the controller is then left as it is.
  if (tier) tierController->ShowTier(tier);
}

void JourneyController::OnTierButtonSelected(int index) {
  if (index < 0 || index >= journeyModel->GetTierCount()) return;
  const JourneyModel::Tier tier = journeyModel->Tiers[size_t(index)];
  // Choosing the tier already on view neither draws it again nor counts as a click in the
  // analytics.
  if (tier == activeTierModel) return;
  ShowTier(tier);
  AnalyticsManager::TrackEvent(AnalyticsConstants::CAMPAIGNS_CAMPAIGN_JOINED_TIER_CLICKED,
                               {AnalyticsConstants::CAMPAIGN_ID_META, journeyModel->GetCampaignId()});
}

void JourneyController::ObjectiveSelected(const ObjectiveModel& objective) {
  AnalyticsManager::TrackEvent(AnalyticsConstants::CAMPAIGNS_CAMPAIGN_JOINED_OBJECTIVE_CLICKED,
                               {AnalyticsConstants::CAMPAIGN_ID_META, journeyModel->GetCampaignId(),
                                AnalyticsConstants::OBJECTIVE_ID, objective.GetObjectiveId()});
}
}  // namespace Corvid
