// CollectibleSlot: the place of one chosen card. CollectibleSlotPanelView: one layout of such places.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class ParallelModel;
class ParallelView;

class CollectibleSlot final : public Component {
 public:
  Engine::Event<> OnSlot;  // tapped while it is empty

  Ref<SceneObject> GetAttachPoint() const { return collectibleAttach; }
  void SetIsLocked(bool value);
  void SetIsFilled(bool value);
  void SetIsHidden(bool value);
  void SetParallel(std::shared_ptr<const ParallelModel> parallel);

  void OnCreated() override;

 private:
  void RefreshState();
  void OnClicked() { OnSlot.Raise(); }

  Ref<Button> slotButton;
  Ref<SceneObject> lockedRoot, collectibleAttach;
  Ref<ParallelView> parallelView;

  bool isLocked = false, isFilled = false, isHidden = false, hasParallel = false;
};

class CollectibleSlotPanelView final : public Component {
 public:
  const std::vector<Ref<CollectibleSlot>>& GetSlots() const { return slots; }
  // True when only the filled slots are seen, and the one to fill next.
  bool IsHiddenSlotMode() const { return isHiddenSlotMode; }
  // The layout always shows from its beginning.
  void Show(bool on) override;

 private:
  std::vector<Ref<CollectibleSlot>> slots;
  Ref<ScrollArea> scrollView;
  bool isHiddenSlotMode = false;
};
}  // namespace Corvid
