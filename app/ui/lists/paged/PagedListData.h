// PagedListData: the cache of a paged list, with the type of its items.
//
//   const auto sets = MakeOwned<PagedListData<Set>>(FetchSets, request);
//   const std::optional<Set> first = co_await sets->GetData(0);
//
// A source takes a copy of the request, with page and token filled in, and answers a task of an optional
// vector of items, or of an optional CountedPage. None means that the page failed.
#pragma once
#include "app/Corvid.h"
#include "app/ui/lists/paged/CountedPage.h"
#include "app/ui/lists/paged/PagedData.h"
#include "engine/base/Owned.h"

namespace Corvid {
template <class TModel>
PagedData::Page UntypedPage(std::vector<TModel> items) {
  PagedData::Page page;
  for (TModel& item : items) page.Items.emplace_back(std::move(item));
  return page;
}
template <class TModel>
PagedData::Page UntypedPage(CountedPage<TModel> page) {
  return {.Items = UntypedPage(std::move(page.Items)).Items, .Total = page.Total};
}
template <class Response>
Task<std::optional<PagedData::Page>> UntypedPage(Task<std::optional<Response>> fetching) {
  std::optional<Response> response = co_await std::move(fetching);
  co_return response ? std::optional(UntypedPage(std::move(*response))) : std::nullopt;
}

// The item's id, by whichever name its record has it.
template <class TModel>
std::string IdOf(const TModel& item) {
  static_assert(sizeof(TModel) > 0, "include what the list holds");
  if constexpr (requires { *item; })
    return item ? IdOf(*item) : std::string();
  else if constexpr (requires { std::string(item.GetPrimaryId()); })
    return item.GetPrimaryId();
  else if constexpr (requires { std::string(item.GetId()); })
    return item.GetId();
  else if constexpr (requires { std::string(item.Id); })
    return item.Id;
  else if constexpr (requires { std::string(item.id); })
    return item.id;
  else
    return {};
}

template <class TModel>
class PagedListData : public PagedData {
 public:
  using Predicate = std::function<bool(const TModel&)>;

  template <class Source, std::derived_from<IPagedRequest> TRequest>
  PagedListData(Source source, const TRequest& request)
      : PagedData(
            [source](const std::shared_ptr<IPagedRequest>& copy) {
              return UntypedPage(source(dynamic_cast<TRequest&>(*copy)));
            },
            request.ShallowCopy()) {}
  // The list holds these items, and never asks for more.
  explicit PagedListData(std::vector<TModel> items) {
    SetCache(std::move(items), 0);
    SetTotalCount(GetCurrentDataCount());
  }

  // None when the list has no such item, its page failed, or the token stopped.
  // An error of the source is thrown.
  Task<std::optional<TModel>> GetData(int index, std::stop_token token = {}) {
    const Served served = co_await Serve(index, std::move(token));
    if (served.Error) std::rethrow_exception(served.Error);
    co_return Typed(&served.Model);
  }
  std::optional<TModel> TryGetCachedData(int index) const { return Typed(Find(index)); }
  // All items that are here, in their order. Gaps are left out.
  std::vector<TModel> GetDataAsList() const {
    std::vector<TModel> all;
    for (const auto& [index, model] : models) all.push_back(std::any_cast<const TModel&>(model));
    return all;
  }
  std::vector<TModel> GetAllData() const { return GetDataAsList(); }
  int Count(const Predicate& predicate = {}) const {
    return int(std::ranges::count_if(models, [&](const auto& entry) {
      return !predicate || predicate(std::any_cast<const TModel&>(entry.second));
    }));
  }

  void UpdateDataAtIndex(TModel model, int index) { Store(index, std::move(model)); }
  bool ReplaceItemInCache(int index, TModel item) { return Replace(index, std::move(item)); }
  bool InsertItemsIntoCache(const std::map<int, TModel>& items) {
    return Insert({items.begin(), items.end()});
  }
  void SetCache(std::vector<TModel> items, int itemsOnPage) {
    StoreOnly(UntypedPage(std::move(items)).Items, itemsOnPage);
  }
  std::string GetItemId(const std::any& item) const override {
    return IdOf(std::any_cast<const TModel&>(item));
  }

 protected:
  ~PagedListData() override = default;

 private:
  static std::optional<TModel> Typed(const std::any* model) {
    const TModel* typed = std::any_cast<TModel>(model);
    return typed ? std::optional(*typed) : std::nullopt;
  }
};

// The list for a source that answers CountedPages.
template <class TModel>
using PagedListDataWithCount = PagedListData<TModel>;
}  // namespace Corvid
