// CollectiblesSelectionController: a collection to choose cards from, under a bar that says how many are
// chosen. Features reach it through a popup over their page (CollectiblesSelectionPopupController) or as a
// screen (CollectiblesSelectionSceneData). Its content is "picker/Picker".
#pragma once
#include "app/collectibles/collection/UserCollectionControllerBase.h"
#include "app/collectibles/picker/ICollectiblesSelectionController.h"
#include "app/ui/lists/IItemsSelectionController.h"
#include "engine/base/Latest.h"

namespace Corvid {
class CollectibleController;
class CollectiblesSelectionPreviewController;
class CollectiblesSelectionView;
class PopupPanel;
enum class CollectiblesSelectionMode;

class CollectiblesSelectionController final : public UserCollectionControllerBase,
                                              public ICollectiblesSelectionController,
                                              public IItemsSelectionController<CollectibleModel> {
 public:
  // A selection that is still under way ends as cancelled.
  Task<CollectiblesSelection> SelectCollectiblesAsync(CollectiblesSelectionData request) override;
  void CancelSelection() override;
  // An empty selection counts as cancelled.
  void AcceptSelection();
  bool IsSelecting() const { return answer.IsOpen(); }

  // These count while a selection is under way.
  // They are for whoever spreads one selection over several lists.
  int GetSelectedCount() const override;
  void SetSelectedItems(const ItemCounts& items) override;
  void SetBlockedItems(const OrderedMap<std::string, int>& countsById) override;  // on cards still to come
  void RemoveItem(const std::string& id) override;                                // one copy
  void SetMaxCount(std::optional<int> count) override;

  void OnCreated() override;

 private:
  using Card = std::shared_ptr<CollectibleModel>;

  std::vector<CollectionMode> GenerateCollectionModes() override;
  CollectionInitializationData GenerateCollectionInitializationData(const std::string& screenType) override;
  void OnCollectionModeChanged(int index) override;
  void ShowCollection();
  void OnCardCreated(const Ref<CollectibleController>& card);
  // True when none of the card's copies is left to choose.
  bool IsBlocked(const CollectibleModel& card) const;
  void OnSearch(const std::string& text);
  void OnCategoryChanged(int index, const std::string& key);

  const std::shared_ptr<CollectibleSelectionController>& GetSelection() const {
    return collectibleDataController->selectionController;
  }
  CardCounts GetSelectedModels() const;
  bool HasChanges() const;
  bool IsEnough() const;
  void OnCountChanged(const Card& card, int change);
  void ShowSelection();
  void TellSelection();
  bool IsInitialized() const;

  void OnAutoSelect();
  Task<> AutoSelect();
  void Close();
  void Reset();

  void OnMode(CollectiblesSelectionMode mode);
  void OnPreviewTapped(const Card& card, int index);
  void OnPreviewRemoved(const Card& card, int index);
  void OnPreviewRefresh();

  Ref<CollectiblesSelectionView> selectionView;                   // unset: the host has buttons of its own
  Ref<CollectiblesSelectionPreviewController> previewController;  // may be unset

  std::optional<CollectiblesSelectionData> data;  // none while nobody selects cards
  std::shared_ptr<CollectibleDataController> collectibleDataController =
      std::make_shared<CollectibleDataController>();
  Completion<CollectiblesSelection> answer{nullptr};
  std::optional<std::stop_callback<Handler<void()>>> cancellation;
  Subscriptions selectionChanges;
  Latest autoSelecting;
  Ref<PopupPanel> question;  // asks the user whether to cancel
};
}  // namespace Corvid
