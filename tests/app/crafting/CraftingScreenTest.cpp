// The crafting screen as a collector uses it.
#include "app/crafting/CraftingEvents.h"
#include "app/crafting/CraftingManager.h"
#include "app/crafting/hub/CraftingItemComponent.h"
#include "engine/scene/SceneObject.h"
#include "tests/app/store/StoreTest.h"

namespace Corvid {
namespace {
// These tests tap through the crafting screen and check which buttons a recipe's row offers, what
// questions come and how the balances change. Recipe finds a row by its name, Offers looks at one
// button in it, and Press waits for that button before tapping it. Rows are looked up again at
// each use, since searches, filters and new sets change the list.
class CraftingScreenTest : public StoreTest {
 protected:
  static Ref<SceneObject> Recipe(const std::string& name) {
    return FindText(name)->GetObject()->GetAbove<CraftingItemComponent>()->GetObject();
  }
  // A button that isn't offered still exists in its row but is inactive, so the state is read from
  // the tree. The row itself has to be there, or there is nothing to look in.
  static bool Offers(const std::string& recipe, const char* button) {
    return Recipe(recipe)->Named(button)->IsActiveInTree();
  }
  // A button of one recipe, as soon as it is offered: crafts run by the device's clock.
  static void Press(const std::string& recipe, const char* button) {
    // A failed ASSERT leaves only this function, and the test goes on with its next step. The
    // description of the screen shows where it stood.
    ASSERT_TRUE(Reach([&] { return Offers(recipe, button); })) << DescribeScreen();
    Tap(Recipe(recipe)->Named(button));
    Settle();
  }
};

TEST_F(CraftingScreenTest, ExactCardsStartAfterOneQuestionAndGemsEndTheWait) {
  Enter("fusion");
  Press("Five of a Kind", "Start");
  Choose({"Confirm"});
  EXPECT_TRUE(Offers("Five of a Kind", "Running"));
  Press("Five of a Kind", "Skip");
  Choose({"OK"});
  // Skipping costs 60 gems, so 1180 are left.
  EXPECT_EQ(Gems(), 1240 - 60);
  Press("Five of a Kind", "Claim");
  SkipCelebration();
  EXPECT_TRUE(Offers("Five of a Kind", "Start"));
}

TEST_F(CraftingScreenTest, OthersTakeTheCardsThatAreChosenAndConfirmed) {
  Enter("fusion");
  Press("Five of a Kind", "More");
  EXPECT_TRUE(Offers("Five of a Kind", "Details"));
  Tap("Search recipes");
  Type("quick\n");
  Settle();
  EXPECT_FALSE(Shows("Five of a Kind"));
  // The details opened for Five of a Kind must not show up on the recipe that the search brings
  // forward.
  EXPECT_FALSE(Offers("Quick Press", "Details"));
  Press("Quick Press", "Start");
  Choose({"@FirstRow/Back"});
  EXPECT_TRUE(Offers("Quick Press", "Start")) << "the arrow goes back one step, as the key does";
  Press("Quick Press", "Start");
  // Going back from the last step keeps the chosen cards, so they can be taken again without
  // choosing anew.
  Choose({"Choose for me", "Take these", "Back", "Take these", "Craft"});
  Press("Quick Press", "Claim");
  SkipCelebration();
  EXPECT_EQ(Coins(), 24850 + 100);

  Choose({"@Clear", "All", "Ready to claim"});
  EXPECT_TRUE(Shows("Opening Trio"));
  EXPECT_FALSE(Shows("Five of a Kind"));
}

// The list is filtered as soon as the finger is down.
TEST_F(CraftingScreenTest, ATapThatEndsASearchIsForNoOtherRecipeThatTakesThePlace) {
  const auto craftFive = [] {
    const Ref<SceneObject> button = Recipe("Five of a Kind")->Named("Start");
    // The place is measured before the finger goes down and then stays fixed, whatever the list
    // does meanwhile. Dragging from a point to itself is a tap held for 0.12 seconds.
    const Vector2 place = Rectangle::Of(*button)->GetOnScreen().Center();
    Pointer::Drag(place, place, 0.12);
    Settle();
  };
  Enter("fusion");
  Tap("Search recipes");
  Type("o");
  craftFive();
  EXPECT_TRUE(Shows("Confirm")) << "its row has kept it";
  Choose({"Cancel", "o"});
  // With the letter already there the search now reads one, which Five of a Kind doesn't match.
  Type("ne");
  craftFive();
  EXPECT_FALSE(Shows("Five of a Kind"));
  EXPECT_FALSE(Shows("Confirm")) << "for One Over";
}

TEST_F(CraftingScreenTest, WhenASetEndsTheNextComesEvenIfTheLineWasAway) {
  AllowErrors();
  Enter("fusion");
  // Either set may be running when the test starts, so the names are chosen by what is shown.
  const bool isOdd = Shows("Odd Days");
  const char *ending = isOdd ? "Odd Days" : "Even Days", *next = isOdd ? "Even Days" : "Odd Days";
  const char* const recipe = isOdd ? "One Over" : "Two by Two";
  Press(recipe, "Start");
  Fault("crafting://v2/*", "answer lost", 3);
  // This is the next midnight, which ends the set while the question for its recipe is still open.
  SetUtcNow(UtcNow().Date() + TimeSpan::FromDays(1));
  Pass(1.5);
  EXPECT_FALSE(Offers(recipe, "Start"));
  Choose({"Confirm", "OK"});
  EXPECT_FALSE(Shows(ending));
  Pass(30);
  EXPECT_TRUE(Shows(next)) << DescribeScreen();
  EXPECT_FALSE(Shows("OK")) << "nobody has asked for the new recipes";
}
}  // namespace
}  // namespace Corvid
