// Popups in which the user picks, writes or looks at something.
#include "app/core/time/DateTimeUtility.h"
#include "app/ui/popups/AttachWindowPopup.h"
#include "app/ui/popups/GeneratingImagePopup.h"
#include "app/ui/popups/choosers/InputFieldPopup.h"
#include "app/ui/popups/choosers/MenuPopup.h"
#include "app/ui/popups/choosers/PopupDropdown.h"
#include "app/ui/popups/comments/CommentEntryPopup.h"
#include "app/ui/sorting/SortFilterData.h"
#include "engine/device/Recording.h"
#include "engine/scene/Content.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/controls/TextInput.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/input/Input.h"
#include "tests/app/ui/popups/PopupTest.h"

namespace Corvid {
namespace {
// Holds what the tests of choosers share. They compare the notes that the callbacks leave, and
// since taking the notes also empties them, each comparison covers what happened after the last
// one.
class ChooserTest : public PopupTest {
 protected:
  // Reads which of the options are on, from the top: "101".
  std::string ReadToggles() const {
    // One digit for each toggle below the popups, including switches that stand above the options,
    // so the length of the text depends on the kind of popup.
    std::string states;
    for (const Ref<Toggle>& toggle : popups->GetObject()->GetAllBelow<Toggle>())
      states += toggle->IsOn() ? '1' : '0';
    return states;
  }
  // The copy gets a screen with a canvas of its own, so that it can be seen and tapped without any
  // of the app's screens.
  static Ref<SceneObject> Place(const std::string& path) {
    const Ref<SceneObject> screen = SceneObject::Make("Screen");
    screen->Add<Canvas>();
    return Clone(Content::Template(path), screen);
  }
};
}  // namespace

TEST_F(ChooserTest, EveryKindFitsTheScreenAndLeavesByTheBackKey) {
  // Forty options, like the sixty line breaks in the first message, are more than the screen can
  // hold, so the boxes have to limit their height.
  const std::vector<std::string> many(40, "Option");
  SortFilterData sorts;
  for (const std::string& name : many) sorts.AddSort(0, name, false);
  const PopupCallback left = Note("left");
  const std::function<void()> kinds[] = {
      [&] { popups->Instantiate({.message = std::string(60, '\n'), .cancelCallback = left}); },
      [&] { popups->InstantiateBlueButtons({.message = "Either", .cancelCallback = left}); },
      [&] { popups->InstantiateFTUEPopup({.cancelCallback = left}); },
      [&] { popups->ShowConfigurablePopup(PopupWindowData::GetConfirm("Title", "Message", left)); },
      [&] { popups->InstantiateButtonListPopup(many, {}, left); },
      [&] { popups->InstantiateButtonListWithImagePopup({.OnCancel = left, .ButtonTexts = many}); },
      [&] { popups->InstantiateDropdownPopup({.Options = many}, {}, left); },
      [&] { popups->InstantiateToggleListPopup("Title", {{"Common/All"}}, many, {}, {}, left); },
      [&] {
        popups->InstantiateToggleGroupListPopup({.ToggleGroupTitles = {"A"}, .ToggleGroupElements = {many}},
                                                {}, left);
      },
      [&] { popups->InstantiateSortFilterPopup(sorts, {}, left); },
      [&] { popups->InstantiateMenuPopup({{.Text = "Share"}}, {}, left); },
      [&] { popups->InstantiateCommentEntry("Comment", {}, left, "", {}, false); },
      [&] { popups->InstantiateCommunityGuidelinesPopup({}, left); },
      [&] {
        popups->InstantiateAttachWindowPopup(Place("kit/EmptyCard")->Get<Rectangle>(), 0,
                                             [&](auto) { left(); });
      },
      [&] { popups->InstantiateTheaterModePopup(left); }};
  for (int i = 0; const auto& open : kinds) {
    // Adds the number of the kind to each failure message, counted from 0 in the order of the list
    // above.
    SCOPED_TRACE(i++);
    open();
    Settle();
    const Ref<SceneObject> box = popups->GetObject()->Named("Box");
    // A kind without a box counts as height 0 and passes.
    EXPECT_LE(box ? box->Get<Rectangle>()->GetHeight() : 0, 1050.1);
    PressBack();
    Settle();
    // The back key must cancel exactly once, and nothing of the popup may remain for the next
    // kind.
    EXPECT_EQ(TakeNotes(), Notes{"left"});
    EXPECT_EQ(popups->GetObject()->Child("Shown")->CountChildren(), 0);
  }
}

TEST_F(ChooserTest, ButtonListsTellWhichWasChosen) {
  // The plain list answers as soon as C is tapped, with its index 2, and needs no further button.
  popups->InstantiateButtonListPopup({"A", "B", "C"}, NoteIndex(), {}, 1);
  Tap("C");
  // This list starts with nothing chosen and answers on Save alone. Online is replaced by Away
  // before that, so only index 1 is told.
  popups->InstantiateButtonListWithImagePopup(
      {.StartingIndex = -1, .OnSave = NoteIndex(), .ButtonTexts = {"Online", "Away"}});
  Tap("Online");
  Tap("Away");
  Tap("Save");
  EXPECT_EQ(TakeNotes(), (Notes{"2", "1"}));
}

TEST_F(ChooserTest, AMenuStaysOpenAndIsCancelledOnceUnlessItsCallerClosesIt) {
  const auto open = [this] {
    return popups->InstantiateMenuPopup({{.Text = "Edit", .Enabled = false}, {.Text = "Share"}}, NoteIndex(),
                                        Note("cancelled"));
  };
  const Ref<MenuPopup> menu = open();
  Tap("Edit");
  Tap("Share");
  // Closing with false does not count as cancelling. The first menu therefore leaves just the note
  // of Share, and the tap on the disabled entry leaves none.
  menu->Close(false);
  open();
  popups->ClearAllPopups();
  Step();
  // A menu without entries is not opened, but its caller still hears that it was cancelled, after
  // a step.
  EXPECT_FALSE(popups->InstantiateMenuPopup({}, {}, Note("empty")));
  Step();
  EXPECT_EQ(TakeNotes(), (Notes{"1", "cancelled", "empty"}));
}

TEST_F(ChooserTest, ADropdownFieldShowsWhatItsPopupChose) {
  const Ref<PopupDropdown> field = Place("kit/Dropdown")->Get<PopupDropdown>();
  field->OnValueChanged.Add(popups, NoteIndex());
  // With no current option the data is refused and logged, and no change is told.
  field->SetOptions({{"A", "B", "C"}, -1});
  EXPECT_EQ(CountLogged("invalid dropdown data"), 1);
  field->SetOptions({{"A", "B", "C"}, 1});
  // The list opens with B on in both rounds. Choosing B again is told as well, so the notes are 1
  // from setting the options, 1 from B and 2 from C.
  for (const char* choice : {"B", "C"}) {
    Tap("B");
    EXPECT_EQ(ReadToggles(), "010");
    Tap(choice);
    Settle();
    EXPECT_EQ(CountOpen(), 0u) << choice;
  }
  EXPECT_TRUE(FindText("C") && !FindText("B"));
  EXPECT_EQ(TakeNotes(), (Notes{"1", "1", "2"}));
}

// Index 50 is the year 1950 + 50 = 2000. Among seventy options it can be tapped without scrolling
// only if the list opens there.
TEST_F(ChooserTest, ALongDropdownOpensAtItsPresentOption) {
  DropdownPopupData years{.CurrentIndex = 50};
  for (int year = 1950; year < 2020; ++year) years.Options.push_back(std::to_string(year));
  popups->InstantiateDropdownPopup(years);
  Settle();
  Tap("2000");
  EXPECT_EQ(CountOpen(), 0u);
}

TEST_F(ChooserTest, AToggleListTellsItsButtonsAtOnceAndItsOptionsAtTheEnd) {
  std::vector<bool> states;
  popups->InstantiateToggleListPopup("Title", {{"Common/All", true}, {"Common/Save", true}}, {"X", "Y"},
                                     [&](const std::vector<bool>& accepted) { states = accepted; },
                                     NoteIndex(), {});
  for (const char* text : {"All", "Y", "Apply"}) Tap(text);
  EXPECT_EQ(states, (std::vector{false, true}));
  EXPECT_EQ(TakeNotes(), Notes{"1"});
}

TEST_F(ChooserTest, GroupsKeepOneOptionOnAndTheSwitchForAllFollowsThem) {
  ToggleGroupListPopupData groups{.ActiveStates = {{true, true, true}, {true, true}},
                                  .ToggleGroupTitles = {"Letters", "More"},
                                  .ToggleGroupElements = {{"A", "B", "C"}, {"D", "E"}}};
  const auto accept = [&](const ToggleGroupListPopupData&, bool unchanged) {
    // The flag compares the accepted states with those the popup was opened with, whatever was
    // tapped in between.
    notes.emplace_back(unchanged ? "same" : "other");
  };
  const auto play = [&](const std::vector<std::pair<const char*, const char*>>& steps) {
    popups->InstantiateToggleGroupListPopup(groups, accept, {});
    for (const auto& [tapped, states] : steps) {
      Tap(tapped);
      EXPECT_EQ(ReadToggles(), states) << tapped;
    }
    Tap("Apply");
    Settle();
  };
  // The first digit is the switch for all, then come A, B, C, D and E. Taking B off takes the
  // switch off too: 0 101 11. The switch turns everything on, and when it is tapped again each
  // group keeps its first option: 0 100 10.
  play({{"B", "010111"}, {"All", "111111"}, {"All", "010010"}});
  groups.OnlyOneActive = true;
  groups.ActiveStates = {{true, false, false}, {false, true}};
  // With one option per group there is no switch for all, so five digits remain. Tapping C moves
  // the choice from A to C. Tapping C again takes it off and A comes back, which is the state at
  // the start and therefore counts as the same.
  play({{"C", "00101"}, {"C", "10001"}});
  EXPECT_EQ(TakeNotes(), (Notes{"other", "same"}));
}

TEST_F(ChooserTest, TheSortFilterPopupEditsACopyAndResetsACategoryThatIsChosen) {
  SortFilterData model, edited;
  model.AddCategory(0, "Cards", true, {{1, "Newest"}, {2, "Name"}}, {{5, 0, "Base"}, {5, 1, "Gold"}});
  model.AddCategory(1, "Inserts", false, {{3, "Only"}}, {{6, 0, "Signed", true}});
  const auto play = [&](const std::vector<const char*>& taps) {
    popups->InstantiateSortFilterPopup(model,
                                       [&](const SortFilterData& copy, bool unchanged) {
                                         edited = copy;
                                         notes.emplace_back(unchanged ? "same" : "other");
                                       },
                                       {});
    for (const char* text : taps) Tap(text);
    const std::string states = ReadToggles();
    Tap("Apply");
    Settle();
    return states;
  };
  // The digits are the two categories, the two sorts and the two filters: 10 10 00. Newest was on
  // already, so nothing changes.
  EXPECT_EQ(play({"Newest"}), "101000");
  // The other category has a single sort, which gets no toggle, so the third digit is its filter.
  // Signed was on in the model and is off after the category is chosen.
  EXPECT_EQ(play({"Inserts"}), "010");
  // This round starts from Cards again although Inserts was accepted before, because the model
  // itself was not touched. The result is 10 01 01: Name and Gold are on, which gives sort key 2
  // and filter subkey 1.
  EXPECT_EQ(play({"Name", "Gold"}), "100101");
  EXPECT_EQ(edited.GetSortKey(), 2);
  EXPECT_EQ(edited.GetFilterSubKeys(), std::vector{1});
  model.AllowFiltersSwitchOff = false;
  // When filters may not all be off, the second tap on Base cannot leave the group empty, and Gold
  // comes on in its place.
  EXPECT_EQ(play({"Base", "Base"}), "101001");
  EXPECT_EQ(TakeNotes(), (Notes{"same", "other", "other", "other"}));
}

TEST_F(ChooserTest, AnInputPopupStaysWithItsWarningUntilTheTextChanges) {
  // Declared before the popup is made, because the callback uses it by reference. By the time OK
  // is tapped it has been assigned.
  Ref<InputFieldPopup> popup;
  popup = popups->InstantiateInputFieldPopup(
      {.text = "My", .characterLimit = 5, .confirmCallback = [&](const std::string& text) {
         notes.push_back(text);
         popup->ShowWarningText("Taken");
       }});
  Step();
  Type(" cards");
  Tap("OK");
  // The limit of five characters cuts "My cards" to "My ca". The popup stays open after the
  // callback, which is how the warning can be shown in it.
  EXPECT_EQ(TakeNotes(), Notes{"My ca"});
  EXPECT_TRUE(FindText("Taken"));
  popup->SetText("Mine");
  EXPECT_FALSE(FindText("Taken"));
}

TEST_F(ChooserTest, ACommentIsPostedByItsButtonAloneAndWithoutForbiddenTags) {
  const Ref<CommentEntryPopup> entry = popups->InstantiateCommentEntry(
      "Comment", [this](const std::string& text) { notes.push_back(text); }, {}, "  ",
      DateTimeUtility::UtcNow() + TimeSpan::FromSeconds(1.5));
  const Ref<TextInput> field = entry->GetObject()->GetBelow<TextInput>();
  field->Focus();
  // The Enter key does not post, and the blanks given as the first text do not count as text.
  Type("\n");
  EXPECT_EQ(entry->GetText(), "");

  field->SetText("Too soon");
  // "Too soon" has 8 characters, so 192 left means a limit of 200. Until the given time has come
  // the button does not read "Post", and tapping it posts nothing.
  EXPECT_TRUE(FindText("192 left") && !FindText("Post"));
  Tap("@Main");
  // A text with a tag is answered with a message that has to be confirmed. The entry stays open,
  // so the text can be replaced and posted.
  field->SetText("<size=99>Nice");
  Tap("Post");
  Tap("OK");
  field->SetText("Nice pull");
  Tap("Post");
  EXPECT_EQ(TakeNotes(), Notes{"Nice pull"});
  EXPECT_FALSE(entry);
}

TEST_F(ChooserTest, TheKeyboardPushesAnEntryUpButNoButtonFromUnderTheFinger) {
  const auto phone = std::make_shared<RecordingPhone>();
  Phone::Use(phone);
  Screen::SetPixels({1080, 2340});
  const Ref<CommentEntryPopup> entry = popups->InstantiateCommentEntry(
      "Comment", [this](const std::string& text) { notes.push_back(text); }, {}, "Hi");
  const Ref<Rectangle> box = entry->GetObject()->Child("Box")->Get<Rectangle>();
  const Ref<TextInput> field = entry->GetObject()->GetBelow<TextInput>();
  // Reports a keyboard of the given height, waits half a second for the box to move and returns
  // its lower edge, in the same pixels as the height.
  const auto lowerEdgeWith = [&](int keyboard) {
    phone->KeyboardHeightNow = keyboard;
    Pass(0.5);
    return box->GetOnScreen().Bottom();
  };
  const double resting = lowerEdgeWith(0);
  // A keyboard of 200 does not reach the box, so it stays where it was. One of 1000 would cover
  // it, so its lower edge moves up to 1000.
  EXPECT_NEAR(lowerEdgeWith(200), resting, 0.5);
  EXPECT_NEAR(lowerEdgeWith(1000), 1000, 0.5);
  // The box goes down when the field is left, even though the phone still reports the keyboard.
  field->Leave();
  EXPECT_NEAR(lowerEdgeWith(1000), resting, 0.5);

  // The app loses and regains the focus. The field had been left before, and yet the box must end
  // up above the keyboard again.
  Phone::FocusChanged.Raise(false);
  Phone::FocusChanged.Raise(true);
  Phone::PauseChanged.Raise(false);
  EXPECT_NEAR(lowerEdgeWith(1000), 1000, 0.5) << "the keyboard comes back with the app";

  // The button is located while the box is pushed up, and then pressed for 0.2 seconds at that
  // point. If the press took the focus away and the box sank at once, the finger would lift over
  // something else and nothing would be posted.
  const Vector2 button = FindText("Post")->GetObject()->Get<Rectangle>()->GetOnScreen().Center();
  Pointer::Drag(button, button, 0.2);
  Pass(0.5);
  EXPECT_EQ(TakeNotes(), Notes{"Hi"});
}

TEST_F(ChooserTest, AnAttachWindowGivesBackWhatItBorrowedHoweverItEnds) {
  const Ref<SceneObject> card = Place("kit/EmptyCard"), home = card->GetParent();
  const Ref<Rectangle> area = card->Get<Rectangle>();
  // The pivot and position are unusual on purpose of comparison: a window that restored plain
  // defaults would put the card elsewhere.
  area->SetPivot({0, 1});
  area->SetPosition({40, -70});
  const Box before = area->GetOnScreen();
  for (const std::function<void()>& end : {std::function(&PressBack), {[&] { popups->ClearAllPopups(); }}}) {
    popups->InstantiateAttachWindowPopup(area, 0.2, [this](auto) { notes.emplace_back("exit"); });
    // The card has a new parent now but must not jump. It starts from its old place on the screen
    // and reaches the window's area after 0.2 seconds.
    EXPECT_EQ(area->GetOnScreen(), before);
    Pass(0.3);
    EXPECT_EQ(area->GetOnScreen(), Box::FromEdges(24, 48, 516, 1058));
    end();
    Pass(0.3);
    ASSERT_TRUE(card);
    EXPECT_EQ(card->GetParent(), home);
    EXPECT_EQ(area->GetOnScreen(), before);
  }
  // Two rounds leave one note, so just one of the two ways of ending calls the exit callback. The
  // card comes back in both.
  EXPECT_EQ(TakeNotes(), Notes{"exit"});

  // The template variant leaves the card itself where it is, so there is nothing to give back.
  EXPECT_TRUE(popups->InstantiateAttachTemplateWindowPopup(area));
  EXPECT_EQ(card->GetParent(), home);
}

TEST_F(ChooserTest, TheWaitForAPictureIsOnlyHiddenByItsButton) {
  const Ref<GeneratingImagePopup> popup = popups->InstantiateGeneratingImagePopup();
  const Handler<void(int)> progress = popup->GetProgress();
  progress(40);
  EXPECT_TRUE(FindText("40.0%"));
  Tap("Cancel");
  // The button hides the popup but keeps it alive, so the work can go on reporting to it.
  EXPECT_TRUE(popup && !popup->IsActive());
  popup->Close();
  // The handler was taken from the popup earlier and can be called after it has closed, as a late
  // report would do.
  progress(100);
}
}  // namespace Corvid
