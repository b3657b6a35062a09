// What a list of removable cards asks of its views: of a cell that shows one card, and of the list itself,
// with all cards at hand or page by page.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/binder/CollectibleLists.h"
#include "app/collectibles/cards/CollectibleCreationData.h"
#include "app/ui/lists/scroll/ItemRange.h"

namespace Corvid {
class IRemovableCollectibleView {
 public:
  using Model = std::shared_ptr<CollectibleModel>;

  Engine::Event<const Ref<IRemovableCollectibleView>&, const Model&> CollectibleClicked, RemoveSelected;

  virtual void Show(const Model& model, const CollectibleCreationData& data) = 0;
  virtual void ShowLoading() = 0;
  virtual void SetEditing(bool isEditing, const CollectibleCreationData& data) = 0;
  virtual void Hide() = 0;

 protected:
  ~IRemovableCollectibleView() = default;
};

class IRemovableCollectiblesView {
 public:
  // These carry the card's index in the list.
  Engine::Event<const std::shared_ptr<CollectibleModel>&, int> CollectibleClicked, RemoveSelected;

  virtual std::optional<ItemRange> GetVisibleItemIndices() const = 0;
  virtual std::optional<double> GetScrollPosition() const = 0;
  virtual void SetScrollPosition(double position) = 0;
  virtual void ResetLastScrollPosition() = 0;

  virtual void Show(const CollectibleModels& models, const CollectibleCreationData& data) = 0;
  virtual void ShowLoading() = 0;
  virtual void ShowRefreshing() = 0;
  // While the list is edited, each card can be removed.
  virtual void SetEditing(bool isEditing, const CollectibleCreationData& data) = 0;
  virtual void Hide() = 0;

 protected:
  ~IRemovableCollectiblesView() = default;
};

// Components that implement this are an IPagedCellsHandler too.
class IPagedRemovableCollectiblesView : public IRemovableCollectiblesView {
 public:
  using IRemovableCollectiblesView::Show;
  virtual void Show(int totalCount, const CollectibleCreationData& data) = 0;
  // Shown in place of the cards when the first page didn't come.
  virtual void ShowFailure() = 0;

 protected:
  ~IPagedRemovableCollectiblesView() = default;
};
}  // namespace Corvid
