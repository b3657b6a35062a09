// IRemovableCollectiblesController: a list of cards, given by their ids in the caller's order, from which the
// user can remove some. The caller listens and changes its own list; this one follows without a reload.
#pragma once
#include <map>

#include "app/Corvid.h"
#include "app/collectibles/binder/CollectibleLists.h"
#include "app/collectibles/cards/CollectibleCreationData.h"
#include "app/net/Request.h"
#include "engine/base/records/Enum.h"

namespace Corvid {
class SortFilterData;

BOOST_DEFINE_ENUM_CLASS(ViewMode, LIST, GRID, ICONS)

class IRemovableCollectiblesController {
 public:
  using Model = std::shared_ptr<CollectibleModel>;
  using CacheTag = std::optional<std::string>;

  // These carry the card's index in what is shown.
  Engine::Event<const Model&, int> CollectibleClicked, RemoveCollectibleSelected;
  Engine::Event<> RefreshSelected;                 // the user has pulled the list; the caller shows it again
  Engine::Event<ViewMode> SwitchViewModeSelected;  // carries the next mode, which the caller sets

  // Shows cards that are at hand. That takes no request while the list keeps the caller's order.
  virtual bool Show(const CollectibleModels& collectibles, const std::string& profileId,
                    const CacheTag& cacheTag, const CollectibleCreationData& data) = 0;
  virtual void SetEditing(bool editing, const CollectibleCreationData& data) = 0;
  // These answer false, and change nothing, for an index that isn't in the list.
  virtual bool RemoveCollectible(int index, const Model& collectible) = 0;
  // Adds cards, by the indices that they will have.
  virtual bool AddCollectibles(const std::map<int, Model>& collectibles) = 0;

  virtual void ResetLastScrollPosition() = 0;
  virtual void ShowRefreshing() = 0;
  virtual void ShowLoading() = 0;
  virtual void Hide() = 0;
  // The button goes through `modes`, and is hidden when there are none.
  // A new mode shows that the list is loading, until the caller shows the list again.
  virtual void SetViewMode(ViewMode mode, const std::vector<ViewMode>& modes) = 0;

 protected:
  ~IRemovableCollectiblesController() = default;
};

class IPagedRemovableCollectiblesController : public IRemovableCollectiblesController {
 public:
  // Answers whether the list could be shown. Without `refreshData` the pages that have been loaded stay.
  virtual Task<bool> ShowAsync(std::vector<std::string> collectibleIdList, std::string profileId,
                               CacheTag cacheTag, CollectibleCreationData data, std::stop_token token = {},
                               bool refreshData = true) = 0;

 protected:
  ~IPagedRemovableCollectiblesController() = default;
};

// What a list can do besides when the server searches, sorts and filters it.
class IFilteredPagedRemovableCollectiblesController {
 public:
  using Sorts = std::vector<JsonMap>;  // each {field: ascending}
  using CardEvent = Engine::Event<const std::shared_ptr<CollectibleModel>&, int,
                                  const std::string& /*search*/, const Sorts&, const JsonMap& /*filter*/>;

  // These also carry what the list is narrowed and sorted by, so that a card can be opened among the same
  // ones. The plain events are raised too.
  CardEvent CollectibleClicked, RemoveCollectibleSelected;
  // The user has made another choice. The caller turns it into sorts and a filter, and applies those.
  Engine::Event<const SortFilterData&> SortFilterChangeSelected;
  Engine::Event<const std::string&> SearchChanged;  // empty when the user has cleared the search

  virtual void ApplySortFilterData(const std::shared_ptr<SortFilterData>& data, const Sorts& sorts,
                                   const JsonMap& filter) = 0;
  virtual void SetRepositionOnDirtyEnabled(bool enabled) = 0;

 protected:
  ~IFilteredPagedRemovableCollectiblesController() = default;
};
}  // namespace Corvid
