// CollectibleFactory: the one door to a card on screen. A flat card fills its parent.
//
//   card = CollectibleFactory::Instance()->Create(model, {.ShowNotOwned = true}, place);
//   CollectibleFactory::Instance()->Destroy(card);  // before its place is destroyed
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/cards/CollectibleController.h"
#include "app/ui/pools/PooledFactory.h"

namespace Corvid {
class CollectibleFactory final : public SceneSingleton<CollectibleFactory> {
 public:
  static constexpr const char *DEFAULT_UI_TEMPLATE = "0", *DEFAULT_MESH_TEMPLATE = "0";

  // Null, with the reason in the log, when the card can't be built.
  // A card that takes part in a selection carries the overlay Selection.
  Ref<CollectibleController> Create(const std::shared_ptr<CollectibleModel>& model,
                                    const CollectibleCreationData& data,
                                    const std::shared_ptr<CollectibleSelectionController>& selection,
                                    const Ref<SceneObject>& parent);
  Ref<CollectibleController> Create(const std::shared_ptr<CollectibleModel>& model,
                                    const CollectibleCreationData& data, const Ref<SceneObject>& parent) {
    return Create(model, data, nullptr, parent);
  }
  // Keeps the card's objects for the next card. Its listeners are dropped.
  void Destroy(const Ref<CollectibleController>& controller);
  using Component::Destroy;

  void OnCreated() override;

 private:
  bool CanCreate(const std::shared_ptr<CollectibleModel>& model, const CollectibleCreationData& data) const;

  Ref<CollectibleController> UICollectibleRoot, MeshCollectibleRoot;
  Ref<SceneObject> objectPoolRoot;
  PooledFactory<CollectibleController> objectPool;
};
}  // namespace Corvid
