// BasePagedData: what is known of a list that the server gives out in pages: its items by index, with gaps,
// how many there are, and when each page came. Items count from 0, pages from 1. PagedListData knows their
// type.
#pragma once
#include <any>
#include <map>

#include "app/Corvid.h"

namespace Corvid {
class BasePagedData : public Listener {
 public:
  Engine::Event<int> TotalCountSet;  // when it is told another

  bool IsCachingEnabled = true;      // off: an item counts only while its page is current
  bool IsTotalCountMutable = false;  // on: a short page doesn't fix the total
  int VisibleItemCount = 0;          // how many its view shows at once

  int GetTotalDataCount() const { return totalCount; }  // -1 until it is known
  void SetTotalCount(int count);
  int GetCurrentDataCount() const;  // one past the last that is here
  int GetRequestPageCount() const { return pageCount; }
  int GetPageNumberContainingIndex(int index) const {
    return comesWhole ? 1 : PageOf(std::max(index - leadingCount, 0) + newerCount, pageCount);
  }

  bool IsIndexWithinDataBounds(int index) const;
  bool IsOnCurrentPage(int index) const;
  bool HasDataAtIndex(int index) const { return Find(index); }
  const std::any* Find(int index) const;
  const std::map<int, std::any>& GetModels() const { return models; }  // those of stale pages too

  // The edits raise no event, and answer false for an index that isn't loaded.
  bool RemoveItemFromCache(int index);
  bool RemoveItemsFromCache(std::vector<int> indices);  // as they are before; stops at the first refusal
  bool Insert(const std::map<int, std::any>& items);    // by the indices they will have
  bool Replace(int index, std::any item);
  void Store(int index, std::any item) { models[index] = std::move(item); }
  void StoreOnly(std::vector<std::any> items, int itemsOnPage);
  // Puts an item before the first page that no page brings, as a thread's first comment. Call it before any
  // page is there.
  void Lead(std::any item);

  // Afterwards no page counts as current.
  void ResetActualPages() { actualPagesUpdateTime.clear(); }
  virtual void Clear();

 protected:
  explicit BasePagedData(int pageCount) : pageCount(pageCount) {}
  ~BasePagedData() override = default;

  std::map<int, std::any> models;
  std::map<int, double> actualPagesUpdateTime;  // in real time
  int leadingCount = 0;
  bool comesWhole = false;  // the latest answer held all items there are, so that they are one page
  int newerCount = 0;       // by which the server's list has grown at its top since its first page came

  void Shift(int from, int by);

 private:
  static int PageOf(int index, int itemsOnPage) { return itemsOnPage < 1 ? 1 : index / itemsOnPage + 1; }

  const int pageCount;
  int totalCount = -1;
};
}  // namespace Corvid
