// Fingers that tap faster than the eye reads, again and again at one place: every honest tap counts, and
// nothing is answered, opened or removed that hadn't been seen.
#include <gmock/gmock.h>

#include "app/collectibles/removable/FilteredPagedRemovableCollectiblesController.h"
#include "app/collectibles/searchhistory/SearchHistory.h"
#include "app/launch/ScreenCatalogue.h"
#include "app/social/timeline/editor/PostEntryPopup.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/scene/Scenes.h"
#include "tests/app/AppTest.h"

namespace Corvid {
namespace {
class HastyTapsTest : public AppTest {
 protected:
  void SetUp() override { StartSignedIn(); }

  // Whatever lies there by then. The place counts from the upper left corner.
  static void TapAtOnce(Vector2 place, const std::vector<double>& pauses) {
    // Places count down from the top, pixels up from the bottom: on a screen 1170 high, a place at
    // 592 is the pixel at 578. The pixel is worked out once, so later taps hit whatever has moved
    // there.
    const Vector2 pixel{place.X, Screen::GetPixels().Y - place.Y};
    Tap(pixel);
    // There is one tap more than there are pauses; an empty list means a single tap.
    for (const double pause : pauses) {
      Pass(pause);
      Tap(pixel);
    }
    Settle();
  }
  // Turns the pixel back into a place from the top, the form TapAtOnce expects. It throws if the
  // target can't be aimed at.
  static Vector2 PlaceOf(const std::string& shown) {
    const Vector2 pixel = AimAt(shown, Settle).Pixel.value();
    return {pixel.X, Screen::GetPixels().Y - pixel.Y};
  }
};

TEST_F(HastyTapsTest, NobodyAnswersAQuestionThatComesUpUnderTheFinger) {
  const struct {
    const char* Screen;
    std::initializer_list<std::string> Way;
    double Height;  // of a screen on which the answer lies where the question was asked for
    Vector2 Place;
    const char* Question;
  } cases[] = {{"Store", {"Long Shadows"}, 1170, {270, 592}, "Buy this?"},
               {"Crafting", {}, 960, {456, 482}, "Your cards are used up for this."}};
  for (const auto& test : cases) {
    // The places in the table hold only for these screen sizes, so the size is set before the
    // screen opens.
    Screen::SetPixels({540, test.Height});
    Open(*ScreenCatalogue::Find(test.Screen));
    Choose(test.Way);
    // The last tap of each run comes at most 0.6 seconds after the first, and the question must
    // outlast them all. Cancel then clears the way for the next run.
    for (const std::vector<double>& pauses :
         {std::vector{0.1}, {0.2}, {0.3}, {0.4}, {0.5}, {0.55}, {0.2, 0.2, 0.2}}) {
      SCOPED_TRACE(test.Question + testing::PrintToString(pauses));
      TapAtOnce(test.Place, pauses);
      EXPECT_TRUE(Shows(test.Question)) << DescribeScreen();
      Choose({"Cancel"});
    }
    // Five taps, the last 1.2 seconds after the first: by then one of them has to count as an
    // answer.
    TapAtOnce(test.Place, {0.3, 0.3, 0.3, 0.3});
    EXPECT_FALSE(Shows(test.Question)) << "whoever taps on has read it by now";
    PressBack();
    Settle();
  }
}

TEST_F(HastyTapsTest, NoCardsAreUsedUpBeforeTheyAreShownOnceMore) {
  Open(*ScreenCatalogue::Find("Crafting"));
  Choose({"Search recipes"});
  Type("quick\n");
  Choose({"Craft", "Choose for me"});
  for (const std::vector<double>& pauses : {std::vector{0.2}, {0.4}, {0.5}, {0.55}, {0.2, 0.2, 0.2}}) {
    SCOPED_TRACE(testing::PrintToString(pauses));
    TapAtOnce(PlaceOf("Take these"), pauses);
    ASSERT_TRUE(Shows("These cards are used up")) << DescribeScreen();
    Choose({"Back"});
  }
  // A second tap after a full second goes through. This proves that the taps above were ignored
  // for being early, not for missing the button.
  TapAtOnce(PlaceOf("Take these"), {1});
  EXPECT_FALSE(Shows("These cards are used up")) << "the button lies where the finger is";
}

TEST_F(HastyTapsTest, NobodySpinsAWheelThatHasJustComeUpUnderTheFinger) {
  Screen::SetPixels({540, 1170});
  // Pixels count upwards, so this drag moves the finger up by 300 and brings what lies further
  // down into view.
  Pointer::Drag({270, 270}, {270, 570}, 1);
  Settle();
  const Vector2 wheel = PlaceOf("Prize wheel");
  // The first tap opens the wheel, and the second, 0.6 seconds later, must not spin it: 10/10
  // still stands. After one more second a single tap does.
  TapAtOnce(wheel, {0.6});
  EXPECT_TRUE(Shows("10/10")) << DescribeScreen();
  Pass(1);
  TapAtOnce(wheel, {});
  EXPECT_FALSE(Shows("10/10")) << "the button lies where the finger is";
}

TEST_F(HastyTapsTest, NobodyAllowsTheUseOfDataWithTheTapsThatOpenTheFirstPack) {
  Restart();
  StartSignedIn("new");
  Choose({"Claim"});
  const Vector2 place{270, 607};
  // Taps on at one pixel, counted from the bottom here, until the question turns up under the
  // finger. The two taps that follow keep the same rhythm and must leave it unanswered.
  ASSERT_TRUE(Reach([&] {
    Tap(place);
    Pass(0.4);
    return Shows("Allow all");
  }));
  for (int taps = 0; taps < 2; ++taps) Tap(place), Pass(0.4);
  EXPECT_TRUE(Shows("Allow all"));
  Pass(1);
  Tap(place);
  Settle();
  EXPECT_FALSE(Shows("Allow all")) << "the button lies where the finger is";
}

TEST_F(HastyTapsTest, TheWayBackLeadsHomeAndNoFurther) {
  // Three taps and five: the surplus ones land on HomeMenu and must open nothing there.
  for (const std::vector<double>& pauses : {std::vector{0.3, 0.3}, {0.3, 0.3, 0.3, 0.3}}) {
    SCOPED_TRACE(testing::PrintToString(pauses));
    Choose({"Collection"});
    TapAtOnce({110, 480}, {});
    EXPECT_EQ(CurrentScene(), "CollectibleDetail");
    TapAtOnce({50, 72}, pauses);
    EXPECT_EQ(CurrentScene(), "HomeMenu");
  }
}

// The button that removes a row stands for the next one as soon as it has done so.
TEST_F(HastyTapsTest, ADoubleTapRemovesOneRow) {
  const auto countShowcase = [] {
    return Scenes::Find<FilteredPagedRemovableCollectiblesController>()->GetCollectibleIds().size();
  };
  const auto countSearches = [] {
    return SearchHistory::Get(SearchHistory::Source::Sets).GetSearches().size();
  };
  const auto countItems = [] { return Scenes::Find<PostEntryPopup>()->GetData().size(); };
  // Fill brings the screen to a state with rows to remove, and Count asks the object that holds
  // the list instead of counting what is drawn.
  const struct {
    const char* Screen;
    std::function<void()> Fill;
    const char* Button;
    std::function<size_t()> Count;
  } cases[] = {{"CuratedCollections", [] { Choose({"Golden shelf", "@Actions/Menu", "Edit"}); },
                "@Card/Remove", countShowcase},
               {"SetCollection",
                [] {
                  for (const char* words : {"one", "two", "three"})
                    SearchHistory::Get(SearchHistory::Source::Sets).AddTerm(words, false);
                  Choose({"@Find/Search"});
                },
                "@Item/Remove", countSearches},
               {"CollectorTimelinePostCreation",
                [] {
                  Choose({"Agree"});
                  Scenes::Find<PostEntryPopup>()->SetItems({{RedeemableItemType::Collectible, "card-1"},
                                                            {RedeemableItemType::Collectible, "card-2"},
                                                            {RedeemableItemType::Collectible, "card-3"}});
                },
                "@Item/Remove", countItems}};
  for (const auto& test : cases) {
    SCOPED_TRACE(test.Screen);
    Open(*ScreenCatalogue::Find(test.Screen));
    test.Fill();
    const size_t count = test.Count();
    // With three rows or more, a second removal would have a row to take, so a double tap that
    // counted twice would show: 3 must become 2, not 1.
    ASSERT_GE(count, 3U) << DescribeScreen();
    TapAtOnce(PlaceOf(test.Button), {0.15});
    EXPECT_EQ(test.Count(), count - 1);
  }
}
}  // namespace
}  // namespace Corvid
