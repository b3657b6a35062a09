// RemovableCollectibleView, RemovableCollectibleGridView: a card in a list from which it can be removed, as a
// row and as a tile. While the list isn't being edited there is nothing to remove it by.
#pragma once
#include "app/collectibles/removable/IRemovableCollectiblesView.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CollectibleSlotView;
class ICollectibleSlotView;
class SetCollectibleView;

class RemovableCollectibleViewBase : public Component, public IRemovableCollectibleView {
 public:
  using Component::Show;
  void Show(const Model& model, const CollectibleCreationData& data) override;
  void ShowLoading() override;
  void SetEditing(bool editing, const CollectibleCreationData& data) override;
  void SetEditing(bool editing) { SetEditing(editing, CollectibleCreationData(creationData)); }
  void Hide() override;

  void OnCreated() final;

 protected:
  virtual void OnSetUp() {}
  void OnCollectibleClicked();
  void OnRemoveSelected();

  Ref<CollectibleSlotView> collectibleSlotView;

 private:
  Ref<Button> removeButton;

  Model collectibleModel;  // null while the card is loading
  CollectibleCreationData creationData;
  bool isEditing = false;
};

class RemovableCollectibleView final : public RemovableCollectibleViewBase {
 public:
  void Show(const Model& model, const CollectibleCreationData& data) override;
  void ShowLoading() override;
  void Hide() override;

 private:
  void OnSetUp() override;

  Ref<SetCollectibleView> setCollectibleView;
};

// Here the overlay on the card may remove the card too.
class RemovableCollectibleGridView final : public RemovableCollectibleViewBase {
 private:
  void OnSetUp() override;
};
}  // namespace Corvid
