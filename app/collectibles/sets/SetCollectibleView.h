// SetCollectibleView: the place of one card in a variant's grid: waiting, filled, or kept for a card to come.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CollectibleModel;
class ParallelView;

class SetCollectibleView final : public Component {
 public:
  // Shows what is said about the card. The card itself is put on the attach point.
  void Init(const CollectibleModel& collectible, Handler<void()> callback);
  void InitAsLoading();
  void InitAsEmpty();

  const Ref<SceneObject>& GetCollectibleAttach() const { return collectibleAttach; }

  void OnCreated() override;

 private:
  void Reset();
  void SetState(std::string_view availability);
  void Select() { onSelect(); }

  Ref<Text> title;
  Ref<SceneObject> collectibleAttach, ownedRoot, forSaleTag, soldOutTag;
  std::vector<Ref<SceneObject>> unreleasedObjects;
  Ref<SceneObject> comingSoonBackground, loadingIndicator;
  Ref<ParallelView> parallelView;
  Ref<Button> button;
  Handler<void()> onSelect;
};
}  // namespace Corvid
