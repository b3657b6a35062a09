// The lineup editor as collectors use it: they fill slots, change their minds, save, and are told why not.
#include <gmock/gmock.h>
#include <random>

#include "app/collectibles/cards/CollectibleController.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/contests/IContestsService.h"
#include "app/contests/lineup/ContestCardList.h"
#include "app/contests/lineup/ContestCardSelectionController.h"
#include "app/contests/lineup/ContestLineupSlotsView.h"
#include "app/contests/lineup/ContestSlotTitle.h"
#include "app/net/ServiceLocator.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/InputBlock.h"
#include "engine/base/Time.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/controls/Button.h"
#include "tests/app/AppTest.h"

namespace Corvid {
namespace {
// Taps through the lineup editor and then asks the contests service what was really saved. Open
// waits for the slots to be built, and the helpers that tap wait with Rest until input is free
// again, as moving cards would keep Settle from ending. Slots are counted from 0 here, and cards
// from the left of the screen. A contest has to be joined before its editor is opened. Faults are
// set before the save that they are meant for.
constexpr char LIMITED[] = "contest-5", UNLIMITED[] = "contest-2";  // three swaps; not entered yet

class LineupEditorTest : public AppTest {
 protected:
  using Slots = Ref<ContestLineupSlotsView>;

  void SetUp() override {
    StartSignedIn();
    SetUtcNow(UtcNow());
  }

  // Asks the service anew, so it shows what was saved and not what the editor has on screen. It
  // throws for a contest that the user isn't in.
  static std::shared_ptr<const IJoinedContestDetailedInfo> Entry(const std::string& contestId) {
    const auto found =
        Await(ServiceLocator::GetContestsService()->GetJoinedContestsDetailedInfo({contestId}));
    return found.Value.at(0);
  }
  // Joins the first contest of that title that still enrols and answers its id. If there is none,
  // the test is marked as failed and goes on with an empty id.
  static std::string Enter(std::string_view title) {
    const Ref<IContestsService> contests = ServiceLocator::GetContestsService();
    for (const auto& contest : Await(contests->GetUpcomingContestsDetailedInfo()).Value)
      if (contest->Title == title && contest->State == ContestState::ENROLLING) {
        EXPECT_EQ(Await(contests->JoinContest(contest->Id)).Code, JoinContestResultCode::SUCCESS);
        return contest->Id;
      }
    ADD_FAILURE() << "no contest " << title;
    return {};
  }
  static void Open(const std::string& contestId, std::optional<int> slotIndex = 0) {
    Navigator::Open(LayoutDefinitions::GetContestLineupEditorScreen(contestId, slotIndex, false));
    // An ASSERT in a helper leaves that helper and not the test, so the steps after a failed Open
    // still run.
    ASSERT_TRUE(Reach(&LineupEditorTest::HasSlots));
    Rest();
  }
  // The view can be there before its slots are, so the first slot is asked for too.
  static bool HasSlots() {
    const Slots slots = Scenes::Find<ContestLineupSlotsView>();
    return slots && slots->GetView(0);
  }
  // Waits without Settle, since the cards in sight never come to rest.
  static void Rest() {
    // The half second comes first because a tap may block input a moment later. Checking at once
    // could find it still free.
    Pass(0.5);
    ASSERT_TRUE(Reach([] { return !InputBlock::IsBlocking(); }));
  }
  static bool IsOpen() { return bool(Scenes::Find<ContestCardSelectionController>()); }
  static void Choose(const std::string& text) {
    Tap(text);
    Rest();
  }

