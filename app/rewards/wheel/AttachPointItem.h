// AttachPointItem: the place of one prize: a card, an avatar or the icon of its kind, or that it was won.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/cards/CollectibleCreationData.h"
#include "app/rewards/panel/RedeemableItemView.h"
#include "app/rewards/wheel/PrizeModel.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CollectibleController;
class CollectibleModel;
class TextureFetchAsync;

class AttachPointItem final : public Component {
 public:
  Engine::Event<std::shared_ptr<CollectibleModel>> OnCollectibleTap;

  // A card needs its model; the other kinds show their icon.
  void SetImage(PrizeType type, const std::shared_ptr<CollectibleModel>& card = {},
                TemplateSize size = TemplateSize::Small);
  // Shows an avatar, which tells of a tap.
  void SetImage(std::string avatarAddress, Handler<void()> onAvatarClicked);
  // Shows the prize as won.
  void Hide();

 private:
  void OnCreated() override;
  void OnDestroyed() override { Clear(); }
  void Clear();
  void SetClaimedPrizeVisual(bool claimed);
  void SetupCollectible(const std::shared_ptr<CollectibleModel>& card, TemplateSize size);
  void OnAvatarButton() { std::invoke(Handler(avatarClicked)); }
  void OnCardTapped();

  std::vector<RewardIcon> prizeImages;  // by kind
  Ref<Picture> image;
  Ref<SceneObject> imageRoot, cardAttach;
  Ref<TextureFetchAsync> textureFetch;
  Ref<Button> avatarButton;
  Ref<SceneObject> claimedPrizeVisual, unclaimedPrizeVisual;  // one of them shows

  std::shared_ptr<CollectibleModel> model;
  Ref<CollectibleController> collectibleController;
  Handler<void()> avatarClicked;
};
}  // namespace Corvid
