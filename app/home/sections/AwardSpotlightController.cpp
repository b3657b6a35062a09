#include "app/home/sections/AwardSpotlightController.h"

#include "app/contests/awards/AwardsManager.h"
#include "app/core/log/AppLog.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(AwardSpotlightController, BASE(SpotlightSection))

void AwardSpotlightController::OnCreated() {
  const FeatureState state =
      FeatureStateSettings::GetFeatureState(FeatureStateSettings::FEATURE_KEY_AWARDS_HOME, FeatureState::On);
  const FeatureSpotlightView::Action showAll{this, &AwardSpotlightController::OnClicked};
  view->Init("ProfileMenu/AWARDS", VISIBLE_ITEM_COUNT, showAll, state, showAll);
  Begin(state == FeatureState::On ? state : FeatureState::Off);
}

Task<std::optional<SpotlightRecords>> AwardSpotlightController::Fetch() {
  AwardProgressRequest request("");
  request.PageCount = VISIBLE_ITEM_COUNT * VISIBLE_ITEM_PAGES;
  const Ref<AwardsManager> manager = AwardsManager::Instance();
  const auto claimable = manager->GetClaimableAwards(MAX_CLAIMABLE_AWARDS);
  const auto progress = manager->GetAwardProgressAsync(request);
  claimableAwards = co_await claimable;
  const auto page = co_await progress;
  progressModels = page ? page->Items : std::vector<AwardProgressModel>();
  co_return MakeRecords();
}

SpotlightRecords AwardSpotlightController::MakeRecords() {
  SpotlightRecords records;
  const auto add = [&](AwardModels awards, std::optional<AwardProgressModel> progress) {
    const auto record = std::make_shared<AwardSpotlightData>();
    record->ClaimableAwardModels = std::move(awards);
    record->AwardProgressList = std::move(progress);
    record->OnAwardClaimed = {this, &AwardSpotlightController::OnAwardClaimed};
    records.push_back(record);
  };
  if (!claimableAwards.empty())
    add(claimableAwards, {});
  else
    for (const AwardProgressModel& model : progressModels) add({}, model);
  if (records.empty()) AppLog::Log("No Awards Models to display on Home!");
  return records;
}

void AwardSpotlightController::OnAwardClaimed() {
  if (claimableAwards.empty()) return;
  const AwardModel& award = *claimableAwards.front();
  AnalyticsManager::TrackEvent(AnalyticsConstants::HOME_SCREEN_AWARDS_CLAIM_AWARD_SUCCESS,
                               {"set_id", award.GetWaveId(), "variant_id", award.GetVariantId(),
                                AnalyticsConstants::AWARD_ID, award.GetDefinitionId()});
  claimableAwards.erase(claimableAwards.begin());
  view->SetData(MakeRecords());
}

void AwardSpotlightController::OnClicked() {
  AnalyticsManager::TrackEvent(AnalyticsConstants::HOME_SCREEN_AWARDS_VIEW_ALL);
  Navigator::Open(LayoutDefinitions::GetSetsScreen(LayoutDefinitions::SetsScreenType::AWARDS));
}
}  // namespace Corvid
