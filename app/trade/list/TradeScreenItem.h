// TradeScreenItem: a trade in the list: with whom, who proposed it, and how it stands. It opens to the cards
// of both sides, which are fetched and drawn only then.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CardCounts;
class CollectiblePanel;
class EnhanceablePanel;
class ProfileHeaderView;
class RedeemableItemPanel;
class TimerView;
class TradeModel;

class TradeScreenItem final : public Component {
 public:
  using Trade = std::shared_ptr<TradeModel>;

  void Initialize(const Trade& shownTrade);
  Handler<void(const Trade&)> onViewTrade;

  void OnCreated() override;

 private:
  void ShowState();
  void ShowSides();
  void ShowSide(const CardCounts& cards, const char* titleTerm, const Ref<CollectiblePanel>& cardPanel,
                const Ref<RedeemableItemPanel>& bulkPanel, const Ref<Text>& title) const;
  void OnView() { onViewTrade(trade); }

  Ref<Button> viewButton;
  Ref<EnhanceablePanel> enhanceablePanel;
  Ref<ProfileHeaderView> profileView;
  Ref<SceneObject> incomingIcon, outgoingIcon, newTradeCommentIcon;
  Ref<SceneObject> activeTradeBackground, completedTradeBackground;  // may be unset
  Ref<TimerView> expirationTimerView;
  Ref<Text> acceptedTradeStatus, inactiveTradeStatus;
  Ref<SceneObject> openTradeTypeMark, bulkTradeTypeMark;
  Ref<CollectiblePanel> localCollectiblePanel, otherCollectiblePanel;
  Ref<RedeemableItemPanel> localRedeemableItemPanel, otherRedeemableItemPanel;  // may be unset
  Ref<Text> localTitleText, otherTitleText;

  Trade trade;
};
}  // namespace Corvid
