// CollectionListController: one grid of cards, of a query or of a list at hand. A tap opens the card within
// the same cards; back from there, the grid shows the one that was seen last.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/collection/CollectionHelper.h"
#include "app/collectibles/collection/CollectionInitializationData.h"
#include "app/ui/lists/views/LoadingCover.h"
#include "engine/base/Latest.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CollectionListView;
class ReleaseScrollbar;

class CollectionListController final : public Component {
 public:
  Engine::Event<const Ref<CollectibleController>&> OnCollectibleCreated, OnCollectibleDestroyed;
  Engine::Event<double> PositionUpdated;
  Engine::Event<> CollectibleCountUpdated;

  void Init(CollectionHelperInitializationData query, CollectibleCreationData creationData,
            std::shared_ptr<CollectibleDataController> dataController, CollectionListInitializationData data);
  void Init(CollectibleModels collectibles, CollectibleCreationData creationData,
            CollectionListInitializationData data, std::shared_ptr<CollectibleDataController> dataController);
  // Leaves the list as it was before its first Init.
  void Reset();
  // Gives the cards back and loads no more, but keeps the pages for ReloadCollectibles.
  void DestroyCollectibles();
  // Makes the cards anew from the pages that have been loaded.
  void ReloadCollectibles(bool keepScrollPosition);
  // Asks the server again. The cards stay until the answer has come, and also when none comes.
  Task<> Reload(std::stop_token token);

  void FlipAllCollectibles();
  void ToggleFlags(bool enabled);
  // False while no card has been loaded.
  bool UpdateCollectibleData(CollectibleCreationData creationData);
  CollectibleModels GetAllModels() const;
  std::optional<int> GetCollectibleCount() const { return collectibleCount; }  // none until it is known

  void ScrollToTop();
  void SetScrollbar(const Ref<ReleaseScrollbar>& scrollbar);
  void RemoveScrollbar(const Ref<ReleaseScrollbar>& scrollbar);

  void OnCreated() override;
  void OnDestroyed() override;

 private:
  void Begin(CollectionListInitializationData data);
  void ShowLoadingScreen();
  void HideLoadingScreen() { loadingScreen.Hide(); }
  void Retry() { ReloadCollectibles(true); }
  void OnPageFailed();
  void OnTotalCount(int count);
  void OnCellAdded(const Ref<SceneObject>& place, int index);
  void OnCellRemoved(const Ref<SceneObject>& place, int index);
  void OnCardCreated(const Ref<CollectibleController>& card, int index);
  void OnCardDestroyed(const Ref<CollectibleController>& card, int index);
  void OnScrolled(double scrolledTo) { PositionUpdated.Raise(scrolledTo); }
  void OnCardTapped(Ref<CollectibleController> card);
  Task<> OpenCardDetail(int index);
  void OnCardDetailClosed(int startIndex, int currentIndex);
  void FollowLastSeen(const CollectibleModel& card);
  void ScrollBack(int startIndex, int currentIndex);

  Ref<CollectionListView> collectionListView;
  Ref<SceneObject> failure;      // shown in place of the cards when none could be loaded
  float RandomizeFlipSpeed = 0;  // seconds more or less, for each card

  std::shared_ptr<CollectionHelper> collectionHelper;  // null between Reset and Init
  CollectionListInitializationData listData;
  std::optional<int> collectibleCount;
  std::optional<int> lastSeenIndex;  // the item seen last on a card's own screen
  LoadingCover loadingScreen;
  Latest loading, reloading, opening;
};
}  // namespace Corvid
