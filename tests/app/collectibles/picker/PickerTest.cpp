// Pickers: cards are chosen for whoever asks, in a popup over its page or on a screen of their own.
#include "app/collectibles/picker/CollectiblesSelectionController.h"
#include "app/collectibles/picker/CollectiblesSelectionPopupController.h"
#include "app/collectibles/picker/CollectiblesSelectionPreviewController.h"
#include "app/collectibles/picker/CollectiblesSelectionSceneData.h"
#include "app/collectibles/removable/PagedRemovableCollectiblesController.h"
#include "app/collectibles/slots/CollectibleSelectionController.h"
#include "app/ui/navigation/NavigationManager.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/controls/Button.h"
#include "tests/app/collectibles/collection/CollectionStage.h"

namespace Corvid {
namespace {
using testing::ElementsAre;
using testing::IsEmpty;

// Lets a page ask for cards and checks what can be chosen, when the choice may be accepted and
// what the asker is told. A request goes in through the popup's Show, through Ask straight to the
// picker, or with a screen opened by the navigator. The answer comes back to a callback, which
// Note turns into a line in outcomes, so tests can check who was answered and in which order.
// OpenPage fills the references that the helpers use, so it has to run again after a restart.
class PickerTest : public CollectionStage {
 protected:
  void SetUp() override {
    StartSignedIn();
    OpenPage();
  }
  void OpenPage() {
    page = Await(Scenes::Load("samples/CardPicker"))->GetRoots().front();
    // Searched among inactive objects too, because the popup is hidden until someone asks.
    popup = page->GetBelow<CollectiblesSelectionPopupController>(Inactive::Too);
    picker = page->GetBelow<CollectiblesSelectionController>(Inactive::Too);
    collection = page->GetBelow<CollectionController>(Inactive::Too);
    Settle();
  }

  void Press(int card, const std::string& button) const {
    Tap(Cards().at(card)->GetObject()->Named(button));
    Settle();
  }
  bool CanPress(const std::string& button) const {
    return page->Named(button)->Get<Button>()->IsInteractable();
  }
  double SheetHeight() const { return Rectangle::Of(*popup->GetObject()->Child("Sheet"))->GetHeight(); }
  int CountChosenShown() const {
    // Counts only visible cards, and each chosen copy is a card of its own here.
    return int(page->Child("Chosen")->GetAllBelow<CollectibleController>().size());
  }

  // Outcomes are noted under the name of who asked.
  SelectionCompleted<CardCounts> Note(const std::string& name) {
    return {&*page, [this, name](const CardCounts& cards, GeneralResponseCode code, const std::string&) {
              // Every code other than SUCCESS is noted as cancelled, so a failure looks the same
              // as a cancellation in outcomes.
              outcomes.push_back(name + (code == GeneralResponseCode::SUCCESS
                                             ? " got " + std::to_string(cards.GetTotal())
                                             : " cancelled"));
            }};
  }
  static CollectiblesSelectionData OwnCards() {
    return {
        .InitializationData = {.collectibleCreationData = {.LayerTypes = {CollectibleLayerType::Selection}}},
        .CollectionModes = {{ScreenTypes::MY_COLLECTION, "Cards/My Cards"},
                            {ScreenTypes::MY_FAVORITED, "Cards/Favorites"}}};
  }
  // Asks the picker alone, without its popup.
  void Ask(const std::string& name, CollectiblesSelectionData request) {
    // Called on the reference, this only makes the popup's object visible. A request of the
    // popup's own would go through popup->Show.
    popup.Show(true);
    // The task and the callback are passed as parameters and not captured: a coroutine keeps its
    // parameters, while the lambda itself is gone once this statement ends.
    Forget([](Task<CollectiblesSelection> chosen, SelectionCompleted<CardCounts> tell) -> Task<> {
      const CollectiblesSelection result = co_await chosen;
      tell(result.Selected, result.Code, result.Message);
    }(picker->SelectCollectiblesAsync(std::move(request)), Note(name)));
    Settle();
  }

