// CollectionHelper: one query of the binder, or a list of cards at hand, shown card by card. It loads the
// pages that the cells of a list ask for, and puts a card into each cell that still waits for it.
//
//   helper = MakeOwned<CollectionHelper>();
//   Listen(helper->TotalCollectibleCountUpdated, &Self::LayOut);  // and PageFailed, which comes in its place
//   helper->Init({.mode = CollectionMode::MY_CARDS}, token, creationData, dataController);
//   Forget(helper->CollectibleReadyToDisplay(cell, index));       // for each cell that comes
//   helper->DestroyCollectibleWithParent(cell);                   // for each that goes
#pragma once
#include <unordered_map>

#include "app/Corvid.h"
#include "app/collectibles/binder/CollectibleFindRequest.h"
#include "app/collectibles/binder/CollectibleLists.h"
#include "app/collectibles/cards/CollectibleCreationData.h"
#include "app/collectibles/collection/CollectibleDataController.h"
#include "app/ui/lists/paged/CountedPage.h"
#include "app/ui/lists/scroll/ItemRange.h"
#include "engine/base/Latest.h"

namespace Corvid {
class CollectibleController;
template <class TModel>
class PagedListData;

struct CollectionHelperInitializationData {
  JsonMap Filter;
  std::vector<JsonMap> Sort;
  std::string mode, search;
  std::string profileId;  // empty: the signed-in user's
  int pageCount = 0;      // 0: the usual
};

// Where several views share a helper, each of them hears of its own cards, before the helper's listeners do.
class ICollectionHelperInvoker {
 public:
  virtual void PassCreatedCollectible(const Ref<CollectibleController>& cc, int index) = 0;
  virtual void PassDestroyedCollectible(const Ref<CollectibleController>& cc, int index) = 0;

 protected:
  ~ICollectionHelperInvoker() = default;
};

class CollectionHelper : public Listener {
 public:
  Engine::Event<int> TotalCollectibleCountUpdated;
  Engine::Event<int, int> PageFetched;  // the page's number and size
  Engine::Event<> PageFailed;           // the user has been told; the total and the cards stay
  Engine::Event<const Ref<CollectibleController>&, int> CollectibleCreated, CollectibleDestroyed;

  // ---- The list. A token ends what it loads.

  // Ends the former query, and loads the first page of this one.
  void Init(CollectionHelperInitializationData data, std::stop_token token,
            CollectibleCreationData creationData, std::shared_ptr<CollectibleDataController> dataController);
  // Shows these cards and no others. TotalCollectibleCountUpdated is raised within the call.
  void Init(CollectibleModels collectibles, std::stop_token token, CollectibleCreationData creationData,
            std::shared_ptr<CollectibleDataController> dataController);
  // Goes on under another token with the pages that have been loaded.
  // Cells that were waiting have to ask again.
  void RefreshWithExistingData(std::stop_token token = {});
  // Forgets all pages, loads those around the given items, and answers the new total. None if that failed.
  Task<std::optional<int>> RefreshData(std::optional<ItemRange> itemIndices = {}, std::stop_token token = {});
  // Changes the look of the cards that are still to come. Refused while no card has been loaded.
  bool UpdateCollectibleData(CollectibleCreationData creationData);

  // ---- Cells

  // Puts the card into the cell when its page has come, unless the cell was given another index or was
  // emptied meanwhile. The invoker also hears when that card goes, whoever removes it.
  Task<> CollectibleReadyToDisplay(Ref<SceneObject> cell, int index, int maxVisibleItemCount = 0,
                                   Ref<ICollectionHelperInvoker> invoker = {},
                                   std::optional<CollectibleCreationData> overrideCreationData = {});
  void DestroyCollectibleWithParent(const Ref<SceneObject>& cell);
  void DestroyCollectibles();

  // Turns the shown cards to the side that the data controller has up, each a little faster or slower.
  void FlipAllCollectibles(float randomRange);
  // Shows or hides the flags on the cards. The choice is stored, and holds for all lists.
  void ToggleFlags(bool enabled);

  // ---- Models

  // Null when cancelled. Also null, with a line in the log, when there is no such card or its page failed.
  Task<std::shared_ptr<CollectibleModel>> GetCollectibleModelAtIndex(int index, std::stop_token token = {});
  std::shared_ptr<CollectibleModel> FindLoadedModel(int index) const;  // null while its page hasn't come
  // All models that have been loaded, in their order.
  CollectibleModels GetCollectibleModelsAsList() const;
  // Replaces a model that has been loaded. Does nothing for any other.
  void UpdateCollectibleModelAtIndexLocally(int index, std::shared_ptr<CollectibleModel> updatedModel);
  // 0 if the card isn't shown.
  int GetIndexFromController(const Ref<CollectibleController>& controller) const;
  CollectibleFindRequest GetRequestDataContainingIndex(int index) const;
  bool IsUsingLocalModelsOnly() const;

  void Destroy() override;

 protected:
  ~CollectionHelper() override;

 private:
  struct Cell {
    Latest Request;
    Ref<ICollectionHelperInvoker> Invoker;
    Ref<CollectibleController> Card;
    int Index = 0;
  };

  void Begin(std::stop_token token, CollectibleCreationData creationData,
             std::shared_ptr<CollectibleDataController> dataController);
  bool IsDataFetched() const;
  Task<std::optional<CountedPage<std::shared_ptr<CollectibleModel>>>> FetchPage(
      CollectibleFindRequest request);
  Task<std::shared_ptr<CollectibleModel>> WaitForModel(int index, std::stop_token token);
  void DisplayCollectibleAtIndex(const Ref<SceneObject>& cell, const std::shared_ptr<CollectibleModel>& model,
                                 const CollectibleCreationData& creationData);

  CollectibleFindRequest query;
  CollectibleCreationData collectibleCreationData;
  std::shared_ptr<CollectibleDataController> collectibleDataController;
  std::shared_ptr<PagedListData<std::shared_ptr<CollectibleModel>>> pagedData;
  std::unordered_map<Ref<SceneObject>, Cell> cells;
  Latest querying;
  std::stop_token queryToken;
  bool hasToldOfFailure = false;
};
}  // namespace Corvid
