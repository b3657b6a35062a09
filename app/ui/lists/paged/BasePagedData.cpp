/*
 * Answers lookups from a sorted map in which an item can be stored and still not count: the
 * bounds, the caching switch and whether its page is current decide. Removing and inserting move
 * the keys behind by one, so that indices keep matching the list.
 */
#include "app/ui/lists/paged/BasePagedData.h"

namespace Corvid {
void BasePagedData::SetTotalCount(int count) {
  static constexpr int MOST = 1'000'000;  // a server that tells of more items is wrong
  count = std::clamp(count, -1, MOST);
  // The new total is stored before the event, so listeners read it already. An equal count raises
  // nothing.
  if (std::exchange(totalCount, count) != count) TotalCountSet.Raise(count);
}

int BasePagedData::GetCurrentDataCount() const {
  return models.empty() ? 0 : models.rbegin()->first + 1;
}

bool BasePagedData::IsIndexWithinDataBounds(int index) const {
  return index >= 0 && (totalCount < 0 || index < totalCount);
}

bool BasePagedData::IsOnCurrentPage(int index) const {
  return actualPagesUpdateTime.contains(GetPageNumberContainingIndex(index));
}

const std::any* BasePagedData::Find(int index) const {
  const bool counts = IsCachingEnabled || index < leadingCount || IsOnCurrentPage(index);
  if (!IsIndexWithinDataBounds(index) || !counts) return nullptr;
  const auto found = models.find(index);
  return found == models.end() ? nullptr : &found->second;
}

void BasePagedData::Shift(int from, int by) {
  std::map<int, std::any> moved;
  for (auto next = models.lower_bound(from); next != models.end();) {
    // Moved items wait in a second map, so none meets a key that is still to move: keys 1, 2, 3
    // with a shift from 2 by 1 become 1, 3, 4. The iterator steps on first, as extracting ends it.
    auto item = models.extract(next++);
    item.key() += by;
    moved.insert(moved.end(), std::move(item));
  }
  models.merge(moved);
}

bool BasePagedData::RemoveItemFromCache(int index) {
  if (!models.erase(index)) return false;
  Shift(index, -1);
  if (totalCount > 0) --totalCount;
  return true;
}

bool BasePagedData::RemoveItemsFromCache(std::vector<int> indices) {
  std::ranges::sort(indices);
  // Each removal moves the later items down, so of 2 and 5 the second is removed at 4.
  for (int removed = 0; const int index : indices)
    if (!RemoveItemFromCache(index - removed++)) return false;
  return true;
}

bool BasePagedData::Insert(const std::map<int, std::any>& items) {
  if (!items.empty() && items.begin()->first < 0) return false;
  // Ascending order makes the given indices final: a later insert moves only what lies at or
  // behind it.
  for (const auto& [index, item] : items) {
    Shift(index, 1);
    Store(index, item);
  }
  if (totalCount >= 0) totalCount += int(items.size());
  return true;
}

bool BasePagedData::Replace(int index, std::any item) {
  if (!item.has_value() || !models.contains(index)) return false;
  Store(index, std::move(item));
  return true;
}

void BasePagedData::StoreOnly(std::vector<std::any> items, int itemsOnPage) {
  models.clear();
  comesWhole = false;
  newerCount = 0;
  for (int index = 0; std::any & item : items) {
    actualPagesUpdateTime[PageOf(index, itemsOnPage)] = RealTime();
    Store(index++, std::move(item));
  }
}

void BasePagedData::Lead(std::any item) {
  Store(leadingCount++, std::move(item));
}

void BasePagedData::Clear() {
  ResetActualPages();
  // Items put in by Lead stay, since no page would bring them again.
  models.erase(models.lower_bound(leadingCount), models.end());
  totalCount = -1;
  comesWhole = false;
  newerCount = 0;
}
}  // namespace Corvid
