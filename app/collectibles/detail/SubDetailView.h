// SubDetailView: one of the two ways in which a card's own screen shows the cards of its carousel: in space,
// or beside their facts. Each has its cards made by the screen's helper, and hears when they come and go.
#pragma once
#include <unordered_map>

#include "app/Corvid.h"
#include "app/collectibles/collection/CollectionHelper.h"
#include "engine/scene/Component.h"

namespace Corvid {
class SubDetailView : public Component, public ICollectionHelperInvoker {
 public:
  // `place` is a cell of the carousel, or a point of the rig.
  void CreateCollectible(CollectionHelper& helper, const Ref<SceneObject>& place, int index,
                         int maxVisibleItemCount);
  void DestroyCollectible(CollectionHelper& helper, const Ref<SceneObject>& place);
  // Asks again for the cards whose page has failed.
  void FillGaps(CollectionHelper& helper, int maxVisibleItemCount);

 protected:
  virtual CollectibleCreationData GetCreationData() const = 0;
  // The object below which the card of a place stands.
  virtual Ref<SceneObject> GetHolder(const Ref<SceneObject>& place) const { return place; }
  virtual void OnCardCame(const Ref<SceneObject>& place, const Ref<CollectibleController>& card) = 0;
  virtual void OnCardGoes(const Ref<SceneObject>& place, const Ref<CollectibleController>& card) = 0;

  struct Slot {
    int Index = 0;
    Ref<CollectibleController> Card;  // absent until its page has come
  };
  const std::unordered_map<Ref<SceneObject>, Slot>& GetSlots() const { return slots; }
  Ref<CollectibleController> FindCard(const Ref<SceneObject>& place) const;

 private:
  void PassCreatedCollectible(const Ref<CollectibleController>& card, int index) final;
  void PassDestroyedCollectible(const Ref<CollectibleController>& card, int index) final;

  std::unordered_map<Ref<SceneObject>, Slot> slots;  // by place
};
}  // namespace Corvid