  static Ref<SceneObject> PartOf(int slot, const char* path) {
    return Scenes::Find<ContestLineupSlotsView>()->GetView(slot)->GetObject()->Child(path);
  }
  // A slot has no card as long as its empty place is active.
  static bool IsFilled(int slot) { return !PartOf(slot, "Room/Place/Empty")->IsActive(); }
  static void TapIn(int slot, const char* part) {
    Tap(PartOf(slot, part));
    Rest();
  }
  static void Add(int slot) { TapIn(slot, "Room/Place/Add"); }
  static void TakeOut(int slot) { TapIn(slot, "Room/Place/Clear"); }
  // Answers a card in view, counted from the left, as soon as it can be tapped. It may be used up.
  static Ref<SceneObject> AwaitCard(size_t number) {
    // The order in the tree needn't be that on the screen, so cards are sorted by where their
    // middle lies.
    const auto middleOf = [](const Ref<CollectibleController>& card) {
      return Rectangle::Of(*card->GetObject())->GetOnScreen().Center().X;
    };
    const auto findCards = [middleOf] {
      auto cards =
          Scenes::Find<ContestCardSelectionController>()->GetObject()->GetAllBelow<CollectibleController>();
      std::erase_if(cards, [&](const auto& card) {  // those that wait for their next use lie beside it
        return middleOf(card) < 0 || middleOf(card) > Screen::GetPixels().X;
      });
      std::ranges::sort(cards, {}, middleOf);
      return cards;
    };
    // Enough cards must be in view and the wanted one loaded, or a tap could miss it or hit a card
    // that is still changing.
    EXPECT_TRUE(Reach([&] {
      const auto cards = findCards();
      return !InputBlock::IsBlocking() && cards.size() > number && cards[number]->IsFinishedLoading();
    }));
    // The cards are looked up again, as the wait keeps none of them. If it ran out, at throws.
    return findCards().at(number)->GetObject();
  }
  static void PickCard(size_t number) {
    Tap(AwaitCard(number));
    Rest();
  }
  // Fills a slot with the first card that isn't used up.
  static void Fill(int slot, size_t from = 0) {
    // Tapping a used-up card leaves the slot empty, so the next one is tried. If cards 0 and 1 are
    // used up, card 2 fills it. The slot has to be the selected one, or the cards go elsewhere. A
    // filled slot is left alone.
    for (size_t number = from; !IsFilled(slot); ++number) PickCard(number);
  }
  // The counter lies beside the slots under the same parent, not within them.
  static std::string ShownSwaps() {
    return Scenes::Find<ContestLineupSlotsView>()
        ->GetObject()
        ->GetParent()
        ->Child("Swaps/Count")
        ->Get<Text>()
        ->GetText();
  }
  static void Save() {
    Choose("Save lineup");
    // Not every save asks for confirmation, so the answer is given just when the question is
    // there.
    if (Shows("Yes")) Choose("Yes");
    Settle();
  }

