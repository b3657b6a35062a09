/*
 * Shows one collector in a row that is filled again and again for different people. Both ways to
 * fill it end in the same steps: copy the profile, show the header, then set the count and the
 * relation. A trade partner shows a count of copies in place of the objects hidden on trade. Taps
 * are passed on as events, and the follow button changes when a RelationChangedEvent names this
 * collector.
 */
#include "app/profile/collectors/FriendBlockItem.h"

#include "app/core/events/GlobalEventDispatcher.h"
#include "app/profile/ProfileEvents.h"
#include "app/profile/ProfileModel.h"
#include "app/profile/header/ProfileHeaderView.h"
#include "app/profile/header/RowProfile.h"
#include "app/trade/TradePartnerData.h"
#include "engine/base/text/Format.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(FriendBlockItem, FIELD(profileHeaderView), FIELD(friendButton), FIELD(toggleFollowButton),
          FIELD(whenFollowing), FIELD(whenNotFollowing), FIELD(tradeCollectibleCountRoot),
          FIELD(tradeCollectibleCountText), FIELD(tradeCollectibleCountTemplate), FIELD(objectsToHideOnTrade))

void FriendBlockItem::OnCreated() {
  // The listeners are set once for the row's life. They read fan when called, so they needn't be
  // renewed when the row is filled again.
  Listen(friendButton->Clicked, &FriendBlockItem::OnFriendButton);
  Listen(toggleFollowButton->Clicked, &FriendBlockItem::FollowToggle);
  Listen(GlobalEventDispatcher::Of<RelationChangedEvent>(), &FriendBlockItem::OnRelationChanged);
}

void FriendBlockItem::Initialize(const std::shared_ptr<ProfileModel>& profile) {
  fan = RowProfile(profile);
  GetObject()->StandFor(fan.Id);
  profileHeaderView->SetProfile(fan, false);
  // The row may have shown a trade partner before, whose count must go.
  SetTradeCollectibleCount({});
  ShowRelation();
}

void FriendBlockItem::Initialize(const TradePartnerData& partner) {
  // Must come first, as it clears the count that is set below.
  Initialize(std::make_shared<ProfileModel>(partner.Profile));
  int copies = 0;
  // Adds up the copies of all cards listed: 2 of one and 1 of another give 3, shown as "x3" by the
  // default template.
  for (const auto& [card, count] : partner.CollectibleWithCount) copies += count;
  SetTradeCollectibleCount(copies);
}

void FriendBlockItem::Cleanup() {
  profileHeaderView->Cleanup();
}

// None and 0 differ: none hides the count and brings back the other objects, while 0 still shows
// "x0" and hides them.
void FriendBlockItem::SetTradeCollectibleCount(std::optional<int> count) {
  tradeCollectibleCountText->SetText(count ? Format(tradeCollectibleCountTemplate, *count) : "");
  tradeCollectibleCountRoot.Show(count.has_value());
  for (const Ref<SceneObject>& object : objectsToHideOnTrade) object.Show(!count);
}

void FriendBlockItem::ShowRelation() {
  // The copy in fan doesn't change by itself, so it must catch up before the buttons read it.
  fan.RefreshRelation();
  toggleFollowButton.Show(!fan.IsLocalUser());
  whenFollowing.Show(fan.Following);
  whenNotFollowing.Show(!fan.Following);
}

void FriendBlockItem::OnRelationChanged(const RelationChangedEvent& event) {
  // Every row hears of every change, and the others ignore it.
  if (event.ProfileId == fan.Id) ShowRelation();
}
}  // namespace Corvid
