/*
 * Shows one of two panels, depending on whether the record holds claimable awards. A claim is
 * reported through the record's handler, while a tap on a progress entry opens the details of its
 * set.
 */
#include "app/home/sections/AwardSpotlightItem.h"

#include "app/collectibles/sets/SetCollectionManager.h"
#include "app/rewards/awards/ClaimableAwardsPanel.h"
#include "app/rewards/awards/SetAwardProgressItem.h"
#include "app/services/AnalyticsManager.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(AwardSpotlightItem, FIELD(claimableRoot), FIELD(progressTemplate))

void AwardSpotlightItem::Fill() {
  const AwardModels& claimable = GetData()->ClaimableAwardModels;
  claimableRoot.Show(!claimable.empty());
  progressTemplate.Show(claimable.empty());
  // The panel gets a list of just the first award. The others wait in the record until the
  // controller sends a new one.
  if (!claimable.empty()) return claimableRoot->Init({claimable.front()}, GetData()->OnAwardClaimed, true);
  // MakeRecords sets AwardProgressList on each record that has no claimable awards, and this line
  // relies on it.
  progressTemplate->Initialize(*GetData()->AwardProgressList);
  progressTemplate->SetCallbacks({this, &AwardSpotlightItem::OnClicked});
}

void AwardSpotlightItem::OnClicked() {
  const AwardProgressModel& progress = *GetData()->AwardProgressList;
  // Without an award there is no id or title to track, and the tap does nothing.
  if (!progress.Award) return;
  AnalyticsManager::TrackEvent(
      AnalyticsConstants::HOME_SCREEN_AWARDS_AWARD_CLICKED,
      {AnalyticsConstants::AWARD_ID, progress.Award->GetInstanceId(), AnalyticsConstants::SET_ID,
       progress.SetId, AnalyticsConstants::VARIANT_ID, progress.GetVariantId(), AnalyticsConstants::SET_NAME,
       progress.Award->GetTitle()});
  Forget(SetCollectionManager::OpenSetDetails({{}, progress.GetWaveId(), progress.GetVariantId()},
                                              progress.SetId));
}
}  // namespace Corvid
