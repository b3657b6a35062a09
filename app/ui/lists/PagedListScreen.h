// PagedListScreen: the base of a screen that shows a list of the server's. It names the call and fills a row;
// its PagedList does the rest.
//
//   class CardsScreen : public PagedListScreen<CardData> {
//     void OnCreated() override { Open(); }
//     PageTask FetchPage(PagedRequest request) override {
//       return CallItems("cards://cards/find", request, &CardsData::Cards, "Fetching cards");
//     }
//   };
//   COMPONENT(CardsScreen, FIELD(list))
#pragma once
#include "app/Corvid.h"
#include "app/net/Call.h"
#include "app/ui/lists/PagedList.h"
#include "app/ui/lists/paged/IPagedCellController.h"
#include "app/ui/lists/paged/PagedListData.h"

namespace Corvid {
// Fetches one page of a list whose items the endpoint answers in this field of its record.
template <class Answer, class Item, class TRequest>
Task<std::optional<CountedPage<Item>>> CallItems(std::string endpoint, TRequest request,
                                                 std::vector<Item> Answer::* items, std::string what) {
  PageReply<Answer> reply =
      co_await CallPage<Answer>(Asks(std::move(endpoint)), request, {}, std::move(what));
  if (!reply) co_return std::nullopt;
  const std::optional<int> total = reply.Total > 0 ? std::optional(reply.Total) : std::nullopt;
  co_return CountedPage<Item>{std::move((*reply.Data).*items), total};
}

template <class Item, class Mode = int, class Base = Component>
class PagedListScreen : public Base, public PagedList::Source {
 public:
  Mode GetMode() const { return mode; }
  // Shows the list of this mode from its top, sorted and filtered as the user left it.
  void Open(Mode value = {}) {
    mode = std::move(value);
    list->Open(this, GetChoices(mode));
  }

  // Finds the item by its id, wherever it stands by now: `Replace(post, &Post::Id)`.
  template <class IdOf>
  bool Replace(const Item& item, IdOf idOf) {
    return list->Replace(Like(item, idOf), item);
  }
  template <class IdOf>
  bool Remove(const Item& item, IdOf idOf) {
    return list->Remove(Like(item, idOf));
  }

 protected:
  // Holds nothing for a page that failed. Without a total, a short page ends the list.
  using PageTask = Task<std::optional<CountedPage<Item>>>;

  // The request brings its page, token, sort and filters. The screen adds its mode and the list's search.
  virtual PageTask FetchPage(PagedRequest request) = 0;
  virtual ListChoices GetChoices(const Mode& /*of*/) const { return {}; }
  // By default the cell's own controller shows the item.
  // EmptyCell tells when the item has left, or is replaced.
  virtual void Fill(const Ref<ScrollCell>& cell, const Item& item, int /*index*/) {
    cell->Find<IPagedCellController<Item>>()->Initialize(item);
  }

  Ref<PagedList> list;

 private:
  template <class IdOf>
  static PagedList::Matcher Like(const Item& item, IdOf idOf) {
    return [id = std::invoke(idOf, item), idOf](const std::any& other) {
      return std::invoke(idOf, std::any_cast<const Item&>(other)) == id;
    };
  }
  std::shared_ptr<PagedData> MakeData(const PagedRequest& request) final {
    const auto fetch = [self = Ref<PagedListScreen>(this)](const PagedRequest& page) {
      return self ? self->FetchPage(page) : PageTask();
    };
    return MakeOwned<PagedListData<Item>>(fetch, request);
  }
  void FillCell(const Ref<ScrollCell>& cell, const std::any& item, int index) final {
    Fill(cell, std::any_cast<const Item&>(item), index);
  }

  Mode mode{};
};
}  // namespace Corvid
