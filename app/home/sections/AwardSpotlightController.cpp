/*
 * Shows the awards that can be claimed, or the progress towards others when there are none. Fetch
 * gathers both lists into a Found, and MakeRecords turns that into records for the view. After a
 * claim, OnAwardClaimed shortens its copy of the Found and runs it through MakeRecords again, so
 * the next award appears without a new request.
 */
#include "app/home/sections/AwardSpotlightController.h"

#include "app/core/log/AppLog.h"
#include "app/profile/ProfileManager.h"
#include "app/rewards/awards/AwardsManager.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
COMPONENT(AwardSpotlightController, BASE(SpotlightSection))

void AwardSpotlightController::OnCreated() {
  const FeatureState state =
      FeatureStateSettings::GetFeatureState(FeatureStateSettings::FEATURE_KEY_AWARDS_HOME, FeatureState::On);
  const FeatureSpotlightView::Action showAll{this, &AwardSpotlightController::OnClicked};
  view->Init("ProfileMenu/AWARDS", VISIBLE_ITEM_COUNT, showAll, state, showAll);
  // Begin gets Off for a section that is TempOff too, while Init above gets the state as it is.
  Begin(state == FeatureState::On ? state : FeatureState::Off);
  if (state == FeatureState::On)
    Listen(AwardsManager::AwardsFetched, &AwardSpotlightController::OnAwardsFetched);
}

// Awards that were claimed on another screen are no longer offered here. One that is claimed here goes by
// itself.
void AwardSpotlightController::OnAwardsFetched() {
  if (IsCovered()) Refresh();
}

Task<std::optional<SpotlightRecords>> AwardSpotlightController::Fetch() {
  AwardProgressRequest request("");
  // Asks for 3 * 2 = 6 entries in one page.
  request.PageCount = VISIBLE_ITEM_COUNT * VISIBLE_ITEM_PAGES;
  const Ref<AwardsManager> manager = AwardsManager::Instance();
  // The profile is noted before the first await, so that OnAwardClaimed can tell whether the user
  // has changed since.
  Found found{.ProfileId = ProfileManager::GetCurrentId()};
  const auto claimable = manager->GetClaimableAwards(MAX_CLAIMABLE_AWARDS);
  const auto progress = manager->GetAwardProgressAsync(request);
  const std::optional<AwardModels> awards = co_await claimable;
  // Null stands for a failed request, an empty list for a user with nothing to claim. Only the
  // second may lead to the progress entries.
  if (!awards) co_return std::nullopt;
  found.Claimable = *awards;
  const auto page = co_await progress;
  // A missing progress page counts as failure only when there is nothing to claim. Otherwise the
  // claimable awards are shown, and the section ends up empty after the last of them.
  if (!page && found.Claimable.empty()) co_return std::nullopt;
  if (page) found.Progress = page->Items;
  co_return MakeRecords(found);
}

SpotlightRecords AwardSpotlightController::MakeRecords(const Found& found) {
  SpotlightRecords records;
  const auto add = [&records] {
    const auto record = std::make_shared<AwardSpotlightData>();
    records.push_back(record);
    return record;
  };
  // The claimable awards share a single record, so ten of them still make one entry. Progress
  // models get a record each.
  if (!found.Claimable.empty()) {
    const auto record = add();
    record->ClaimableAwardModels = found.Claimable;
    record->OnAwardClaimed = {this, [this, found] { OnAwardClaimed(found); }};
  } else {
    for (const AwardProgressModel& model : found.Progress) add()->AwardProgressList = model;
  }
  if (records.empty()) AppLog::Log("No Awards Models to display on Home!");
  return records;
}

// `found` is a copy, because SetData below replaces the record whose handler holds the captured
// one. With awards A, B and C, a claim of A leaves B and C in the next record; once the list is
// empty, MakeRecords turns to the progress entries.
void AwardSpotlightController::OnAwardClaimed(Found found) {
  // This refers to the award at the front, so the event must be sent before the erase.
  const AwardModel& award = *found.Claimable.front();
  AnalyticsManager::TrackEvent(AnalyticsConstants::HOME_SCREEN_AWARDS_CLAIM_AWARD_SUCCESS,
                               {AnalyticsConstants::SET_ID, award.GetWaveId(), AnalyticsConstants::VARIANT_ID,
                                award.GetVariantId(), AnalyticsConstants::AWARD_ID, award.GetDefinitionId()});
  // The claim is still tracked after a change of user, but the old user's awards must not replace
  // what is shown now.
  if (found.ProfileId != ProfileManager::GetCurrentId()) return;
  found.Claimable.erase(found.Claimable.begin());
  view->SetData(MakeRecords(found));
}

void AwardSpotlightController::OnClicked() {
  AnalyticsManager::TrackEvent(AnalyticsConstants::HOME_SCREEN_AWARDS_VIEW_ALL);
  Navigator::Open(LayoutDefinitions::GetSetsScreen(LayoutDefinitions::SetsScreenType::AWARDS));
}
}  // namespace Corvid
