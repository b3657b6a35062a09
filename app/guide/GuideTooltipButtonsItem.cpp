/*
 * Hands a tooltip's button actions to its guide step when the component starts. The notification
 * variant does so only on a mystery box, and its buttons write the user's choice into that same
 * step.
 */
#include "app/guide/GuideTooltipButtonsItem.h"

#include "app/home/sections/RewardSpotlightItem.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(GuideTooltipButtonsItemBase, FIELD(GuideStepBlueprint, "guideStepBlueprint"))
COMPONENT(GuidePushNotificationButtonsItem, BASE(GuideTooltipButtonsItemBase))

void GuideTooltipButtonsItemBase::OnStarted() {
  // With no actions set, those already in the blueprint stay.
  if (!buttonActions.empty()) GuideStepBlueprint->ButtonActions = buttonActions;
}

bool GuidePushNotificationButtonsItem::CheckItemType() {
  const Ref<RewardSpotlightItem> entry = GetObject()->Get<RewardSpotlightItem>();
  if (!entry) return false;
  SetEnabled(entry->GetRewardType() == RewardSpotlightData::Type::MysteryBox);
  return IsEnabled();
}

void GuidePushNotificationButtonsItem::OnStarted() {
  if (!CheckItemType()) return;
  // The blueprint may still hold an earlier choice.
  GuideStepBlueprint->AnalyticsActionEvent.clear();
  const Ref<GuidePushNotificationButtonsItem> self(this);
  // The first button declines, the second accepts.
  buttonActions = {[self] { self.Try(&GuidePushNotificationButtonsItem::DoNotRequestAuthorization); },
                   [self] { self.Try(&GuidePushNotificationButtonsItem::RequestAuthorization); }};
  GuideTooltipButtonsItemBase::OnStarted();
}
}  // namespace Corvid
