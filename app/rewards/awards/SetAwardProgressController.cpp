/*
 * Drives a searchable, paged list of award progress together with the panel of claimable awards.
 * FetchPage turns a page request and the current search into a query to AwardsManager, and Fill
 * binds a row and its click to one model. Redemption and holdings events only set a flag. When the
 * canvas is next shown, OnCanvasSwitched uses up that flag, refreshes the list and asks
 * AwardsManager to refresh as well.
 */
#include "app/rewards/awards/SetAwardProgressController.h"

#include "app/collectibles/binder/CollectibleEvents.h"
#include "app/collectibles/sets/SetCollectionManager.h"
#include "app/core/config/FeatureStateSettings.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/rewards/RedemptionEvents.h"
#include "app/rewards/awards/AwardsManager.h"
#include "app/rewards/awards/ClaimableAwardsPanel.h"
#include "app/rewards/awards/SetAwardProgressItem.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(SetAwardProgressController, FIELD(list), FIELD(awardsPanel), FIELD(trophiesButton), FIELD(canvas))

void SetAwardProgressController::OnCreated() {
  Listen(list->Searched, &SetAwardProgressController::OnSearched);
  Listen(trophiesButton->Clicked, &SetAwardProgressController::OnShowTrophies);
  Listen(canvas->Switched, &SetAwardProgressController::OnCanvasSwitched);
  Listen(GlobalEventDispatcher::Of<RedemptionAcquiredEvent>(), &SetAwardProgressController::OnCardsChanged);
  Listen(GlobalEventDispatcher::Of<HoldingsChanged>(), &SetAwardProgressController::OnCardsChanged);
  // The panel subscribes here, before OnStarted asks AwardsManager for a refresh, so it is already
  // listening if that refresh raises AwardsFetched.
  awardsPanel->FollowServer();
  trophiesButton.Show(FeatureStateSettings::GetFeatureState(
                          FeatureStateSettings::FEATURE_KEY_CURATED_COLLECTIONS, FeatureState::On) !=
                      FeatureState::Off);
}

void SetAwardProgressController::OnStarted() {
  Open();
  Forget(AwardsManager::Instance()->RefreshVariantsAndGetNumClaimableAwards(true));
}

// Cards that came elsewhere may have filled a variant.
void SetAwardProgressController::OnCanvasSwitched(bool isVisible) {
  // A hidden canvas returns before the exchange, so the flag survives until the canvas is shown.
  // The exchange then reads and clears it in one step: three events while hidden lead to one
  // refresh, and showing the canvas again without new cards leads to none.
  if (!isVisible || !std::exchange(redemptionAcquiredSinceLastRefresh, false)) return;
  Forget(list->Refresh());
  Forget(AwardsManager::Instance()->RefreshVariantsAndGetNumClaimableAwards(true));
}

SetAwardProgressController::PageTask SetAwardProgressController::FetchPage(PagedRequest page) {
  AwardProgressRequest request(list->GetSearch());
  request.Page = page.Page;
  request.PageCount = page.PageCount;
  request.CancellationToken = page.CancellationToken;
  return AwardsManager::Instance()->GetAwardProgressAsync(std::move(request));
}

void SetAwardProgressController::OnSearched() {
  if (!list->GetSearch().empty())
    AnalyticsManager::TrackEvent(AnalyticsConstants::SET_AWARDP_ROGRESS_SEARCH,
                                 {AnalyticsConstants::SEARCH_TERM, list->GetSearch()});
}

void SetAwardProgressController::Fill(const Ref<ScrollCell>& cell, const AwardProgressModel& progress, int) {
  const auto row = cell->Find<SetAwardProgressItem>();
  row->Initialize(progress);
  // The handler keeps its own copy of the model, because the click comes long after this reference
  // has ended.
  row->SetCallbacks({this, [this, progress] { OnClicked(progress); }});
}

void SetAwardProgressController::OnClicked(const AwardProgressModel& progress) {
  // Award may be null. Its id and title are then tracked as empty strings, and the set still
  // opens, since its ids come from the progress itself.
  AnalyticsManager::TrackEvent(
      AnalyticsConstants::SET_AWARD_PROGRESS_AWARD_CLICKED,
      {AnalyticsConstants::AWARD_ID, progress.Award ? progress.Award->GetInstanceId() : "",
       AnalyticsConstants::SET_ID, progress.SetId, AnalyticsConstants::VARIANT_ID, progress.GetVariantId(),
       AnalyticsConstants::SET_NAME, progress.Award ? progress.Award->GetTitle() : ""});
  Forget(SetCollectionManager::OpenSetDetails({{}, progress.GetWaveId(), progress.GetVariantId()},
                                              progress.SetId));
}

void SetAwardProgressController::OnShowTrophies() {
  Navigator::Open(LayoutDefinitions::GetTrophyScreen());
  AnalyticsManager::TrackEvent(AnalyticsConstants::SETS_TROPHIES_TAB_CLICKED);
}
}  // namespace Corvid