  Ref<SceneObject> page;
  Ref<CollectiblesSelectionPopupController> popup;
  Ref<CollectiblesSelectionController> picker;
  std::vector<std::string> outcomes;
};

TEST_F(PickerTest, AChoiceIsAcceptedOrLeftAndTheCounterKnowsTheCopiesFromBefore) {
  Choose({"Choose cards"});
  Press(1, "Add");
  EXPECT_FALSE(CanPress("Accept")) << "the page wants two";
  Press(1, "More");
  Press(2, "Add");
  Choose({"Take these"});
  // Two copies of card 1 and one of card 2.
  EXPECT_EQ(CountChosenShown(), 3);
  EXPECT_FALSE(popup->GetObject()->IsActive());

  Choose({"Choose cards"});
  // The three copies accepted before are where the new choice starts, and as long as it equals
  // them there is nothing to accept.
  EXPECT_TRUE(Shows("3/9"));
  EXPECT_FALSE(CanPress("Accept"));
  Choose({"Cancel"});
  EXPECT_FALSE(popup->GetObject()->IsActive()) << "nothing had changed, so nothing is asked";

  Choose({"Choose cards"});
  // Takes the single copy of card 2 out again, which makes the count 2 of 9.
  Press(2, "Tick");
  Choose({"@Buttons/Cancel"});
  EXPECT_TRUE(Shows("Leave without these changes? Your choice will be lost."));
  // Going back closes only the question. The picker stays open with the changed choice.
  PressBack();
  Settle();
  EXPECT_TRUE(Shows("2/9"));
  Choose({"@Buttons/Cancel", "Confirm"});
  EXPECT_FALSE(popup->GetObject()->IsActive());
  // The change was given up, so the page still shows the three from the first time.
  EXPECT_EQ(CountChosenShown(), 3);
}

TEST_F(PickerTest, ThePopupIsAsLargeAsItsCallerLeftIt) {
  Choose({"Choose cards"});
  const double small = SheetHeight();
  Choose({"@Sheet/Edge"});
  EXPECT_EQ(SheetHeight(), small + 430);
  Choose({"@Buttons/Cancel"});

  Restart();
  StartSignedIn();
  OpenPage();
  Choose({"Choose cards"});
  // The size was stored on the first visit, so it outlasts the restart.
  EXPECT_EQ(SheetHeight(), small + 430);
  popup->Show({{.MinMargin = 300, .SettingsKey = "somebody else"}, OwnCards()});
  Settle();
  // Another settings key doesn't take over the page's stored size. The sheet ends up 300, the
  // margin asked for, below the enlarged one: 430 - 300 = 130 above the small one.
  EXPECT_EQ(SheetHeight(), small + 130);
}

TEST_F(PickerTest, EachShowingIsAnsweredOnceAndOnlyTheLatestHides) {
  // A token made by default can never be stopped, so only the showings that pass one can be ended
  // from outside.
  const auto show = [&](const std::string& name, std::stop_token token = {}) {
    popup->Show({{.OnComplete = Note(name), .CancellationToken = token}, OwnCards()});
    Settle();
  };
  show("first");
  show("second");
  EXPECT_THAT(outcomes, ElementsAre("first cancelled"));
  // The first showing's end must not hide the popup, which by now belongs to the second.
  EXPECT_TRUE(popup->GetObject()->IsActive() && !Cards().empty());

  std::stop_source outside;
  show("third", outside.get_token());
  outside.request_stop();
  Settle();
  EXPECT_FALSE(popup->GetObject()->IsActive());
  // This token was stopped before the showing began, so it is cancelled at once and the popup
  // stays hidden.
  show("fourth", outside.get_token());
  EXPECT_FALSE(popup->GetObject()->IsActive());

  // Who hears that it is over may ask again at once.
  popup->Show({{.OnComplete = {&*page,
                               [&](const CardCounts&, GeneralResponseCode, const std::string&) {
                                 popup->Show({{.OnComplete = Note("sixth")}, OwnCards()});
                               }}},
               OwnCards()});
  Settle();
  // Replacing the fifth showing runs its callback, which asks for the sixth while the seventh is
  // still being set up. The sixth is then the latest, so the seventh is cancelled and the sixth
  // stays open. The fifth notes nothing, so it is absent from the list.
  show("seventh");
  EXPECT_THAT(outcomes, ElementsAre("first cancelled", "second cancelled", "third cancelled",
                                    "fourth cancelled", "seventh cancelled"));
  Press(0, "Add");
  Choose({"Take these"});
  EXPECT_EQ(outcomes.back(), "sixth got 1");
  EXPECT_FALSE(popup->GetObject()->IsActive());

  show("eighth");
  // Even when the popup is destroyed while open, whoever asked still has to get an answer.
  popup.Destroy();
  Settle();
  EXPECT_EQ(outcomes.back(), "eighth cancelled");
}

TEST_F(PickerTest, AcceptFollowsLeastMostAndWhatWasChosenBefore) {
  // A first request only fills the list, so that there is a card to build the earlier choice from.
  Ask("nobody", OwnCards());
  CardCounts before;
  before.Set(Cards().at(1)->GetModel(), 2);
  // Two copies are chosen beforehand, and one more makes three. Normally an unchanged choice can't
  // be accepted, but AcceptsAny allows it. In the third row the least of 5 is above the most of 3,
  // and three are enough. In the fourth neither 2 nor 3 reaches 5, and AcceptsAny doesn't help. In
  // the last, 2 is too few and 3 is just enough.
  const struct {
    std::optional<int> Most, Fewest;
    bool AcceptsAny, CanAcceptAtOnce, CanAcceptOneMore;
  } cases[] = {{{}, {}, false, false, true},
               {{}, {}, true, true, true},
               {3, 5, false, false, true},
               {9, 5, true, false, false},
               {{}, 3, false, false, true}};
  for (const auto& each : cases) {
    CollectiblesSelectionData request = OwnCards();
    request.SelectCount = each.Most;
    request.MinimumSelectCount = each.Fewest;
    request.AcceptOnAnyCollectible = each.AcceptsAny;
    request.SelectedCollectibles = before;
    Ask("nobody", std::move(request));
    EXPECT_EQ(CanPress("Accept"), each.CanAcceptAtOnce);
    Press(0, "Add");
    EXPECT_EQ(CanPress("Accept"), each.CanAcceptOneMore);
  }
}

TEST_F(PickerTest, CardsWithAllTheirCopiesBlockedStayVeiled) {
  Ask("nobody", OwnCards());
  const auto card = [&](int index) { return Cards().at(index)->GetModel(); };
  // The case of card 1 depends on this: three copies are owned, but at most two may be used, so
  // blocking two blocks all that count. Card 3 has one copy blocked and must stay free.
  ASSERT_EQ(card(1)->GetOwnedCount(), 3);
  CollectiblesSelectionData request = OwnCards();
  request.MaxInstanceCount = 2;
  request.BlockedCollectibles = {{card(0)->GetId(), 1}, {card(1)->GetId(), 2}, {card(3)->GetId(), 1}};
  request.OnAutoSelect = {&*page, [card](std::stop_token) -> Task<CollectibleModels> {
                            return [](CollectibleModels cards) -> Task<CollectibleModels> {
                              co_return cards;
                            }({card(0), card(2)});
                          }};
  // Both requests share this object, so blocks kept from the first would show up in the second.
  const auto selection = std::make_shared<CollectibleSelectionController>();
  request.CollectibleSelectionController = selection;
  Ask("nobody", std::move(request));
  const auto isBlocked = [&](int index) {
    return Cards().at(index)->GetObject()->Named("Blocked")->IsActive();
  };
  Choose({"Choose for me"});
  // Cards 0 and 2 are suggested, but card 0 is blocked, so only the copies of card 2 are counted.
  EXPECT_EQ(picker->GetSelectedCount(), card(2)->GetOwnedCount()) << "a blocked card isn't suggested";
  Choose({"Clear"});
  EXPECT_TRUE(isBlocked(0) && isBlocked(1) && !isBlocked(2) && !isBlocked(3));

  request = OwnCards();
  request.CollectibleSelectionController = selection;
  Ask("nobody", std::move(request));
  EXPECT_FALSE(isBlocked(0)) << "what is blocked is said anew each time";
}

TEST_F(PickerTest, AutoSelectTurnsIntoDeselectAndAFailureChoosesNothing) {
  Ask("nobody", OwnCards());
  const CollectibleModels candidates{Cards().at(0)->GetModel(), Cards().at(1)->GetModel()};
  CollectiblesSelectionData request = OwnCards();
  request.SelectCount = 2;
  bool fails = true;
  // Reads the flag at each press, so the same request first fails and later succeeds. The
  // exception is thrown inside a coroutine and so comes out when its task is awaited.
  request.OnAutoSelect = {&*page, [&](std::stop_token) {
                            return [](bool fail, CollectibleModels cards) -> Task<CollectibleModels> {
                              if (fail) throw std::runtime_error("no candidates today");
                              co_return cards;
                            }(fails, candidates);
                          }};
  Ask("nobody", std::move(request));
  AllowErrors("no candidates today");
  Choose({"Choose for me"});
  EXPECT_TRUE(Shows("0/2"));
  fails = false;
  Choose({"Choose for me"});
  EXPECT_TRUE(Shows("2/2"));
  // After the automatic choice the button has turned into one that takes it back.
  Choose({"Clear"});
  EXPECT_TRUE(Shows("0/2"));

  Search("voss");
  EXPECT_FALSE(CanPress("AutoSelect"));
  Choose({"My cards", "Favourites"});
  EXPECT_TRUE(CanPress("AutoSelect")) << "the other list isn't searched";
}

// Tries the picker as a screen of its own, with a bare object as the page that gets the answers.
// The sample page isn't loaded, so popup and picker stay unset and helpers that need them, such as
// Ask and SheetHeight, can't be used here.
class PickerScreenTest : public PickerTest {
 protected:
  void SetUp() override { MakePage(); }
  void MakePage() {
    StartSignedIn();
    page = SceneObject::Make("Page");
  }
  void OpenScreen(std::vector<ViewMode> layouts = {}) {
    CollectiblesSelectionSceneData request{OwnCards(), Note("page")};
    request.PreviewModes = std::move(layouts);
    Navigator::Open(LayoutDefinitions::GetCollectiblesSelectionScreen("Cards/CHOSEN", std::move(request)));
    Settle();
    // The navigator builds the screen, so the collection is found by going up from the text in its
    // search field.
    collection = FindText("Name, team or set")->GetObject()->GetAbove<CollectionController>();
  }
  Ref<PagedRemovableCollectiblesController> Preview() const {
    // The preview lies beside the collection under the same parent, and is hidden until the choice
    // is looked through.
    return collection->GetObject()->GetParent()->GetBelow<PagedRemovableCollectiblesController>(
        Inactive::Too);
  }
  std::vector<Ref<Button>> RemoveButtons() const {
    std::vector<Ref<Button>> buttons = Preview()->GetObject()->GetAllBelow<Button>();
    std::erase_if(buttons,
                  [](const Ref<Button>& button) { return button->GetObject()->GetName() != "Remove"; });
    return buttons;
  }
  static int CountScreens() { return NavigationManager::Instance()->CountScreens(); }
};

TEST_F(PickerScreenTest, ItStepsBackOnceHoweverItEnds) {
  Open();
  // Each way of leaving has to come back to this count: a higher one means the picker is still
  // there, a lower one that it stepped back twice.
  const int before = CountScreens();
  OpenScreen();
  Press(0, "Add");
  Choose({"Take these"});
  EXPECT_THAT(outcomes, ElementsAre("page got 1"));
  EXPECT_EQ(CountScreens(), before);

  OpenScreen();
  PressBack();
  Settle();
  EXPECT_THAT(outcomes, ElementsAre("page got 1", "page cancelled"));
  EXPECT_EQ(CountScreens(), before);

  OpenScreen();
  NavigationManager::Instance()->NavigateBack();
  Settle();
  EXPECT_EQ(outcomes.size(), 2u) << "whoever left it otherwise is told nothing";
  EXPECT_EQ(CountScreens(), before);
}

TEST_F(PickerScreenTest, TheChoiceIsLookedThroughInTheLayoutSeenLast) {
  OpenScreen({ViewMode::GRID, ViewMode::ICONS});
  EXPECT_FALSE(FindText("See your choice")->GetObject()->GetAbove<Button>()->IsInteractable());
  Press(1, "Add");
  Press(1, "More");
  Press(2, "Add");
  Choose({"See your choice"});
  EXPECT_EQ(Preview()->GetViewMode(), ViewMode::GRID) << "rows aren't offered";

  // Each tap takes one copy, and the last takes the card.
  for (const size_t left : {2u, 1u}) {
    // Card 1 has two copies and card 2 has one. The first tap leaves one of each and so two
    // buttons; the second takes the last copy of card 1 and its button.
    EXPECT_EQ(RemoveButtons().size(), 2u);
    Tap(RemoveButtons().front()->GetObject());
    Settle();
    EXPECT_EQ(RemoveButtons().size(), left);
  }

  int refreshes = 0;
  const auto preview = Preview()->GetObject()->Get<CollectiblesSelectionPreviewController>();
  preview->RefreshSelected.Add(&*page, [&] { ++refreshes; });
  Drag({0, -400}, 0.3, 0.2);
  Drag({0, 400}, 0.3, 0.2);
  // Of the two opposite drags only one may ask for a refresh.
  EXPECT_EQ(refreshes, 1);

  Choose({"@Head/Mode"});
  PressBack();
  Settle();
  Press(0, "Add");
  Choose({"See your choice"});
  EXPECT_EQ(Preview()->GetViewMode(), ViewMode::ICONS);
  // The name is read before the tap, since the tap leads away from the preview.
  const std::string second =
      preview->GetObject()->GetAllBelow<CollectibleController>()[1]->GetModel()->GetFullName();
  Tap(preview->GetObject()->GetAllBelow<CollectibleController>()[1]->GetObject());
  Settle();
  EXPECT_TRUE(Shows(second));
  NavigationManager::Instance()->NavigateBack();
  Settle();
  Choose({"Take these"});
  // One copy of card 2 was left after the removals, and card 0 was added afterwards. Looking at a
  // card and coming back changed nothing.
  EXPECT_THAT(outcomes, ElementsAre("page got 2"));

  Restart();
  MakePage();
  OpenScreen({ViewMode::LIST, ViewMode::ICONS});
  Press(1, "Add");
  Choose({"See your choice"});
  // The layout last seen is remembered across the restart and comes before LIST, though LIST is
  // offered first.
  EXPECT_EQ(Preview()->GetViewMode(), ViewMode::ICONS);
}
}  // namespace
}  // namespace Corvid
