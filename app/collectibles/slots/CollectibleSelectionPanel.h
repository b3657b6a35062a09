// CollectibleSelectionPanel: slots that the user fills from a collection, with edit, accept and cancel, and
// the count against the maximum. It only tells of accept and cancel: its owner ends the choosing, by
// ChangeSelectionMode, or by Init with the cards of before.
//
// Its content is the template "selection/Panel"; app/samples/SelectionSample shows an owner.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/collection/CollectionInitializationData.h"
#include "app/collectibles/models/CardCounts.h"
#include "app/collectibles/slots/CollectibleSlotPanel.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CollectionController;
class Enhanceable;

class CollectibleSelectionPanel final : public Component {
 public:
  Engine::Event<const CardCounts&> OnCollectiblesUpdated, OnAcceptSelection;
  Engine::Event<> OnCancelSelection;
  Engine::Event<bool> OnSelectionModeChanged;
  Engine::Event<std::string> OnSlotViewChanged;

  // Each time a card occurs among the selected ones is one copy.
  // With `reuseExistingData` the collection keeps the pages that have been loaded.
  void Init(CollectionInitializationData collectionData, int maxCount, CollectibleModels selectedCollectibles,
            bool inSelectionMode = false, bool reuseExistingData = false);
  void ChangeSelectionMode(bool inSelectionMode);
  void SetIsEditable(bool isEditable);
  void ToggleButtonsRootVisibility(bool shouldShow);
  void ToggleAcceptButtonVisibility(bool shouldShow);
  // Gives back the cards of the collection. The chosen ones stay.
  void ClearCollectibles();

  // Both are passed on to the slot panel: see CollectibleSlotPanel.
  void Configure(const std::string& defaultViewMode, CollectibleSlotPanel::SortMode sortMode,
                 std::vector<std::string> toggleModes = {});
  void SetSlotMode(const std::string& key);
  void RefreshSlotPanel();
  void SyncSlotPanel(CollectibleModels selectedModels);

  void OnCreated() override;

 private:
  const std::shared_ptr<CollectibleSelectionController>& GetSelection() const {
    return collectibleDataController->selectionController;
  }
  void SetSelectionMode(bool inSelectionMode, bool reuseExistingData);
  void ShowCollection(bool reuseExistingData);
  void OpenCollection(bool reuseExistingData);
  void HideCollection();
  void SyncCount();
  void RefreshSelection();
  void OnEmptySlot(int index);
  void OnEdit();
  void OnAccept();
  void OnCancel() { OnCancelSelection.Raise(); }
  void OpenCardDetail(int index);

  Ref<Text> countText;
  Ref<CollectibleSlotPanel> slotPanel;
  Ref<CollectionController> collectionPanel;
  Ref<Enhanceable> enhanceableController;  // unset: the collection is always there
  Ref<Button> editButton, acceptSelectionButton, cancelSelectionButton;
  Ref<SceneObject> buttonsRoot;

  std::optional<CollectionInitializationData> collectionInitData;  // none before Init
  std::shared_ptr<CollectibleDataController> collectibleDataController =
      std::make_shared<CollectibleDataController>();
  int maxSelectionCount = 0;
  bool isSelectionMode = false, hadCardsOnSelectionStarted = false;
};
}  // namespace Corvid
