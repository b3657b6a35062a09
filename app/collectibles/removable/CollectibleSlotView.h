// CollectibleSlotView: the place of one card, which it makes by itself, from a model or by an id. Until the
// card is there, and when there is none, its ImageView stands in. Its content is "collectibles/Slot".
//
//   slot->Show(cardId, CollectibleManager::DefaultCacheTag, CollectibleCreationData::DefaultTypeLayer());
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/cards/CollectibleCreationData.h"
#include "app/net/Owed.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CollectibleController;
class CollectibleModel;
class ImageView;

class ICollectibleSlotView {
 public:
  using Model = std::shared_ptr<CollectibleModel>;
  using CacheTag = std::optional<std::string>;

  Engine::Event<const Ref<ICollectibleSlotView>&, const Model&> CollectibleClicked, RemoveClicked;

  // Without an id or a model the slot shows as empty.
  virtual void Show(const std::string& id, const CacheTag& cacheTag, const CollectibleCreationData& data) = 0;
  virtual void Show(const Model& model, const CollectibleCreationData& data) = 0;
  virtual void ShowLoading() = 0;
  virtual void Hide() = 0;

 protected:
  ~ICollectibleSlotView() = default;
};

class CollectibleSlotView final : public Component, public ICollectibleSlotView {
 public:
  using Component::Show;
  void Show(const std::string& id, const CacheTag& cacheTag, const CollectibleCreationData& data) override;
  void Show(const Model& model, const CollectibleCreationData& data) override;
  void ShowLoading() override;
  void Hide() override;

  void OnCreated() override;
  void OnDisabled() override { collectibleControllerCached = false; }
  void OnDestroyed() override { DropCard(); }

 private:
  Task<bool> LoadAsync(std::string id, CacheTag cacheTag, Latest::Run run);
  void ShowCard(const Model& model);
  void DropCard();
  void StopLoading();
  void OnTap(Ref<CollectibleController> card);
  void OnRemove(Ref<CollectibleController> card);

  Ref<Rectangle> collectibleContainer;  // unset: the slot's own
  Ref<ImageView> imageView;

  std::string loadingAssignedCollectibleId;
  Ref<CollectibleController> collectibleController;
  CollectibleCreationData collectibleCreationData;
  // Whether the card may stay as it is; not after the slot was hidden.
  bool collectibleControllerCached = false;
  Owed loading;
};
}  // namespace Corvid
