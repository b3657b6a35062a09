// Whole lists, as features make them.
#include "app/collectibles/binder/CollectibleFindRequest.h"
#include "app/net/OldAnswers.h"
#include "app/ui/lists/PagedListScreen.h"
#include "app/ui/lists/scroll/AutoScrollView.h"
#include "app/ui/lists/scroll/RecycleScrollView.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "tests/app/ui/lists/ListTest.h"

namespace Corvid {
namespace {
// Needs a Text somewhere in the cell, which the button that ShowList clones into the cell
// provides.
void Write(const Ref<ScrollCell>& cell, std::string text) {
  cell->Find<Text>()->SetText(std::move(text));
}

// A screen with a paged list, which takes a feature no more code than this.
class CardsScreen final : public PagedListScreen<CollectibleRecord> {
  // The list has to be set before Open, which starts to work with it.
  void OnCreated() override {
    list = GetObject()->Get<PagedList>();
    Open();
  }
  PageTask FetchPage(PagedRequest request) override {
    // The member pointer tells CallItems which part of the answer holds the items.
    return CallItems("collectibles://collectible_binder/find", request, &CollectibleBinderData::Collectibles,
                     "");
  }
  void Fill(const Ref<ScrollCell>& cell, const CollectibleRecord& card, int /*index*/) override {
    Write(cell, card->Id);
  }
};

// A screen over the NumberServer whose string is the mode it is opened in, such as "all" or
// "mine". It also notes what it asked for and which items have cells, for the tests to read.
class NumbersScreen final : public PagedListScreen<int, std::string> {
 public:
  // Has to come before Open, because FetchPage follows the server pointer, which is null until
  // then.
  void Use(NumberServer& value) {
    server = &value;
    list = GetObject()->Get<PagedList>();
  }
  PagedRequest LastAsked;
  // Without a value the server doesn't say how many items there are, and the list has to find its
  // end from the pages.
  std::optional<int> Total;
  // A multiset, so that an item filled into two cells counts twice.
  std::multiset<int> Filled;  // the items that have a cell

 private:
  // Takes the request by value, so that it outlives the wait for the server. LastAsked is set
  // before that wait and can be read while the request is still open; Total is read after it, so a
  // page carries the total that holds when it is answered. A null page is passed on as nullopt, a
  // failure, not as an empty page.
  PageTask FetchPage(PagedRequest request) override {
    LastAsked = request;
    const NumberServer::Page page = co_await server->Source()(request);
    co_return page ? std::optional(CountedPage<int>{*page, Total}) : std::nullopt;
  }
  ListChoices GetChoices(const std::string& of) const override {
    return {{{0, "Common/All", "name", true}, {1, "Common/All", "likes", false}},
            {{0, "Common/Yes", "kind", "a"}, {1, "Common/No", "kind", "b"}},
            "NUMBERS_" + of};
  }
  void Fill(const Ref<ScrollCell>& cell, const int& number, int index) override {
    // The full stop keeps "No. 4." from being a part of "No. 40.".
    Write(cell, "No. " + std::to_string(number) + ".");
    Filled.insert(index);
  }
  // extract takes out a single entry, where erase would take out all equal ones. A cell that was
  // filled twice and emptied once therefore still leaves its index behind for the test to see.
  void EmptyCell(const Ref<ScrollCell>& /*cell*/, int index) override { Filled.extract(index); }

  NumberServer* server = nullptr;
};

class PagedListTest : public ListTest {
 protected:
  PagedListTest() { AllowErrors("Null result received when pulling page!"); }

  // The button goes into the cell's Item where there is one, else into the cell itself. It is put
  // there before a screen opens the list and needs cells.
  Ref<PagedList> ShowList(const std::string& name) const {
    const auto list = Show<PagedList>(name);
    const Ref<SceneObject> cell = list->GetObject()->Named("Cell"), item = cell->Child("Item");
    Clone(Content::Template("kit/Button"), item ? item : cell);
    return list;
  }
};

// Each test runs over a list with cells of one size, and over one with rows of any height.
class NumbersTest : public PagedListTest, public testing::WithParamInterface<const char*> {
 protected:
  // The members below are initialised before this body runs, so numbers already exists.
  NumbersTest() { numbers->Use(server); }
  // An answer can lead to further requests, so it goes on until none is open, and then lets the
  // view take a step. It wouldn't return for a list that asks without end.
  void AnswerAll() {
    while (!server.Open.empty()) server.Answer();
    Step();
  }
  // Moves down 60 at a time and answers what that asks for, until the text is found. ASSERT_TRUE
  // leaves just this helper when it fails; the test that called it goes on.
  void ScrollTo(const std::string& shown) {
    ASSERT_TRUE(Reach([&] {
      area->Content->SetPosition(area->Content->GetPosition() + Vector2{0, 60});
      AnswerAll();
      return bool(FindText(shown));
    }));
  }

