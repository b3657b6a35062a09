// The cache of a paged list, and what binds it to views.
#include "app/ui/lists/paged/PagedScroll.h"
#include "app/ui/lists/paged/PagesController.h"
#include "app/ui/lists/views/PooledScrollViewBase.h"
#include "engine/scene/ComponentTable.h"
#include "tests/app/ui/lists/ListTest.h"

namespace Corvid {
// Keeps the whole history of the numbers it is given, not just the latest. Comparing Given with a
// list of one number therefore also proves that no late or stale answer wrote to the cell before
// or after.
class NumberCell final : public Component, public IPagedCellController<int> {
 public:
  void Initialize(const int& number) override { Given.push_back(number); }
  std::vector<int> Given;
};
COMPONENT(NumberCell)

class NumbersView final : public PagedScrollViewBase<NumberCell, int> {
 public:
  void Use(Ref<AutoScrollView> view) { scrollView = std::move(view); }
  // FindView must find a view for the index, and that view must have been filled at least once,
  // because back() on an empty vector is undefined.
  int GetShown(int index) const { return FindView(index)->Given.back(); }

 private:
  // Hands an update on as another Initialize, so it is appended to Given and GetShown reads the
  // newest number.
  void OnViewDataUpdated(const Ref<NumberCell>& view, int, const int& number) override {
    view->Initialize(number);
  }
};

namespace {
using Numbers = PagedListData<int>;
using Pages = std::vector<int>;

class PagedDataTest : public ListTest {
 protected:
  // The visible count of 12 matters as well as the page size: both stand behind the indices at
  // which the tests below expect the next page to be asked for.
  std::shared_ptr<Numbers> Make(int pageCount = 75, int visible = 12) {
    auto made = MakeOwned<Numbers>(server.Source(), PagesOf(pageCount));
    made->VisibleItemCount = visible;
    return made;
  }
  // Puts a NumberCell on the object named Cell before the caller initialises the view, so that the
  // cells the tests look up later, such as Cell0, have one.
  template <class View>
  Ref<View> ShowNumbers(const std::string& name) const {
    const Ref<View> view = Show<View>(name);
    // The type of view depends on View, so without the word template the compiler would read the <
    // after Add as a comparison.
    view->GetObject()->Named("Cell")->template Add<NumberCell>();
    return view;
  }
  static std::vector<int> GivenTo(const Ref<Component>& view, const std::string& cell) {
    return view->GetObject()->Named(cell)->Get<NumberCell>()->Given;
  }
};
}  // namespace

TEST_F(PagedDataTest, EditsMoveTheItemsBehindThemAndKeepTheTotal) {
  struct Case {
    std::function<bool(Numbers&)> Edit;
    bool IsTaken;
    std::vector<int> After;
  };
  // Indices given together mean one state of the list: removing {2, 0} from 10, 11, 12 leaves 11,
  // whatever their order, and inserting at 1 and 2 puts 7 and 8 exactly there. One index out of
  // range, like -1, refuses the whole batch, even though 0 would have been fine.
  const Case cases[] = {
      {[](Numbers& list) { return list.RemoveItemFromCache(1); }, true, {10, 12}},
      {[](Numbers& list) { return list.RemoveItemFromCache(5); }, false, {10, 11, 12}},
      {[](Numbers& list) { return list.RemoveItemsFromCache({2, 0}); }, true, {11}},
      {[](Numbers& list) { return list.InsertItemsIntoCache({{1, 7}, {2, 8}}); }, true, {10, 7, 8, 11, 12}},
      {[](Numbers& list) { return list.InsertItemsIntoCache({{-1, 7}, {0, 8}}); }, false, {10, 11, 12}},
      {[](Numbers& list) { return list.ReplaceItemInCache(2, 7); }, true, {10, 11, 7}}};
  for (const Case& each : cases) {
    const auto list = MakeOwned<Numbers>(std::vector{10, 11, 12});
    EXPECT_EQ(each.Edit(*list), each.IsTaken);
    EXPECT_EQ(list->GetDataAsList(), each.After);
    // The total has to follow an edit too, or the list would go on counting items it no longer
    // holds.
    EXPECT_EQ(list->GetTotalDataCount(), int(each.After.size()));
    EXPECT_EQ(list->GetCurrentDataCount(), int(each.After.size()));
  }
}

TEST_F(PagedDataTest, ReadersShareAPullAndLookAheadUntilAShortPageEndsTheList) {
  server.Count = 115;
  const auto list = Make();
  const auto tenth = list->GetData(10), twentieth = list->GetData(20);
  // Two readers of one page make one request: 10 and 20 both lie in the first 75.
  EXPECT_EQ(server.Answer(), Pages{1});
  EXPECT_EQ(Await(tenth), 10);
  EXPECT_EQ(Await(twentieth), 20);
  EXPECT_EQ(Await(list->GetData(43)), 43);
  EXPECT_TRUE(server.Open.empty());
  // Item 44 is in the cache and is returned at once, but reading it opens page 2, while 43 didn't
  // yet. That is the exact edge for 12 visible items in pages of 75.
  EXPECT_EQ(Await(list->GetData(44)), 44);
  EXPECT_EQ(server.Answer(), Pages{2});
  // Page 2 brings 115 - 75 = 40 items. That is short of 75, so the list now knows its end, and
  // index 115 gives nothing without another request.
  EXPECT_EQ(list->GetTotalDataCount(), 115);
  EXPECT_EQ(Await(list->GetData(115)), std::nullopt);
  EXPECT_TRUE(server.Open.empty());
}

TEST_F(PagedDataTest, AListThatGrowsAtItsTopShowsNothingTwice) {
  struct Post {
    std::string Id;
  };
  // Static, so that find can read it without a capture. It is assigned separately because a static
  // is initialised once, and a repeated run would otherwise start with the longer list.
  static std::string posts;  // a letter each
  posts = "cdefghij";
  // A coroutine without captures that takes its page by value: the page lives in the coroutine's
  // own frame, whatever becomes of the lambda. The request, which is a reference, is read in find
  // before the coroutine starts.
  const auto answer = [](CountedPage<Post> page) -> Task<std::optional<CountedPage<Post>>> {
    co_return page;
  };
  const auto find = [answer](const IPagedRequest& request) {
    CountedPage<Post> page{.Total = int(posts.size())};
    // Pages count from 1, so page 2 starts at letter 3. substr takes a start up to the size and
    // throws beyond it: with ten letters page 4 is "j", but page 5 would start at 12 and throw.
    for (const char id : posts.substr(size_t(request.GetPage() - 1) * 3, 3))
      page.Items.push_back(Post{std::string(1, id)});
    return answer(std::move(page));
  };
  const auto list = MakeOwned<PagedListData<Post>>(find, PagesOf(3));
  const auto read = [&] {
    std::string all;
    // The loop ends at the first index that has no item, so a hole in the list would cut the
    // string short.
    for (int index = 0; const auto post = Await(list->GetData(index)); ++index) all += post->Id;
    return all;
  };
  Await(list->RefreshData(ItemRange{0, 0}));
  // With a and b on top, page 2 turns from fgh into def, which would repeat the d and e of the
  // cached cde. The reader has to get both once, and sees a and b after page 1 is refreshed.
  posts = "abcdefghij";
  EXPECT_EQ(read(), "cdefghij");
  Await(list->RefreshData(ItemRange{0, 0}));
  EXPECT_EQ(read(), "abcdefghij");
}

TEST_F(PagedDataTest, APullIsGivenUpWhenAllItsWaitersHave) {
  const auto list = Make();
  std::stop_source first, second;
  // Both items are on page 1, so the two readers share a pull although each has a token of its
  // own.
  const auto one = list->GetData(0, first.get_token()), other = list->GetData(1, second.get_token());
  first.request_stop();
  EXPECT_FALSE(server.Open[0].Token.stop_requested());
  second.request_stop();
  EXPECT_TRUE(server.Open[0].Token.stop_requested());

  const auto patient = list->GetData(2);
  // The pull that was given up can't be joined again, so the patient reader opened a second one.
  // The server still holds both, hence page 1 twice, and the first answer goes to nobody.
  EXPECT_EQ(server.Answer(), (Pages{1, 1}));
  EXPECT_EQ(Await(one), std::nullopt);
  EXPECT_EQ(Await(other), std::nullopt);
  EXPECT_EQ(Await(patient), 2);
}

TEST_F(PagedDataTest, PullsEndWithTheirListAndDontFillOneThatWasCleared) {
  auto list = Make();
  const auto beforeClear = list->GetData(0);
  list->Clear();
  // The answer to a pull from before Clear arrives now. It must neither fill the emptied cache nor
  // be handed to the reader.
  server.Answer();
  EXPECT_EQ(list->GetCurrentDataCount(), 0);
  EXPECT_EQ(Await(beforeClear), std::nullopt);

  const auto beforeEnd = list->GetData(0);
  list.reset();
  EXPECT_TRUE(server.Open[0].Token.stop_requested());
  // The reader is released as soon as the list is gone, before the server answers. The answer
  // below then comes to a list that no longer exists and has to be harmless.
  EXPECT_TRUE(beforeEnd.IsDone());
  server.Answer();
}

TEST_F(PagedDataTest, AListenerThatThrowsLeavesNoReaderWaiting) {
  AllowErrors("a careless listener");
  const auto list = Make();
  // The listener runs while the page is being delivered, so its exception must not keep the item
  // from the reader that waits for it.
  list->PageFetched.Add(screen, [](int, int) { throw std::runtime_error("a careless listener"); });
  const auto first = list->GetData(3);
  server.Answer();
  EXPECT_EQ(Await(first), 3);
}

TEST_F(PagedDataTest, AFailedPageIsNoEmptyPage) {
  AllowErrors("Null result received when pulling page!");
  const auto list = Make();
  // Two full pages of 75 with no word about the end, which is why the total is -1, for unknown.
  list->SetCache(std::vector<int>(150), 75);
  const auto failing = list->RefreshData(ItemRange{0, 11});
  server.Fail();
  // A failure gives nothing back and leaves the cache and the total alone. Taken for an empty
  // page, it would have ended the list.
  EXPECT_EQ(Await(failing), std::nullopt);
  EXPECT_EQ(list->GetCurrentDataCount(), 150);
  EXPECT_EQ(list->GetTotalDataCount(), -1);

  const auto refreshing = list->RefreshData(ItemRange{0, 11});
  EXPECT_EQ(server.Answer(), Pages{1});
  EXPECT_EQ(Await(refreshing), 150);
  EXPECT_TRUE(list->GetDataUpdateTime(ItemRange{0, 11}));
  // The range 70 to 80 reaches over the edge at 75 into page 2, which wasn't fetched again, so
  // there is no update time that holds for the whole of it.
  EXPECT_FALSE(list->GetDataUpdateTime(ItemRange{70, 80})) << "the other pages are stale now";
}

TEST_F(PagedDataTest, LookingAheadTriesAFailedPageAgainButLeavesAFailingServerAloneForAWhile) {
  AllowErrors("Null result");
  const auto list = Make();
  list->SetCache(std::vector<int>(75), 75);
  // Each read is served from the cache and looks ahead to page 2. The first failure doesn't stop
  // the next read from trying again; after the second one, reading 74 asks for nothing.
  for (const int index : {72, 73}) {
    Await(list->GetData(index));
    EXPECT_EQ(server.Open.size(), 1u);
    server.Fail();
  }
  Await(list->GetData(74));
  EXPECT_TRUE(server.Open.empty());
  // No item is read after the pause: the list asks for page 2 again by itself.
  Pass(PagedData::PAUSE_AFTER_FAILURE + 1);
  EXPECT_EQ(server.Answer(), Pages{2});
  EXPECT_EQ(list->GetCurrentDataCount(), 150);
}

TEST_F(PagedDataTest, ALateAnswerReachesOnlyTheCellsThatStillWaitForIt) {
  const auto view = ShowNumbers<AutoScrollView>("Rows");
  const auto binder = MakeOwned<PagedAutoScroll<int, NumberCell>>();
  binder->Initialize(server.Source(), PagesOf(50), view);
  view->Init(1000);
  // Item 510 is on page 11 (510 / 50 = 10, counted from 1). The jump leaves page 1 without a
  // waiting cell, so coming back to the top has to ask for it anew.
  view->ScrollToIndex(510);
  view->ScrollToTop();
  EXPECT_TRUE(view->GetObject()->Named("Cell0")->Child("Blank")->IsActive());
  EXPECT_EQ(server.Answer(), (Pages{1, 11, 1}));
  // One number in Cell0 shows that neither the abandoned pull nor page 11 wrote to it.
  EXPECT_EQ(GivenTo(view, "Cell0"), std::vector{0});
  EXPECT_FALSE(view->GetObject()->Named("Cell0")->Child("Blank")->IsActive());
}

TEST_F(PagedDataTest, CellsOfAFailedPageStayBlankUntilItIsTriedAgain) {
  AllowErrors("Null result");
  const auto view = ShowNumbers<AutoScrollView>("Rows");
  const auto binder = MakeOwned<PagedAutoScroll<int, NumberCell>>();
  binder->Initialize(server.Source(), PagesOf(50), view);
  view->Init(1000);
  server.Fail();
  EXPECT_TRUE(GivenTo(view, "Cell3").empty());
  binder->Retry();
  EXPECT_EQ(server.Answer(), Pages{1});
  EXPECT_EQ(GivenTo(view, "Cell3"), std::vector{3});
}

TEST_F(PagedDataTest, ACarouselFillsBothCellsOfAnItemAndTakesAnotherBinderLater) {
  const auto view = ShowNumbers<SnapScrollView>("Carousel");
  // The view has been used and cleared before the binder gets it, as when one binder follows
  // another.
  view->Init(5);
  view->Clear();
  const auto binder = MakeOwned<PagedSnapScroll<int, NumberCell>>();
  binder->InitializeWithCount(Make(), view);
  binder->SetTotalDataCount(2);
  server.Count = 2;
  server.Answer();
  // With two items the carousel wraps, so the cells before and after item 0 both stand for item 1.
  // Each must be filled, not just the first one found for that index.
  EXPECT_EQ(view->GetPreviousCell()->Find<NumberCell>()->Given, std::vector{1});
  EXPECT_EQ(view->GetNextCell()->Find<NumberCell>()->Given, std::vector{1});
}

TEST_F(PagedDataTest, AFeedsBinderMayLeaveTheAddingToItsOwner) {
  const auto view = ShowNumbers<RecycleScrollView>("Feed");
  const auto binder = MakeOwned<PagedRecycleScroll<int, NumberCell>>();
  // With false the binder fills cells but adds none, so nothing is asked for until the owner calls
  // AddCell.
  binder->Initialize(server.Source(), PagesOf(50), view, false);
  view->Init(true, true);
  EXPECT_TRUE(server.Open.empty());
  view->AddCell(0);
  server.Answer();
  EXPECT_EQ(GivenTo(view, "Cell0"), std::vector{0});
}

TEST_F(PagedDataTest, APagesControllerRefreshesWhatItsListViewShowsWhereTheUserLeftIt) {
  const auto view = ShowNumbers<AutoScrollView>("Rows");
  const Ref<SceneObject> object = SceneObject::Make("Numbers", screen);
  object.Show(false);
  const auto numbers = object->Add<NumbersView>();
  numbers->Use(view);
  const auto pages = MakeOwned<AutoScrollPagesController<int>>();
  pages->Initialize(100, server.Source(), numbers);

  const auto first = pages->FetchData({});
  server.Answer();
  EXPECT_EQ(Await(first), 100);
  // A full page of 100 doesn't tell whether more follow: the total stays unknown while the known
  // count is 100.
  EXPECT_EQ(pages->GetTotalCount(), std::nullopt);
  numbers->Show(*pages->GetKnownCount());
  numbers->NavigateTo(20);
  EXPECT_EQ(numbers->GetShown(20), 20);

  numbers->ShowLoading();
  server.First = 5000;
  const auto second = pages->FetchData(ItemRange{20, 30});
  server.Answer();
  numbers->Show(100);
  // 5020 is 5000 + 20: the new number at the old place, without another NavigateTo.
  EXPECT_EQ(numbers->GetShown(20), 5020);

  pages->ResetCache();
  EXPECT_FALSE(pages->TryGetCachedData(20));

  AllowErrors("Null result");
  std::vector<bool> told;
  pages->DataUpdated.Add(screen, [&](bool hasCome) { told.push_back(hasCome); });
  // The cache is empty here, so the update raised by hand for item 20 must go to the server. It
  // fails first, and Retry then brings 7000 + 20, which is why the listener is told false and then
  // true.
  numbers->CellNeedsUpdate.Raise(20, {});
  server.Fail();
  EXPECT_TRUE(pages->HasFailedPages());
  server.First = 7000;
  pages->Retry();
  server.Answer();
  EXPECT_EQ(told, (std::vector{false, true}));
  EXPECT_EQ(numbers->GetShown(20), 7020);
}
}  // namespace Corvid
