// CollectionHelper: one query of the binder, shown card by card. It loads the pages that the cells of a list
// ask for, and puts a card into each cell that still waits for it. Made by MakeOwned.
#pragma once
#include <unordered_map>

#include "app/Corvid.h"
#include "app/collectibles/binder/CollectibleFindRequest.h"
#include "app/collectibles/browser/CollectibleDataController.h"
#include "app/collectibles/cards/CollectibleCreationData.h"
#include "engine/base/Latest.h"

namespace Corvid {
class CollectibleController;
class CollectibleModel;
template <class TModel>
class PagedListData;

struct CollectionHelperInitializationData {
  JsonMap Filter;
  std::vector<JsonMap> Sort;
  std::string mode, search;
  std::string profileId;  // empty: the signed-in user's
  int pageCount = 0;      // 0: the usual
};

class CollectionHelper : public Listener {
 public:
  Engine::Event<int> TotalCollectibleCountUpdated;
  Engine::Event<> PageFailed;
  Engine::Event<const Ref<CollectibleController>&, int> CollectibleCreated, CollectibleDestroyed;

  // Ends the query before it, and loads the first page of this one. The token ends this one.
  void Init(CollectionHelperInitializationData data, std::stop_token token,
            CollectibleCreationData creationData, std::shared_ptr<CollectibleDataController> dataController);

  // The card comes when its page has, unless the cell was given another index or was emptied meanwhile.
  Task<> CollectibleReadyToDisplay(Ref<SceneObject> cell, int index, int maxVisibleItemCount = 0);
  void DestroyCollectibleWithParent(const Ref<SceneObject>& cell);
  void DestroyCollectibles();

  CollectibleFindRequest GetRequestDataContainingIndex(int index) const;

  void Destroy() override;

 protected:
  ~CollectionHelper() override;

 private:
  struct Cell {
    Latest Request;
    Ref<CollectibleController> Card;
    int Index = 0;
  };

  void DisplayCollectibleAtIndex(const Ref<SceneObject>& cell, int index,
                                 const std::shared_ptr<CollectibleModel>& model);

  CollectibleFindRequest query;
  CollectibleCreationData collectibleCreationData;
  std::shared_ptr<CollectibleDataController> collectibleDataController;
  std::shared_ptr<PagedListData<std::shared_ptr<CollectibleModel>>> pagedData;
  std::unordered_map<Ref<SceneObject>, Cell> cells;
  Latest querying;
  std::stop_token queryToken;
};
}  // namespace Corvid