  // The seed is fixed, so a failure can be repeated with the same edits.
  std::mt19937 chances{7};
  // Gives 0 to count - 1. The count must not be 0, or the upper end would wrap around.
  size_t Chance(size_t count) { return std::uniform_int_distribution<size_t>(0, count - 1)(chances); }
  // Makes one step as a user might: a filled slot is emptied, and an empty one is selected if it
  // offers to be. Then, three times out of four, one of the first three cards is tapped while the
  // cards are open. It may be used up and change nothing.
  void EditAtRandom(int slotCount) {
    const int slot = int(Chance(size_t(slotCount)));
    if (IsFilled(slot))
      TakeOut(slot);
    else if (PartOf(slot, "Room/Place/Add")->IsActive())
      Add(slot);
    if (Scenes::Find<ContestCardSelectionController>()->IsActive() && Chance(4) > 0) PickCard(Chance(3));
    if (Shows("Too many swaps")) Choose("OK");
  }
  void ExpectTheSwapsThatAreShownToBeLeft(const std::string& contestId) {
    // The second round starts from what the first one saved, so swaps that were already used are
    // part of the count.
    for (int round = 0; round < 2; ++round) {
      // Once the swaps have run out the editor offers no edits, so there is nothing left to
      // compare.
      if (!Entry(contestId)->IsLineupEditable()) return;
      Open(contestId);
      const int slotCount = int(Entry(contestId)->LineupSlots.size());
      // At least four edits are made, and more while the count is below zero. With "-1" on screen
      // the lineup can't be saved, so chance has to undo a swap first.
      for (int edit = 0; edit < 4 || ShownSwaps().starts_with('-'); ++edit) EditAtRandom(slotCount);
      ASSERT_TRUE(Sees("Save lineup")) << DescribeScreen();
      const std::string shown = ShownSwaps();
      const auto button = FindText("Save lineup")->GetObject()->GetAbove<Button>();
      // If the edits ended where they began there is nothing to save. The editor is left by going
      // back, and the count has to agree all the same.
      if (button->IsInteractable()) {
        Save();
        EXPECT_FALSE(IsOpen()) << contestId;
      } else {
        PressBack();
        Settle();
      }
      // The text from the saved entry is set against the one that the editor showed before the
      // save.
      EXPECT_EQ(GetSwapsLeftText(*Entry(contestId)->ContestDefinition), shown) << contestId << " " << round;
    }
  }
};

TEST_F(LineupEditorTest, TheSwapsThatItShowsAreThoseThatTheServersLeave) {
  ASSERT_EQ(Await(ServiceLocator::GetContestsService()->JoinContest(UNLIMITED)).Code,
            JoinContestResultCode::SUCCESS);
  const std::string quickPlay = Enter("One Shot");
  for (const std::string& contest : {std::string(LIMITED), std::string(UNLIMITED), quickPlay}) {
    // The start of one contest moves the clock for all of them, so it is put back before the next.
    const DateTime before = UtcNow();
    ExpectTheSwapsThatAreShownToBeLeft(contest);
    SetUtcNow(Entry(contest)->ContestDefinition->Time + TimeSpan::FromHours(1));
    ExpectTheSwapsThatAreShownToBeLeft(contest);
    // Chance may leave every card in its place.
    const auto hasSwapped = [] { return Entry(LIMITED)->ContestDefinition->CardSwapCount > 0; };
    // Five more tries make it likely that a swap is counted in the contest with a limit. Without
    // one, the comparison would have held for untouched counts alone.
    for (int more = 0; more < 5 && contest == LIMITED && !hasSwapped(); ++more)
      ExpectTheSwapsThatAreShownToBeLeft(contest);
    SetUtcNow(before);
  }
  EXPECT_GT(Entry(LIMITED)->ContestDefinition->CardSwapCount, 0);
}

TEST_F(LineupEditorTest, ATapFillsASlotAndGoesOnToTheNextEmptyOne) {
  Open(LIMITED, 1);
  // The first tap fills slot 1 and selects slot 2, which the second tap fills. Slot 0 is empty too
  // but lies before them, so it is left for later.
  PickCard(0);
  PickCard(0);
  EXPECT_TRUE(!IsFilled(0) && IsFilled(1) && IsFilled(2) && !IsFilled(3));
  // After slot 4 the search for an empty slot has to come round to 0. Once all are filled, the
  // cards to choose from close.
  for (const int slot : {3, 4, 0}) Fill(slot);
  EXPECT_FALSE(Shows("Cards you can play"));
  // The strongest cards come first. This contest takes them up to exactly 1.5.
  EXPECT_TRUE(Shows("1.5x"));
  Save();
  EXPECT_FALSE(IsOpen());
  EXPECT_TRUE(Entry(LIMITED)->IsInitialized);
}

TEST_F(LineupEditorTest, AnEditOutlivesRefreshesACardsOwnScreenAndAFailedSave) {
  AllowErrors();
  Open(LIMITED);
  PickCard(0);
  // Long enough for the contest to be refreshed, which must not replace the unsaved card with the
  // saved, empty slot.
  Pass(35);
  EXPECT_TRUE(IsFilled(0));
  // The card's own screen covers the editor, and going back has to find the edit as it was.
  Tap(PartOf(0, "Room/Place/Card"));
  Settle();
  EXPECT_FALSE(Shows("Save lineup"));
  PressBack();
  Settle();
  EXPECT_TRUE(IsFilled(0));

  Fault("contests://contest_instances/update_lineup", "status 500");
  Save();
  ASSERT_TRUE(Shows("That didn't work"));
  Choose("OK");
  EXPECT_TRUE(IsFilled(0));
  // The fault was for one request, so the same lineup goes through now without being filled again.
  Save();
  EXPECT_TRUE(Entry(LIMITED)->LineupSlots.at(0).IsAssigned());
}

TEST_F(LineupEditorTest, ASaveThatWentThroughUnheardIsNotAskedForAgain) {
  AllowErrors();
  Open(LIMITED);
  PickCard(0);
  // The servers store the lineup but their answers get lost, so the editor first has to take the
  // save for failed.
  Fault("contests://contest_instances/update_lineup", "answer lost", 3);
  Save();
  Choose("OK");
  // A refresh brings the stored lineup. It equals the one on screen, so there is nothing left to
  // save.
  Pass(6);
  const auto save = FindText("Save lineup")->GetObject()->GetAbove<Button>();
  EXPECT_TRUE(IsFilled(0));
  EXPECT_FALSE(save->IsInteractable());
  // The next card goes into another slot, which makes the lineup differ from the stored one again.
  PickCard(0);
  EXPECT_TRUE(save->IsInteractable());
}

TEST_F(LineupEditorTest, ASecondTapOnACardFillsNoOtherSlot) {
  Open(LIMITED);
  PickCard(0);
  // The place is remembered before the taps, since the card may move away after the first. The
  // second tap then lands on whatever lies there, without a Rest in between.
  const Vector2 place = Rectangle::Of(*AwaitCard(0))->GetOnScreen().Center();
  for (int tap = 0; tap < 2; ++tap) Tap(place);
  Rest();
  EXPECT_TRUE(IsFilled(1));
  // Had the second tap counted, its card would have gone into slot 2, the next empty one.
  EXPECT_FALSE(IsFilled(2));
}

TEST_F(LineupEditorTest, OfAContestThatIsOverItSaysWhyAndGoes) {
  const std::pair<const char*, const char*> CLOSED[] = {
      {"contest-8", "This contest won't take place. You get back what you paid to enter."},
      {"contest-6", "The results are in. Here you see how you did."}};
  for (const auto& [contest, words] : CLOSED) {
    Open(contest);
    EXPECT_TRUE(Sees(words)) << contest;
    Choose("OK");
    Settle();
    EXPECT_FALSE(IsOpen()) << contest;
  }
}

TEST_F(LineupEditorTest, EachRefusalHasItsOwnWords) {
  AllowErrors();
  Open(LIMITED);
  PickCard(0);
  // The last of these closes the editor, so it has to stay at the end. After the others the lineup
  // is kept and can be saved again.
  const std::pair<int, const char*> REFUSALS[] = {
      {13207, "You don't have enough swaps left for this. Take out some of the new cards."},
      {13215, "The boost of one of these cards is too high for this contest. Take another one."},
      {13216, "One of these cards stands in more slots than this contest allows."},
      {13217, "You no longer have one of these cards. Replace it, then save again."},
      {13214, "The games are over, so the lineup can't be changed any more."}};
  for (const auto& [code, words] : REFUSALS) {
    ASSERT_TRUE(IsOpen()) << code;
    // Each refusal is meant for the one save that follows, and the lineup remains unsaved for the
    // next round.
    Fault("contests://contest_instances/update_lineup", "code " + std::to_string(code));
    Save();
    EXPECT_TRUE(Shows(words)) << code;
    Choose("OK");
  }
  EXPECT_FALSE(IsOpen()) << "there is nothing to change any more";
}

TEST_F(LineupEditorTest, OnceTheContestStartsSwapsCountAndRunOut) {
  Open(LIMITED);
  // All five slots are saved before the start, so that any other card put in later counts as a
  // swap.
  for (int slot = 0; slot < 5; ++slot) Fill(slot);
  Save();
  Open(LIMITED);
  EXPECT_TRUE(Shows("Swaps after the start"));
  const DateTime start = Entry(LIMITED)->ContestDefinition->Time;
  // The start passes while the editor is open: three seconds before it, five seconds go by. The
  // label has to change without reopening.
  SetUtcNow(start - TimeSpan::FromSeconds(3));
  Pass(5);
  EXPECT_TRUE(Shows("Swaps left"));
  for (int slot = 0; slot < 3; ++slot) {
    // Slots 0, 1 and 2 begin with 3, 2 and 1 swaps left.
    const std::string left = std::to_string(3 - slot);
    ASSERT_EQ(ShownSwaps(), left);
    // To put the former card back costs nothing.
    for (size_t from = 0; ShownSwaps() == left; ++from) {
      // If the card put in is the former one, the count stays as it was. The next try begins one
      // card further, until another card uses up a swap.
      TakeOut(slot);
      Fill(slot, from);
    }
  }
  EXPECT_EQ(ShownSwaps(), "0");
  // The save includes an emptied slot, yet with no swaps left the lineup is closed when the editor
  // opens again.
  TakeOut(3);
  Save();
  SetUtcNow(start + TimeSpan::FromMinutes(5));
  Open(LIMITED);
  EXPECT_TRUE(Shows("Lineup is set"));
  Choose("OK");
  EXPECT_FALSE(IsOpen());
}

TEST_F(LineupEditorTest, AStartThatWasMissedShowsOnTheWayBack) {
  Open(LIMITED);
  PickCard(0);
  Tap(PartOf(0, "Room/Place/Card"));
  Settle();
  // The contest starts while the card's screen covers the editor, so the editor has to catch up
  // when it comes back.
  SetUtcNow(Entry(LIMITED)->ContestDefinition->Time + TimeSpan::FromMinutes(5));
  PressBack();
  Settle();
  // The card was picked before the start and not saved. It has to survive the change.
  EXPECT_TRUE(IsFilled(0));
  EXPECT_TRUE(Shows("Swaps left after this lineup"));
}

TEST_F(LineupEditorTest, SlotsForSeveralPositionsHaveTheNameOfTheirGroup) {
  const std::string guards[] = {"8a1653c4-de6f-48b4-9717-67236642d5fc",
                                "572bde77-5711-4c86-8d18-b5690cbb84e5"};
  const std::string wing = "ddd20cca-473a-4d4a-8182-f13434eb5e4d";
  // The empty id between the two guards is passed over, and two different guard positions share
  // the title of their group.
  EXPECT_EQ(GetSlotTitle({guards[0], "", guards[1]}), "Guard");
  // The same position twice is still one position, so it keeps its own short name.
  EXPECT_EQ(GetSlotTitle({guards[1], guards[1]}), "RG");
  // A guard and a wing have no group in common, so there is no title, while an unknown position
  // below gets dashes.
  EXPECT_EQ(GetSlotTitle({guards[0], wing}), "");
  EXPECT_EQ(GetSlotTitle({"unknown"}), "---");
  EXPECT_EQ(GetSlotTitle({}), "");
}

TEST_F(LineupEditorTest, CardsForSeveralSlotsFitAtLeastOneOfThem) {
  const auto slot = [](std::vector<std::string> positions, std::vector<std::string> tags) {
    return IContestSlotInfo{.FilterInfo = IContestSlotFilterInfo{
                                .PositionDesignationIdList = std::move(positions), .Tags = std::move(tags)}};
  };
  const auto filters = [](const std::vector<IContestSlotInfo>& slots, std::optional<double> boost = {}) {
    // The filters are joined into one object that keeps their order, so the texts below check the
    // order as well.
    boost::json::object all;
    for (const auto& [key, value] : GetPermanentFiltersFor(slots, boost)) all[key] = value;
    return boost::json::serialize(all);
  };
  // Positions and tags of both slots are merged and each is named once: A, B with B, C gives A, B,
  // C.
  EXPECT_EQ(filters({slot({"A", "B"}, {"x"}), slot({"B", "C"}, {"y", "x"})}, 1.5),
            R"({"designation_id":["A","B","C"],"tags":{"has_any":["x","y"]},"is_scoring":true,)"
            R"("boost":{"le":1.5E0}})");
  // The first slot takes any tags and the second any position. Filtering by "A" would hide cards
  // for the second, and by "x" cards for the first, so both filters are dropped.
  EXPECT_EQ(filters({slot({"A"}, {}), slot({}, {"x"})}), R"({"is_scoring":true})");
  EXPECT_EQ(filters({slot({"A"}, {}), IContestSlotInfo()}), R"({"is_scoring":true})");
  // Without slots or a boost limit, just the demand for scoring cards remains.
  EXPECT_EQ(filters({}), R"({"is_scoring":true})");
}
}  // namespace
}  // namespace Corvid
