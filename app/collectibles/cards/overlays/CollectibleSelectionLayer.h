// CollectibleSelectionLayer: the controls with which copies of a card are chosen.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/cards/CollectibleCreationData.h"
#include "app/collectibles/cards/overlays/CollectibleLayer.h"

namespace Corvid {
class CollectibleSelectionLayer final : public CollectibleLayer {
 public:
  using SelectionMode = CollectibleSelectionMode;

  // Raised only when the user changes the count: by how many copies, and to how many.
  Engine::Event<int, int> OnSelectionChanged;

  void Init(const Ref<OrderedAttachPanel>& panel, int max, SelectionMode mode);
  int GetMaxCount() const { return state.maxCount; }

  void Add() { ChangeCount(1 - state.currentCount); }
  void Remove() { ChangeCount(state.selectionMode == SelectionMode::Single ? -1 : -state.currentCount); }
  void OnIncrement();
  void OnDecrement();

  // The selection to which the card belongs calls these. They raise no event.
  void ForceUpdate(int count, bool lockIncrement);
  void ForceLockIncrement(bool locked) { ForceUpdate(state.currentCount, locked); }
  void ForceSetBlocked(bool blocked);
  void ForceReset() { ForceUpdate(0, false); }

  void Cleanup() override;
  void OnCreated() override;

 private:
  bool CanIncrement() const { return !state.lockIncrement && state.currentCount < state.maxCount; }
  void ChangeCount(int amount);
  void UpdateAll();

  Ref<SceneObject> selectionIndicator, selectionControls, blockedRoot;
  Ref<Button> addButton, removeButton, incrementButton, decrementButton;
  Ref<Text> countText;

  struct {
    int currentCount = 0, maxCount = 0;
    SelectionMode selectionMode = SelectionMode::Default;
    bool isBlocked = false, lockIncrement = false;
  } state;
};
}  // namespace Corvid
