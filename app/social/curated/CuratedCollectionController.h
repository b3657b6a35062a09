// CuratedCollectionController: the screen of one curated collection: its head above its cards. Everybody may
// sort and search them, like the collection and copy it; its owner edits it here, on a copy that is sent as a
// whole.
#pragma once
#include "app/collectibles/removable/IRemovableCollectiblesController.h"
#include "app/net/GeneralResponseCode.h"
#include "app/social/curated/CollectionScreenBase.h"
#include "app/social/curated/CuratedCollectionsInitializationData.h"
#include "app/ui/navigation/IInitializer.h"

namespace Corvid {
class CardCounts;
class CuratedCollectionDetailsView;
class EditableCollectionDetailedInfo;
class FilteredPagedRemovableCollectiblesController;
struct CollectiblesSelectionSceneData;

class CuratedCollectionController final : public CollectionScreenBase,
                                          public ITypedInitializer<CuratedCollectionInitializationData>,
                                          public IEditableInitializer {
 public:
  using InitMode = LayoutDefinitions::CuratedCollectionScreenInitMode;
  static constexpr int DefaultCollectionsSortKey = 0, CollectiblesSortFilterDataVersion = 1;

  void Initialize(const CuratedCollectionInitializationData& data) override;
  // Asks the user about changes that aren't saved.
  Task<bool> TryHaltAsync() override;
  void RefreshAndScrollToTop();

 private:
  using Card = std::shared_ptr<CollectibleModel>;
  using Cards = std::vector<Card>;
  using Sorts = std::vector<JsonMap>;

  // ---- Showing, in CuratedCollectionController.cpp

  void OnScreenCreated() override;
  void OnCanvasVisible() override;
  void ShowDataLoading() override;
  Task<bool> UpdateDataAsync(std::stop_token cancellationToken) override;
  void UpdateView();
  Task<bool> ShowCollectiblesAsync(std::stop_token cancellationToken, bool refreshData = true);
  CollectibleCreationData GetCollectibleCreationData() const;
  bool IsOwner() const;  // goes by what the server says of the collection

  void OnSwitchViewModeSelected(ViewMode mode);
  void OnCollectibleClicked(const Card& card, int index, const std::string& search, const Sorts& sorts,
                            const JsonMap& filter);
  void OnFeaturedCollectibleClicked(const std::shared_ptr<ICollectionDetailedInfo>& collection,
                                    const Card& card);
  void OnLikeClicked(const std::shared_ptr<ICollectionDetailedInfo>& collection, bool isLiked);
  void OnLikeCounterClicked(const std::shared_ptr<ICollectionDetailedInfo>& collection);
  void ShowLike(const std::string& shownId, bool isLiked) override;
  LikeEvents GetLikeEvents() const override;
  std::string GetViewModeName() const { return std::string(EnumName(viewMode)); }

  Task<> DuplicateCollection();
  void OnDuplicateFailed(const ServiceResult<Collection, CreateCollectionResultCode>& result);
  Task<> DeleteCollection();

  // ---- Editing, in CuratedCollectionEditing.cpp

  void SetEditing(bool editing);
  void OnEditSelected();
  void OnChangeFeaturedCollectibleSelected(const std::shared_ptr<ICollectionDetailedInfo>& collection);
  void OnFeaturedChosen(const CardCounts& chosen, GeneralResponseCode code, const std::string& message);
  void OnAddCollectibleSelected();
  void OnCollectiblesChosen(const CardCounts& chosen, GeneralResponseCode code, const std::string& message);
  void OpenPicker(CollectiblesSelectionSceneData request, const char* event) const;
  void InsertIntoList(const Cards& added);
  Task<> OnRemoveCollectibleSelected(Card card, int index);
  Task<> OnRenameSelected();
  void OnCompleteEditingSelected(bool apply);
  Task<> ApplyChanges();
  Task<> RenameAndApply(const char* warningTerm);
  Task<> DiscardChanges();
  void TellOfLimit(std::string message);
  // How many more cards the collection may hold. None when there is no limit.
  std::optional<int> CountFreePlaces() const;

  // ---- Sort and filter of the cards, in CuratedCollectionSorting.cpp

  void InitCollectiblesControllerSortFilterData();
  void ApplySortFilterData(const std::shared_ptr<SortFilterData>& data);
  void OnSortFilterChangeSelected(const SortFilterData& chosen);
  void OnSearchChanged(const std::string& text);

  Ref<CuratedCollectionDetailsView> collectionDetailsView;
  Ref<FilteredPagedRemovableCollectiblesController> collectiblesController;
  Ref<SceneObject> panel, failure;  // the failure stands in for the panel when the collection can't be loaded
  int pageCount = 25;               // with more cards, a card's own screen fetches its neighbours by itself

  // The collection as it is shown, with all changes.
  std::shared_ptr<EditableCollectionDetailedInfo> editableData;
  InitMode initMode = InitMode::VIEW;
  ViewMode viewMode = ViewMode::LIST;
  std::string profileId, collectionId;
  bool isEditing = false, hasCards = false;  // the cards of this collection have been shown
  bool initialUpdateOnCanvasBecomeVisible = true;
};
}  // namespace Corvid
