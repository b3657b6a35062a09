// TradeStrategy: a way to an offer that has no partner yet. It ends on the trade's own screen. There are two:
// OpenTradeStrategy begins with the partner, BlindTradeStrategy with the card that is wanted.
#pragma once
#include "app/profile/ProfileFollowInitializationData.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CardCounts;
class ProfileFollowController;
class TradeModel;
class TradeSideTableController;

// Opens the trade's screen with the offer as it is by then. Once it is sent, the user is led to the trades.
void OpenDraft(std::shared_ptr<TradeModel> draft);

class TradeStrategy : public Component {
 public:
  using Trade = std::shared_ptr<TradeModel>;

  virtual void Execute(Trade trade) = 0;
  virtual void Cleanup();

  void OnCreated() override;

 protected:
  // The partner is chosen: the trade's screen takes over.
  void OnPartner(const std::shared_ptr<ProfileModel>& partner);
  ProfileFollowInitializationData AskForPartner(ListType type, std::string cardId = {});

  Ref<ProfileFollowController> profileFollowController;
  Ref<Canvas> canvas;  // the canvas above this component
  Trade activeTradeModel;

 private:
  void OnCanvasSwitched();
};

class OpenTradeStrategy final : public TradeStrategy {
 public:
  void Execute(Trade trade) override;
};

class BlindTradeStrategy final : public TradeStrategy {
 public:
  void Execute(Trade trade) override;
  void Cleanup() override;

  void OnCreated() override;

 private:
  enum class SelectionState { CollectibleYouWant, CollectibleToTrade, Trade };

  void Enter(SelectionState state);
  void ShowPartners();
  void OnAccept(const CardCounts& cards);
  void OnBack();

  Ref<TradeSideTableController> tradeTable1, tradeTable2;  // the card that is wanted, and those to give

  SelectionState selectionState = SelectionState::CollectibleYouWant;
  std::optional<SelectionState> initialState;
};
}  // namespace Corvid
