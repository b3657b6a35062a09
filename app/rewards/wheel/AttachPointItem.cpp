/*
 * Fills one prize place with a card, an icon or an avatar, or marks it as won. Both ways of
 * setting an image, and Hide, first make sure that the component is created, then clear what stood
 * there, and only then show the new state, so a place can be used for one prize after another.
 * Taps on a card go out through the event, taps on an avatar to the handler that came with it.
 */
#include "app/rewards/wheel/AttachPointItem.h"

#include "app/collectibles/cards/CollectibleFactory.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/net/pictures/TextureFetchAsync.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Picture.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(AttachPointItem, FIELD(prizeImages), FIELD(image), FIELD(imageRoot), FIELD(cardAttach),
          FIELD(textureFetch), FIELD(avatarButton), FIELD(claimedPrizeVisual), FIELD(unclaimedPrizeVisual))

void AttachPointItem::OnCreated() {
  Listen(avatarButton->Clicked, &AttachPointItem::OnAvatarButton);
}

void AttachPointItem::Clear() {
  const Ref<CollectibleController> shown = std::exchange(collectibleController, nullptr);
  // Clear also runs on destruction, when the factory may already be gone.
  if (const Ref<CollectibleFactory> cards = CollectibleFactory::Instance()) cards->Destroy(shown);
  model = nullptr;
  avatarClicked = {};
}

void AttachPointItem::SetClaimedPrizeVisual(bool claimed) {
  claimedPrizeVisual.Show(claimed);
  unclaimedPrizeVisual.Show(!claimed);
}

void AttachPointItem::SetImage(PrizeType type, const std::shared_ptr<CollectibleModel>& card,
                               TemplateSize size) {
  EnsureCreated();
  Clear();
  SetClaimedPrizeVisual(false);
  avatarButton.Show(false);
  imageRoot.Show(!card);
  // A given card wins over the kind, which isn't looked at then. Without a card even
  // PrizeType::Cards takes an icon, so prizeImages needs an entry for each kind that is passed, or
  // at() throws.
  if (card) return SetupCollectible(card, size);
  const RewardIcon& icon = prizeImages.at(size_t(type));
  image->SetSprite(icon.Sprite);
  image->SetColor(icon.Color);
}

void AttachPointItem::SetImage(std::string avatarAddress, Handler<void()> onAvatarClicked) {
  EnsureCreated();
  Clear();
  SetClaimedPrizeVisual(false);
  imageRoot.Show(false);
  avatarButton.Show();
  avatarClicked = std::move(onAvatarClicked);
  textureFetch->Init(std::move(avatarAddress));
  Forget(textureFetch->Fetch());
}

void AttachPointItem::SetupCollectible(const std::shared_ptr<CollectibleModel>& card, TemplateSize size) {
  model = card;
  collectibleController = CollectibleFactory::Instance()->Create(
      card, {.Size = size, .LayerTypes = {CollectibleLayerType::Type}}, cardAttach);
  if (collectibleController) collectibleController->OnTap.Add(this, &AttachPointItem::OnCardTapped);
}

void AttachPointItem::OnCardTapped() {
  OnCollectibleTap.Raise(model);
}

void AttachPointItem::Hide() {
  EnsureCreated();
  Clear();  // the prize is hidden, and the mark that it was won takes its place
  SetClaimedPrizeVisual(true);
}
}  // namespace Corvid
