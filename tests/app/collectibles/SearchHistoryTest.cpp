// Earlier searches: their order, and the panel beneath the search bars.
#include "app/collectibles/searchhistory/SearchHistory.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/device/Files.h"
#include "tests/app/AppTest.h"

namespace Corvid {
namespace {
using enum SearchHistory::Source;

// These tests drive the search history directly and then through the panel under the search bar.
// They read the stored terms back as one line, where a star marks a pinned term. The history
// belongs to a source and to the signed-in user, and it outlasts a restart.
class SearchHistoryTest : public AppTest {
 protected:
  // Lists the searches, the pinned ones with a star.
  static std::string Read(SearchHistory::Source source) {
    std::string all;
    for (const SearchData& search : SearchHistory::Get(source).GetSearches())
      all += (all.empty() ? "" : " ") + search.DisplayTerm + (search.Pinned ? "*" : "");
    return all;
  }
};

TEST_F(SearchHistoryTest, PinnedTermsStandInFrontAndEachGroupHasItsLatestFirst) {
  SearchHistory& history = SearchHistory::Get(Sets);
  // Later additions go in front, so C and then B read "B C".
  for (const char* term : {"C", "B"}) history.AddTerm(term, false);
  history.AddTerm("A", true);
  history.AddTerm("D", false);
  history.AddTerm("E", true);
  EXPECT_EQ(Read(Sets), "E* A* D B C");
  // The lower-case "a" matches the pinned "A": it takes the new spelling, keeps its pin and moves
  // to the front. Index 4 is then C, which goes ahead of the other pinned terms.
  history.AddTerm("a", false);
  history.TogglePin(4);
  EXPECT_EQ(Read(Sets), "C* a* E* D B");
  history.TogglePin(0);
  // A blank term and an index past the five entries must both change nothing.
  history.AddTerm("  ", false);
  history.RemoveTermAt(7);
  EXPECT_EQ(Read(Sets), "a* E* C D B");
  for (int i = 0; i < 9; ++i) history.AddTerm(std::to_string(i), false);
  // Ten entries are kept, two pinned and eight not, so 0, C, D and B fall out.
  EXPECT_EQ(Read(Sets), "a* E* 8 7 6 5 4 3 2 1");
  Restart();
  EXPECT_EQ(Read(Sets), "a* E* 8 7 6 5 4 3 2 1");

  AllowErrors("corrupt or wrong search history file");
  EXPECT_TRUE(Files::Write("search_history_Collection.dat", "no history"));
  EXPECT_EQ(Read(Collection), "");
}

TEST_F(SearchHistoryTest, ThePanelKeepsRunsPinsAndRemovesSearches) {
  StartSignedIn();
  Open(LayoutDefinitions::GetSetsScreen(LayoutDefinitions::SetsScreenType::SETS));
  const auto search = [](const std::string& term) {
    Tap("@Find/Search");
    Type(term + "\n");
    Settle();
  };
  search("night");
  Tap("@Search/Clear");
  search("zzz");
  EXPECT_EQ(Read(Sets), "zzz night");

  Tap("@Find/Search");
  Tap("night");
  Settle();
  EXPECT_TRUE(Sees("Opening Night"));
  EXPECT_EQ(Read(Sets), "night zzz");
  EXPECT_FALSE(FindText("zzz")) << "the panel is gone";

  Tap("@Find/Search");
  // The pin lands on zzz, which moves ahead of night, and the removal then takes night.
  Tap("@Earlier/Panel/List/Items/Item/Pin");
  Tap("@Earlier/Panel/List/Items/Item/Remove");
  EXPECT_EQ(Read(Sets), "zzz*");
  PressBack();
  PressBack();
  EXPECT_FALSE(FindText("zzz"));

  Restart();
  StartSignedIn("juno.west");
  EXPECT_EQ(Read(Sets), "") << "another user's searches are none of hers";
  SearchHistory::Get(Sets).AddTerm("ember", false);
  Restart();
  StartSignedIn();
  EXPECT_EQ(Read(Sets), "zzz*");
}
}  // namespace
}  // namespace Corvid