  // The order of these three counts: area and numbers are both reached through list, and members
  // are initialised in the order they are declared.
  const Ref<PagedList> list = ShowList(GetParam());
  const Ref<ScrollArea> area = list->GetObject()->GetBelow<ScrollArea>();
  const Ref<NumbersScreen> numbers = list->GetObject()->Add<NumbersScreen>();
};
INSTANTIATE_TEST_SUITE_P(PagedList, NumbersTest, testing::Values("PagedRows", "PagedFeed"));
}  // namespace

TEST_F(PagedListTest, TheSandboxsCardsComePageByPageAndAgainAfterAFailure) {
  launch->StoreSampleSession();
  // Set before CardsScreen is added, because the screen asks for its first page as soon as it is
  // created.
  Fault("collectibles://*", "status 500");
  const Ref<PagedList> list = ShowList("PagedGrid");
  list->GetObject()->Add<CardsScreen>();
  Tap("Try again");
  ASSERT_TRUE(Reach([&] { return list->GetCount() > 1000; }));

  const int last = list->GetCount() - 1;
  list->GetObject()->GetBelow<AutoScrollView>()->ScrollToIndex(last);
  // The jump to the end has to fetch the last page first; until then Find has no item to give.
  ASSERT_TRUE(Reach([&] { return list->GetData()->HasDataAtIndex(last); }));
  EXPECT_TRUE(Sees(std::any_cast<CollectibleRecord>(*list->GetData()->Find(last))->Id));
  // Three pages at the most for over 1000 cards: the jump doesn't pull what lies between.
  EXPECT_LE(list->GetData()->GetModels().size(), 3 * 75);
}

TEST_P(NumbersTest, ItGrowsToItsEndAndSaysWhenItIsEmpty) {
  server.Count = 70;
  numbers->Open("all");
  ScrollTo("No. 69.");
  // No total was sent, so the 70 comes from the pages alone.
  EXPECT_EQ(list->GetCount(), 70);

  server.Count = 0;
  list->SetSearch("seventy");
  EXPECT_FALSE(FindText("Nothing found")) << "that isn't known yet";
  AnswerAll();
  EXPECT_TRUE(FindText("Nothing found"));
  // The server is still empty, but without a search the list says so in other words.
  list->SetSearch("");
  AnswerAll();
  EXPECT_TRUE(FindText("Nothing here yet"));
}

TEST_P(NumbersTest, RowsStayWhenAPageFailsAndTheRestComesWhenTriedAgain) {
  numbers->Open("all");
  server.Answer();
  // The screen scrolls on against a failing server 80 times, yet the log may show two failures at
  // the most: the list must pause instead of asking at each step.
  for (int i = 0; i < 80; ++i) {
    area->Content->SetPosition(area->Content->GetPosition() + Vector2{0, 60});
    Step();
    server.Fail();
  }
  EXPECT_LE(CountLogged("Null result"), 2);
  EXPECT_TRUE(Sees("No. 29."));
  Tap("Try again");
  ScrollTo("No. 40.");
  EXPECT_FALSE(FindText("Try again"));
}

TEST_P(NumbersTest, ARefreshKeepsItsPlaceAndItsRowsUntilTheNewOnesAreThere) {
  server.Count = 50;
  numbers->Open("all");
  ScrollTo("No. 45.");
  const double place = area->Content->GetPosition().Y;
  server.First = 1000;
  server.Count = 100;
  const Task<bool> refreshing = list->Refresh();
  Step();
  // The new rows haven't been answered yet, so the old ones must still stand.
  EXPECT_TRUE(FindText("No. 40."));
  AnswerAll();
  EXPECT_TRUE(Await(refreshing));
  EXPECT_TRUE(FindText("No. 1040."));
  // Compared exactly, as a refresh mustn't move the content at all. Row 40 then holds 1040, and
  // the end moves from 50 items to 100.
  EXPECT_EQ(area->Content->GetPosition().Y, place);
  ScrollTo("No. 1099.");
}

TEST_P(NumbersTest, AListKeepsToWhatThereIsWhetherItsServerPagesOrAnswersAll) {
  for (const bool answersAll : {true, false}) {
    server.AnswersAll = answersAll;
    // Assigning to the optional returns it, so this sets the server's count and the total it
    // reports to the same number.
    server.Count = *(numbers->Total = 70);
    numbers->Open("all");
    ScrollTo("No. 69.");
    // The counts go up and down, so that rows have to be added as well as dropped.
    for (const int count : {100, 40, 30, 75, 20, 45}) {
      server.Count = *(numbers->Total = count);
      Forget(list->Refresh());
      // A server that sends everything at once needs one request, however many pages were loaded
      // before.
      if (answersAll) EXPECT_EQ(server.Open.size(), 1u);
      AnswerAll();
      ScrollTo("No. " + std::to_string(count - 1) + ".");
      EXPECT_EQ(list->GetCount(), count);
      // The numbers start at 0 here, so each must equal its index. An answer stored at the wrong
      // page's place would show up at once.
      for (const auto& [index, number] : list->GetData()->GetModels())
        EXPECT_EQ(std::any_cast<int>(number), index);
    }
  }
}

TEST_P(NumbersTest, TwoRefreshesThatOverlapAndFailLeaveItsTotal) {
  numbers->Total = 1000;
  numbers->Open("all");
  AnswerAll();
  Forget(list->Refresh());
  // Starts while the first refresh is still open, so both fail together; the total of 1000 has to
  // survive that.
  const Task<bool> second = list->Refresh();
  server.Fail();
  EXPECT_FALSE(Await(second));
  EXPECT_EQ(list->GetCount(), 1000);
}

TEST_P(NumbersTest, OldRowsTakeNoNewerOnesPlaceAndNewOnesFollow) {
  // Count is called before the answers are given, so that they are taken for old ones.
  const auto answerWithOldOnes = [this] {
    OldAnswers::Count();
    AnswerAll();
  };
  numbers->Open("all");
  answerWithOldOnes();
  EXPECT_TRUE(Sees("No. 0.")) << "old ones are better than none";
  server.First = 100;
  // Nobody calls Refresh here: after old rows the list asks again by itself within these 4
  // seconds.
  Pass(4);
  AnswerAll();
  EXPECT_TRUE(FindText("No. 100."));

  server.First = 0;
  Forget(list->Refresh());
  answerWithOldOnes();
  // Old answers may fill an empty list, but they don't replace the newer rows from 100 on.
  EXPECT_TRUE(FindText("No. 100."));
  Pass(4);
  server.Fail();
  EXPECT_FALSE(FindText("Try again")) << "nobody has asked for them";
  server.First = 200;
  // Even after its own attempt has failed, the list tries once more without being told to.
  Pass(7);
  AnswerAll();
  EXPECT_TRUE(FindText("No. 200."));
}

TEST_P(NumbersTest, ItIsRefreshedByAPullAndLeadsBackToItsTop) {
  numbers->Open("all");
  AnswerAll();
  // A pull of 100 is too short to refresh and one of 300 is enough.
  Drag(MIDDLE, {0, -100});
  Pass(1);
  EXPECT_TRUE(server.Open.empty()) << "that wasn't far enough";
  server.First = 1000;
  Drag(MIDDLE, {0, -300});
  Pass(1);
  AnswerAll();
  EXPECT_TRUE(FindText("No. 1000."));

  ScrollTo("No. 1040.");
  const Ref<SceneObject> jump = list->GetObject()->Child("Jump/Button");
  // ScrollTo moves the content by code, which doesn't bring up the button; the finger's drag below
  // does.
  EXPECT_FALSE(jump->IsActive());
  Drag(MIDDLE, {0, 100});
  list.Show(false);
  list.Show();
  EXPECT_TRUE(Reach([&] { return jump->IsActive(); }) && Reach([&] { return !jump->IsActive(); }))
      << "it leaves by itself, also when the list was hidden meanwhile";
  Drag(MIDDLE, {0, 100});
  Tap(jump);
  AnswerAll();
  EXPECT_TRUE(FindText("No. 1000."));
  EXPECT_TRUE(Reach([&] { return !jump->IsActive(); }));
}

TEST_P(NumbersTest, AnItemIsReplacedOrRemovedByItsId) {
  // The id of a number is its last two digits, so 702 has the id 2 and takes the place of 2.
  const auto lastDigits = [](int number) { return number % 100; };
  server.Count = 5;
  numbers->Open("all");
  AnswerAll();
  EXPECT_TRUE(numbers->Replace(702, lastDigits));
  EXPECT_TRUE(numbers->Remove(1, lastDigits));
  EXPECT_FALSE(numbers->Remove(9, lastDigits));
  Step();
  EXPECT_TRUE(FindText("No. 702.") && FindText("No. 4.") && !FindText("No. 1.") && !FindText("No. 2."));
  // 0, 702, 3 and 4 are left, at the indices 0 to 3. An index left over or held twice would mean
  // that a cell was refilled without EmptyCell.
  EXPECT_EQ(numbers->Filled, (std::multiset{0, 1, 2, 3})) << "a cell is emptied before it is filled again";
}

TEST_P(NumbersTest, ItGrowsOnAfterARemoval) {
  numbers->Open("all");
  AnswerAll();
  EXPECT_TRUE(numbers->Remove(0, std::identity()));
  // The server drops the 0 as well, so its pages move up by one. The list, now one item shorter
  // than what it fetched, mustn't take that for its end.
  server.First = 1;
  ScrollTo("No. 40.");
}

TEST_P(NumbersTest, ItemsThatWereCountedButNotSentArentAskedForOverAndOver) {
  server.Count = 3;
  numbers->Total = 5;
  numbers->Open("all");
  // The rounds are counted on purpose: AnswerAll would run forever if the list kept asking for the
  // two items that don't come.
  for (int i = 0; i < 10; ++i) {
    server.Answer();
    Step();
  }
  EXPECT_TRUE(FindText("No. 2."));
  EXPECT_TRUE(server.Open.empty());
}

TEST_P(NumbersTest, ItsMarkTurnsUntilTheLastOfTwoPullsIsAnswered) {
  numbers->Open("all");
  AnswerAll();
  for (int pull = 0; pull < 2; ++pull) {
    Drag(MIDDLE, {0, -300});
    Pass(1);
  }
  const Ref<SceneObject> mark = list->GetObject()->Child("Refreshing");
  // Completes the older request alone, where Answer would take both. The mark has to wait for the
  // other one.
  server.Open.front().Answer.Complete(std::nullopt);
  EXPECT_TRUE(mark->IsActive());
  AnswerAll();
  EXPECT_FALSE(mark->IsActive());
}

TEST_P(NumbersTest, EachModeKeepsItsChoiceAndAnswersToTheLastOneAreDropped) {
  numbers->Open("mine");
  SortFilterData chosen = list->GetChoices().MakeSortFilterData();
  chosen.SetSortIndex(1);
  for (FilterData& filter : chosen.EditActiveCategory().Filters) filter.Active = true;
  list->Choose(chosen);
  // Reads one field of the last request as JSON. FetchPage notes the request before it waits, so
  // no answer is needed.
  const auto asked = [this](const char* field) {
    return boost::json::serialize(ParseJson(WriteJson(numbers->LastAsked))->at(field));
  };
  numbers->Open("all");
  EXPECT_EQ(asked("sorts"), R"([{"name":true}])");
  numbers->Open("mine");
  EXPECT_EQ(asked("sorts"), R"([{"likes":false}])");
  EXPECT_EQ(asked("filter_fields"), R"({"kind":["a","b"]})");
  const auto isWanted = [](const NumberServer::Asked& open) { return !open.Token.stop_requested(); };
  // Two modes, a choice and a return to the first mode have each asked anew; the latest request
  // alone may still be wanted.
  EXPECT_EQ(std::ranges::count_if(server.Open, isWanted), 1);

  list.Destroy();
  Step();
  EXPECT_EQ(std::ranges::count_if(server.Open, isWanted), 0);
  // Answers that come after the list was destroyed must do no harm.
  AnswerAll();
}
}  // namespace Corvid
