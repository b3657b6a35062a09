// SetCollectiblesList: the cards of a variant in its order, a place for each. Places that the server has no
// card for yet say so. While a card of them is for sale, a button leads to the store.
#pragma once
#include <map>
#include <set>

#include "app/Corvid.h"
#include "engine/base/Latest.h"
#include "engine/scene/Component.h"

namespace Corvid {
class AutoScrollView;
class CollectibleController;
class CollectionHelper;
class ScrollCell;
class SetCollectibleView;

class SetCollectiblesList final : public Component {
 public:
  // Raised when the first page fails.
  // When a later one does, the list keeps its cards, and offers to try again.
  Engine::Event<> LoadFailed;

  void Init(const std::vector<std::string>& cardIds, int totalCount);
  // Gives the cards back, and fetches no more.
  void Clear();
  void SetTitle(std::string text);

  void OnCreated() override;
  void OnDestroyed() override;

 private:
  void OnCellAdded(const Ref<ScrollCell>& cell, int index);
  void OnCellRemoved(const Ref<ScrollCell>& cell, int index);
  void CollectibleCountUpdated(int count);
  void OnCollectibleCreated(const Ref<CollectibleController>& card, int index);
  void OnPageFailed();
  void Retry();
  void Load(int index);
  void StopWaitingFor(int index);
  void OpenCardDetail(int index);
  void SetDynamicStoreButtonVisibility(bool visible);
  void OpenDynamicStore();

  Ref<Text> title;
  Ref<AutoScrollView> scrollView;
  Ref<Button> dynamicStoreButton;
  Ref<SceneObject> moreFailure;

  std::shared_ptr<CollectionHelper> collectionHelper;
  std::vector<std::string> fullListOfCollectibleModelIds;
  std::vector<std::string> blacklist;   // parallels whose cards don't lead to the store
  std::optional<int> actualTotalCount;  // how many of the cards the server has
  std::map<int, Ref<SetCollectibleView>> slotsInView;
  std::set<int> waiting;  // the slots in view that have no card yet
  Latest fetching;
};
}  // namespace Corvid
