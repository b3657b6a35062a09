// PartnerListingController: the collectors who own the card that a draft asks for, those who are online
// first. The one who is chosen becomes its partner.
#pragma once
#include "app/trade/TradePartnerData.h"
#include "app/ui/lists/PagedListScreen.h"

namespace Corvid {
class CanvasSpamBlocker;
class ProfileHeaderView;
class ProfileModel;
class TradeModel;

struct TradePartner {
  std::shared_ptr<ProfileModel> Profile;
  OrderedMap<std::string, int> collectibles;  // how many copies the partner has of the card, by its id

  int GetCollectiblesCount() const;
};

// A row of the listing: who the partner is, how many copies they have, and whether the user follows them.
class TradePartnerItem final : public Component {
 public:
  void Init(const TradePartner& partner, Handler<void()> onChosen);
  void Unsubscribe();

  void OnCreated() override;

 private:
  void OnClicked() { callback(); }

  Ref<ProfileHeaderView> profile;
  Ref<Button> button;
  Ref<SceneObject> tradeCountView, friendIcon;
  Ref<Text> tradeCollectibleAmountText;
  std::string collectibleAmountFormat = "x{0}";

  Handler<void()> callback;
};

class PartnerListingController final : public PagedListScreen<TradePartner> {
 public:
  Engine::Event<> OnPartnerSelected;  // the user has chosen a partner, who stands in the draft now

  void Initialize(std::shared_ptr<TradeModel> draft);
  void Hide() { Component::Show(false); }
  bool IsFollowingFilterActive() const;

  void OnCreated() override;
  void OnEnabled() override;

 private:
  PageTask FetchPage(PagedRequest page) override;
  void Fill(const Ref<ScrollCell>& cell, const TradePartner& partner, int index) override;
  void EmptyCell(const Ref<ScrollCell>& cell, int index) override;
  void OnFollowingToggled() { list->Reload(); }
  void OnCountChanged(int count);
  void Choose(const TradePartner& partner);

  Ref<Toggle> followingToggle;
  Ref<CanvasSpamBlocker> spamBlocker;

  std::shared_ptr<TradeModel> activeTradeModel;
};
}  // namespace Corvid
