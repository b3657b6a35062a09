// CollectionController: a binder to browse, for whichever screen or picker owns it. It asks which categories
// the present search, sort and filters leave, and gives each page of the view its share of the query.
//
//   collection->Initialize({.type = ScreenTypes::MY_WISHLIST, .retainCategoryFilterKey = true});
//
// Its content is the template "collection/Browser".
#pragma once
#include <map>

#include "app/Corvid.h"
#include "app/collectibles/collection/CollectionInitializationData.h"
#include "app/collectibles/collection/CollectionQuery.h"
#include "app/ui/lists/views/LoadingCover.h"
#include "engine/base/Latest.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CollectionListController;
class CollectionView;
class LoadingScreenController;
struct HoldingsChanged;
struct RedemptionAcquiredEvent;

class CollectionController final : public Component {
 public:
  Engine::Event<const Ref<CollectibleController>&> OnCollectibleCreated, OnCollectibleDestroyed;
  Engine::Event<int, std::string> CurrentCategoryChanged;  // the category's index and key; -1 without cards
  Engine::Event<std::string> SearchEvent;

  void Initialize(CollectionInitializationData data, bool reuseExistingDataIfAvailable = false,
                  bool keepScrollPosition = false);
  // Ends the search, so that all cards come back. For whoever hides the search field.
  void EndSearch();
  // The next Initialize begins from scratch.
  void Reset() { initialized = false; }
  // Leaves neither pages nor a search.
  void Clear();
  // Gives the cards back while nobody sees them. RefreshWithExistingData brings them again.
  void ClearCollectibles();

  // Asks the server for everything again.
  Task<> RefreshCollection(bool preserveCategoryIndex);
  void Retry() { Forget(RefreshCollection(true)); }
  // Asks for the cards in sight again.
  void RefreshCategory();
  // Makes the cards anew, without asking the server.
  void RefreshWithExistingData(bool keepScrollPosition);
  // Shows the same cards with another look. False while no card has been loaded.
  bool UpdateCollectibleData(const CollectibleCreationData& creationData);

  void ApplySortFilter(SortFilterData choice, bool keepScrollPosition);
  // Leaves only the permanent filters. This shows in the cards that are asked for from now on.
  void ResetFilters();
  bool HasSort(std::string_view key) const { return query && query->HasSort(key); }
  bool HasFilter(const std::string& key) const { return query && query->HasFilter(key); }

  // The key of the page in sight. None without cards.
  std::optional<std::string> GetCurrentCategoryFilterKey() const;
  CollectibleModels GetAllModels() const;
  void ScrollToTop();

  void ShowLoadingScreen();
  void HideLoadingScreen();

  void OnCreated() override;
  void OnEnabled() override;
  void OnLateFrame() override;

 private:
  using List = Ref<CollectionListController>;

  void StopFetching();
  void ShowCategories(std::vector<std::string> keys);
  PreviewScrollbar::NodeData DescribeCategory(const std::string& key) const;
  std::string GetCategoryPreferenceKey() const;
  void NotifyCategoryChanged();
  void ShowSortFilterChoice();

  void OnCategoryCreated(const List& list, int index);
  void OnCategoryRemoved(const List& list, int index);
  void OnCategorySelected(const List& list, int index);
  void OnCategoryDeselected(const List& list, int index);
  void OnPositionUpdated(double position);
  void OnCardCreated(const Ref<CollectibleController>& card) { OnCollectibleCreated.Raise(card); }
  void OnCardDestroyed(const Ref<CollectibleController>& card) { OnCollectibleDestroyed.Raise(card); }

  void RefreshButtons();
  void FlipAllCollectibles();
  void InvokeToggleFlags();
  void ShowFlags(bool on);
  void OnSortFilter();
  void OnAcceptSortFilter(const SortFilterData& choice, bool unchanged);
  void SearchEditEndHandler(std::string text);
  void OnRedemptionAcquired(const RedemptionAcquiredEvent& event);
  void OnHoldingsChanged(const HoldingsChanged&) { collectiblesAcquiredSinceRefresh = true; }

  Ref<CollectionView> collectionView;
  Ref<LoadingScreenController> loadingScreen;  // unset: a cover over the collection's parent

  CollectionInitializationData setUp;
  std::optional<CollectionQuery> query;
  std::vector<std::string> indicesList;  // the key of each page
  int currentCategoryIndex = 0;
  // The page to open once the keys have come. If a search or filter leaves no card on it, it is opened when
  // they are back, unless the user turns to another one.
  std::optional<std::string> pendingCategoryKey;
  std::map<std::string, double> categoryCollectionScrollPositions;  // by the page's key, as indices may shift
  List currentListController;
  Engine::Event<> FlipCollectibles;  // the lists listen to these two
  Engine::Event<bool> ToggleFlags;
  bool toggleFlags = true;
  bool initialized = false, isFetching = false, dataFetched = false, collectiblesAcquiredSinceRefresh = false;
  LoadingCover generatedLoadingScreen;
  Latest fetching;
};
}  // namespace Corvid
