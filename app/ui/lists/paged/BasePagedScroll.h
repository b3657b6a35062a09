// BasePagedScroll and its three kinds: bind the cache of a list to a scroll view. A cell that is put on an
// item waits for it, and gets nothing once it has moved on. PagedScroll knows the types.
#pragma once
#include "app/Corvid.h"
#include "app/ui/lists/paged/PagedData.h"
#include "app/ui/lists/scroll/IBaseScrollView.h"

namespace Corvid {
class AutoScrollView;
class RecycleScrollView;
class SnapScrollView;

class BasePagedScroll : public Listener {
 public:
  Engine::Event<bool> DataUpdated;  // a page has come, or else it failed

  // Cells that are shown already get their items from the new data.
  void SetPagedData(std::shared_ptr<PagedData> value);
  void SetScrollView(const Ref<IBaseScrollView>& view);
  virtual void RemoveListeners();

  // Both counts are -1 as long as no data are set.
  int GetCurrentDataCount() const { return pagedData ? pagedData->GetCurrentDataCount() : -1; }
  int GetTotalDataCount() const { return pagedData ? pagedData->GetTotalDataCount() : -1; }
  void SetTotalDataCount(int count);

  // Fetches once more the pages that failed. The cells that wait for them are filled when they come.
  virtual void Retry();
  // Gives the cells on these items what the cache holds now. Without a range, all cells.
  void RefillCells(std::optional<ItemRange> items = {});

  void Destroy() override;

 protected:
  ~BasePagedScroll() override = default;

  // From now on the view is laid out anew whenever the total changes.
  void FollowTotal();
  // Answers the total once the first page has told it, or -1 if that page failed.
  Task<int> LoadFirstPage();
  virtual void HandleTotalCountSet(int /*count*/) {}
  virtual void OnBound() {}
  virtual void OnDataUpdated(bool success);
  virtual void Deliver(const Ref<ScrollCell>& cell, const std::any& model, int index) = 0;
  virtual void TakeBack(const Ref<ScrollCell>& cell, int index) = 0;

  std::shared_ptr<PagedData> pagedData;
  Ref<IBaseScrollView> scrollView;
  Subscriptions ofView, ofData;

 private:
  // What each cell shows. They are kept by cell and not by index, as a carousel may show one item twice.
  struct Shown {
    Ref<ScrollCell> Cell;
    int Index = 0;
    bool IsFilled = false;   // with what the cache holds now
    bool HoldsItem = false;  // that, or an older one
    std::optional<std::stop_source> Loading;
  };

  Shown* FindShown(const Ref<ScrollCell>& cell);
  void OnCellAdded(const Ref<ScrollCell>& cell, int index);
  void OnCellRemoved(const Ref<ScrollCell>& cell, int index);
  void LoadWaiting(bool pulls);
  void StopLoads();
  Task<> Load(Ref<ScrollCell> cell, int index);

  std::vector<Shown> shown;
};

class BasePagedAutoScroll : public BasePagedScroll {
 public:
  using View = AutoScrollView;

 private:
  void HandleTotalCountSet(int count) override;
};

class BasePagedSnapScroll : public BasePagedScroll {
 public:
  using View = SnapScrollView;

 private:
  void HandleTotalCountSet(int count) override;
};

// Also answers the view's requests for further cells, each once its item is there.
class BasePagedRecycleScroll : public BasePagedScroll {
 public:
  using View = RecycleScrollView;

  // When this is off, the owner answers the requests for further cells.
  void SetAddCells(bool value) { addCells = value; }
  void Retry() override;

 private:
  void OnBound() override;
  void OnDataUpdated(bool success) override;
  void OnCanAddCell(int index);
  Task<> AddWhenLoaded(Ref<RecycleScrollView> view, int index);

  bool addCells = true;
  std::set<int> awaited;       // items
  std::optional<int> missing;  // the item that its page came without
  double failedAt = 0;
};
}  // namespace Corvid
