// CollectibleDetailActions: the buttons of a card's own screen that take the card elsewhere: into a trade, to
// the store, to the timeline or to another app.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CollectibleDetailView;
class CollectibleModel;
class ShareToSocialBlock;
struct CollectibleDetailModel;

class CollectibleDetailActions final : public Component {
 public:
  void Init(std::shared_ptr<const CollectibleDetailModel> screenModel) { model = std::move(screenModel); }
  // Sets the buttons for the card that is active now.
  void UpdateView();
  void HideSharePanel();

  void OnCreated() override;

 private:
  using Card = std::shared_ptr<CollectibleModel>;

  Task<> OnTrade();
  Task<> AskOwnerFor(Card card);
  void OnFindInStore();
  void OnSocialShare();
  void ShareCollectibleOutside(const Card& card);

  Ref<CollectibleDetailView> view;
  Ref<ShareToSocialBlock> shareToSocialBlock;

  std::shared_ptr<const CollectibleDetailModel> model;
};
}  // namespace Corvid
