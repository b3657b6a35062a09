// PagedRemovableCollectiblesControllerBase: the ids of a list of cards, their pages, and how both change
// while the list is shown. It talks to one view at a time: which, and how large its pages are, is for others
// to say.
#pragma once
#include "app/collectibles/binder/CollectibleFindRequest.h"
#include "app/collectibles/removable/IRemovableCollectiblesController.h"
#include "app/collectibles/removable/IRemovableCollectiblesView.h"
#include "app/ui/lists/paged/PagesController.h"
#include "engine/base/Latest.h"
#include "engine/scene/Component.h"

namespace Corvid {
class PullRefreshPanel;

class PagedRemovableCollectiblesControllerBase : public Component,
                                                 public IPagedRemovableCollectiblesController {
 public:
  using Component::Show;
  bool Show(const CollectibleModels& collectibles, const std::string& profileId, const CacheTag& cacheTag,
            const CollectibleCreationData& data) override;
  Task<bool> ShowAsync(std::vector<std::string> collectibleIdList, std::string profileId, CacheTag cacheTag,
                       CollectibleCreationData data, std::stop_token token = {},
                       bool refreshData = true) override;
  void SetEditing(bool editing, const CollectibleCreationData& data) override;
  bool RemoveCollectible(int index, const Model& collectible) override;
  bool AddCollectibles(const std::map<int, Model>& collectibles) override;
  void ResetLastScrollPosition() override;
  void ShowRefreshing() override;
  void ShowLoading() override;
  void Hide() override;
  // Loads the list again after a failure, and shows it from the top.
  void Retry();

  // The ids of all cards, in the caller's order.
  const std::vector<std::string>& GetCollectibleIds() const { return collectibleIdList; }

  void OnDestroyed() override;

 protected:
  using PageOfCards = CountedCollectibles<CollectibleModels>;

  // When this is false, the server orders the cards, and a change to the list takes a refresh.
  virtual bool IsShowingOriginalItemsOrder() const = 0;
  virtual int GetPageCount() const = 0;
  // None when the call failed or was cancelled.
  virtual Task<std::optional<PageOfCards>> GetCollectiblesAsync(CollectibleIdQuery query,
                                                                std::stop_token token);

  virtual void InitView(const Ref<IPagedRemovableCollectiblesView>& shownView,
                        const Ref<PullRefreshPanel>& panel);
  virtual void ResetView();
  virtual void UpdateView();
  virtual void OnCollectibleClicked(const Model& collectible, int index);
  virtual void OnRemoveCollectibleSelected(const Model& collectible, int index);

  bool IsInitialized() const { return initialized; }  // there was a Show since the last Hide
  Task<bool> RefreshCollectiblesDataAsync();
  // Removes cards that have left the list, by the indices that they had.
  // False when the list has to be refreshed instead, which begins at once.
  bool RemoveCollectiblesFromPagesControllerCache(const std::map<int, Model>& collectibles);
  void ShowViewLoading();

  Ref<IPagedRemovableCollectiblesView> view;
  std::optional<ItemRange> cachedVisibleItemIndices;  // the items to load first; none: those that are seen
  std::shared_ptr<IPagesController<Model>> pagesController;

 private:
  using Page = std::optional<CollectibleModels>;

  void Begin(std::vector<std::string> ids, const std::string& ownerId, const CacheTag& tag,
             const CollectibleCreationData& data);
  void Cache(const Model& collectible);
  bool HasPagesOfList() const;
  Task<Page> UpdatePageCollectibleModelsAsync(PagesControllerBase::PagedRequest request);
  Task<bool> UpdateCollectiblesDataAsync(std::stop_token token);
  Task<> RefreshAndScrollToTop();
  void ShowFailure();
  void OnRefresh() { RefreshSelected.Raise(); }

  std::vector<std::string> collectibleIdList;
  std::string profileId;
  CacheTag cacheTag;
  CollectibleCreationData collectibleCreationData;
  Ref<PullRefreshPanel> refreshPanel;
  Latest loading;
  Subscriptions ofView;
  int changes = 0;  // counts changes to the list and to what the server is asked for
  bool isEditing = false, shown = false, initialized = false;
  bool isWaiting = false;  // the view shows only that it is loading
};
}  // namespace Corvid
