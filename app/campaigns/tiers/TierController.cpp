/*
 * Drives the screen of one tier and ties its parts together. ShowTier stores the model, then fills
 * the texts, the countdown, the row of objective buttons and finally the active objective with its
 * claim button, links and store. Clicks come back as events: choosing an objective shows it again
 * through ShowObjective, while claims, purchases and links are passed to managers or raised to the
 * owner. The later steps read tierModel and activeObjective, so both must be set first.
 */
#include "app/campaigns/tiers/TierController.h"

#include "app/campaigns/CampaignManager.h"
#include "app/campaigns/tiers/CampaignStorePanel.h"
#include "app/campaigns/tiers/ObjectivesController.h"
#include "app/campaigns/tiers/RadioButtons.h"
#include "app/campaigns/tiers/TierView.h"
#include "app/routes/DeepLinkButtonPanel.h"
#include "app/routes/DeepLinkManager.h"
#include "app/services/AnalyticsManager.h"
#include "engine/base/Time.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
COMPONENT(TierController, FIELD(objectiveRadioButtonController), FIELD(objectivesController), FIELD(tierView),
          FIELD(storePanel), FIELD(deepLinkButtonPanel), FIELD(interactWithPanelRoot))

void TierController::OnCreated() {
  Listen(objectiveRadioButtonController->RadioButtonSelected, &TierController::ObjectiveButtonSelected);
  Listen(tierView->ClaimButtonClicked, &TierController::ClaimObjective);
  Listen(storePanel->ProductPurchased, &TierController::OnProductPurchased);
  Listen(deepLinkButtonPanel->DeeplinkClicked, &TierController::OnDeeplinkClicked);
}

// Call this before ShowTier when counts have changed. ShowTier alone would bring back the cached
// panels of an objective with their old counts.
void TierController::ResetCachedPanels() {
  objectivesController->Reset();
}

// The same tier with new counts stays at the chosen objective.
void TierController::ShowTier(const JourneyModel::Tier& tier) {
  // The index is also checked against the new list: if the third objective was active and the tier
  // now has two, the first is shown.
  if (!tierModel || tierModel->GetDefinitionId() != tier->GetDefinitionId() ||
      activeObjective >= tier->Objectives.size())
    activeObjective = 0;
  tierModel = tier;
  tierView->ShowTexts(*tier);
  ShowExpiry();
  ShowObjectiveButtons();
  ShowObjective(activeObjective);
}

// The reward may wait behind another button than the chosen one.
void TierController::ShowObjectiveButtons() {
  const int count = int(tierModel->Objectives.size());
  objectiveRadioButtonController.Show(count > 1);
  // A single objective needs no choice. The hidden row is left as it was and is set up again when
  // a tier with several comes.
  if (count <= 1) return;
  objectiveRadioButtonController->Init(count, int(activeObjective));
  for (int index = 0; const ObjectiveModel& objective : tierModel->Objectives) {
    const bool hasReward = objective.IsClaimable() && !tierModel->IsClaimed();
    objectiveRadioButtonController->SetBadge(index++, hasReward ? 1 : 0);
  }
}

// A tier's time runs out by the device's clock.
void TierController::ShowExpiry() {
  using enum TierStatus;
  const DateTime end = tierModel->IndividualExpireTime;
  const bool isRunning = tierModel->Status == InProgress || tierModel->Status == Incomplete;
  // A default DateTime means that no end was given. A tier with a claimable objective shows no
  // countdown either, even while it is running.
  if (tierModel->TierCompletionType != TierCompletionType::Expiration || end == DateTime() || !isRunning ||
      tierModel->HasClaimableObjective())
    return tierView->SetFailTimer(std::nullopt);
  tierView->SetFailTimer(end - UtcNow());
}

void TierController::ShowObjective(size_t index) {
  // A tier without objectives arrives here with index 0. Everything that depends on an objective
  // is then hidden, including the claim button, which ClaimObjective relies on.
  const bool isThere = index < tierModel->Objectives.size();
  objectivesController.Show(isThere);
  if (!isThere) {
    tierView->SetClaimState(tierModel->IsClaimed(), false);
    interactWithPanelRoot.Show(false);
    return storePanel->Hide();
  }
  activeObjective = index;
  const ObjectiveModel& objective = tierModel->Objectives[index];
  objectivesController->ShowObjective(objective, *tierModel);
  tierView->SetClaimState(tierModel->IsClaimed(), objective.IsClaimable());
  interactWithPanelRoot.Show(deepLinkButtonPanel->Show(objective.Deeplinks) > 0);

  // The store is offered only while the tier is in progress. It closes early when the objective
  // can be claimed and the tier disables completed products.
  const bool isDone = objective.IsClaimable() && tierModel->HasDisabledCompletedProducts();
  if (tierModel->Status == TierStatus::InProgress && !isDone)
    storePanel->ShowProducts(tierModel, objective);
  else
    storePanel->Hide();
}

void TierController::ObjectiveButtonSelected(int index) {
  if (index < 0 || size_t(index) >= tierModel->Objectives.size()) return;
  // Listeners are told before the objective is shown; ShowObjective checks the index again against
  // the tier it then finds.
  ObjectiveSelected.Raise(tierModel->Objectives[size_t(index)]);
  ShowObjective(size_t(index));
}

Task<> TierController::ClaimObjective() {
  // The index is used unchecked: the claim button is visible only when ShowObjective has found a
  // claimable objective at it.
  const auto journey = co_await CampaignManager::Instance()->ClaimJourneyTierAsync(
      tierModel, tierModel->Objectives[activeObjective].GetInstanceId());
  if (journey)
    TierClaimed.Raise(*journey);
  else
    ClaimFailed.Raise();
}

void TierController::OnDeeplinkClicked(const std::string& link, const DeeplinkModel& model) {
  AnalyticsManager::TrackEvent(AnalyticsConstants::CAMPAIGNS_LINK_CLICKED, {AnalyticsConstants::LINK, link});
  // The click is tracked first, and the navigation is not waited for.
  Forget(DeepLinkManager::Instance()->Navigate(link, DeepLinkSource::CAMPAIGNS, model.GetArgs()));
}
}  // namespace Corvid
