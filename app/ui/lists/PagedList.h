// PagedList: a list of the server's on the screen, with all that belongs to one: blank shapes while it waits,
// a word when it is empty, a way to try again, pull to refresh, search, sort and filter. lists/PagedRows,
// lists/PagedGrid and lists/PagedFeed are made of it; a screen uses it through PagedListScreen.
#pragma once
#include "app/Corvid.h"
#include "app/net/Owed.h"
#include "app/ui/lists/ListChoices.h"
#include "app/ui/lists/paged/PagedData.h"
#include "app/ui/lists/scroll/ScrollCell.h"
#include "engine/base/Latest.h"

namespace Corvid {
class AutoScrollView;
class BasePagedScroll;
class PullRefreshPanel;
class RecycleScrollView;
class RoosterItem;
class Searchbar;

class PagedList : public Component {
 public:
  // What the list asks of its screen, which knows the type of the items.
  class Source {
   public:
    virtual std::shared_ptr<PagedData> MakeData(const PagedRequest& request) = 0;
    virtual void FillCell(const Ref<ScrollCell>& cell, const std::any& item, int index) = 0;
    virtual void EmptyCell(const Ref<ScrollCell>& /*cell*/, int /*index*/) {}

   protected:
    ~Source() = default;
  };
  using Matcher = std::function<bool(const std::any&)>;

  Engine::Event<int> CountChanged;  // after each page and each removal
  Engine::Event<> Searched, Sorted;

  void Open(const Ref<Source>& from, ListChoices choicesOfMode);
  // Shows another list, from its top.
  void Reload();
  // Fetches the same list again.
  // Its rows stay where they are until the new ones are there. False if that failed.
  Task<bool> Refresh();
  // For rows that may be out of date: the same, silently and until it has come.
  void AskAgain();
  void Retry();
  void ScrollToTop();

  const std::string& GetSearch() const { return search; }
  void SetSearch(std::string text);
  const ListChoices& GetChoices() const { return choices; }
  void OpenSortFilter();
  void Choose(const SortFilterData& chosen);

  int GetCount() const;  // the total, else how many are here
  const std::shared_ptr<PagedData>& GetData() const { return data; }
  // Replace and Remove change the first loaded item that matches. False when none does.
  bool Replace(const Matcher& matches, std::any item);
  bool Remove(const Matcher& matches);

  void OnCreated() override;
  void OnDestroyed() override;

 private:
  template <class Kind>
  class Binder;

  std::optional<int> FindIndex(const Matcher& matches) const;
  ItemRange GetVisibleItems() const;
  void ClearView();
  void ShowFirstPage();
  void ShowCount();
  void ShowMarks();
  void ShowChoices();
  void OnPageFetched();
  void OnDataUpdated(bool success);
  void OnPulled();
  Task<> OnPulledAtEnd();

  Ref<AutoScrollView> scrollView;  // for cells of one size; or else
  Ref<RecycleScrollView> recycleScrollView;
  int pageCount = 30;
  Ref<SceneObject> nothing;
  Ref<SceneObject> nothingFound;          // in its place, when a search or filter is the reason
  Ref<SceneObject> failure, moreFailure;  // in place of the rows, and over them
  Ref<PullRefreshPanel> refreshPanel;
  Ref<SceneObject> refreshingMark;  // while what it asked for is on its way
  Ref<Searchbar> searchbar;
  Ref<Button> sortButton;
  Ref<Text> sortName;
  Ref<RoosterItem> filterCount;

  Ref<Source> source;
  ListChoices choices;
  std::string search;
  std::shared_ptr<PagedData> data;
  std::shared_ptr<BasePagedScroll> binder;
  Latest refreshing;
  Owed newerPage;
  int totalBeforeRefresh = -1;  // while one or more are on their way
  bool hasPage = false, hasRefreshFailed = false;
};
}  // namespace Corvid
