// Text fields, written into as a user does.
#include "engine/base/Logged.h"
#include "engine/device/Clipboard.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollArea.h"
#include "engine/ui/controls/TextInput.h"
#include "engine/ui/controls/TextMarks.h"
#include "engine/ui/input/Input.h"
#include "tests/engine/ui/Stage.h"

using namespace Engine;
using testing::ElementsAre, testing::IsEmpty;

namespace {
// Types, taps and presses keys on text fields and checks the text, the focus and the events that
// come of it. The fixture places one field and Hear writes its four events into one list, each as
// a prefix and the text at that moment, so a single expectation covers both order and content.
// TakeHeard empties the list, which lets each step be judged by itself. Typed text and taps wait
// in a queue until Play has run the frames for them, whereas Press hands its key over directly.
// The table of TextEdit needs no screen and tests the filtering alone.
class TextInputTest : public Stage {
 protected:
  void SetUp() override {
    Stage::SetUp();
    field = Place("Field", screen, {20, 800, 300, 72})->Add<TextInput>();
    Hear(field, "");
  }
  void Hear(const Ref<TextInput>& of, const std::string& name) {
    const auto listen = [&](Event<std::string>& event, const std::string& what) {
      // The prefix is copied into the listener, because the strings it is made from are gone when
      // the event comes. The subscriptions are kept in the fixture beside the list that their
      // listeners write to.
      ears.push_back(
          event.Add(&*of, [this, text = name + what](std::string now) { heard.push_back(text + now); }));
    };
    listen(of->Changed, "");
    listen(of->Submitted, "submitted ");
    listen(of->FocusGained, "gained ");
    listen(of->FocusLost, "lost ");
  }
  void Write(const std::string& text) {
    Pointer::Type(text);
    Play();
  }
  void Press(const KeyStroke& stroke) { Keys::Press(stroke); }
  // Leaves an empty list behind, so what was heard before cannot satisfy a later expectation.
  std::vector<std::string> TakeHeard() { return std::exchange(heard, {}); }

  Ref<TextInput> field;
  std::vector<std::string> heard;
  std::vector<Subscription> ears;
};
}  // namespace

TEST(TextEditTest, WhatMayBeTyped) {
  const struct {
    TextKind Kind;
    int Limit, Lines;
    const char *Typed, *Text;
  } cases[] = {
      {TextKind::Any, 0, 1, "Grüße 🎴\a!", "Grüße 🎴!"},
      {TextKind::Any, 3, 1, "ab🎴c", "ab"},
      {TextKind::Any, 4, 1, "ab🎴c", "ab🎴"},
      {TextKind::Any, 0, 1, "one\ntwo", "one two"},
      {TextKind::Any, 0, 2, "one\ntwo\nthree", "one\ntwo three"},
      {TextKind::LettersAndDigits, 0, 1, "Mar-löw 7é", "Marlw7"},
      {TextKind::Email, 0, 1, "a b@c@d.eü", "ab@cd.e"},
      {TextKind::Password, 0, 1, "p w!\n", "p w! "},
  };
  // A limit of 0 means none. The card sign counts as two: with a limit of 3 it no longer fits
  // after "ab", and the "c" behind it is not taken either, while with 4 it just fits. A line break
  // beyond the allowed lines becomes a space, and other control characters vanish. An address
  // keeps only its first @.
  for (const auto& test : cases) {
    TextEdit edit;
    edit.Kind = test.Kind;
    edit.Limit = test.Limit;
    edit.Lines = test.Lines;
    edit.Type(test.Typed);
    EXPECT_EQ(edit.GetText(), test.Text);
  }
}

TEST_F(TextInputTest, AFieldLosesItsFocusBeforeTheButtonIsClicked) {
  const Ref<Button> button = Place("Button", screen, {20, 400, 300, 72})->Add<Button>();
  ears.push_back(button->Clicked.Add(&*button, [this] { heard.emplace_back("clicked"); }));
  Tap(field->GetObject());
  Write("hi");
  Tap(button->GetObject());
  // Both letters arrive as one change. The field must report its loss before the click, so that a
  // button's listener finds the editing finished.
  EXPECT_THAT(TakeHeard(), ElementsAre("gained ", "hi", "lost hi", "clicked"));
  button->SetInteractable(false);
  Tap(field->GetObject());
  Tap(button->GetObject());
  // A button that cannot be used still takes the focus away, but is not clicked.
  EXPECT_THAT(TakeHeard(), ElementsAre("gained hi", "lost hi"));
  Write("nobody");
  EXPECT_EQ(field->GetText(), "hi");
}

TEST_F(TextInputTest, TheBackKeyEndsTheEditingFirst) {
  bool wentBack = false;
  const auto press = [&] {
    // Pressed as part of the played input, so that the next frame handles the key and WentDown can
    // be asked after it.
    Input::Play([] { Keys::Press({Key::Back}); });
    Run(1);
    wentBack = Keys::WentDown(Key::Back);
  };
  field->Focus();
  press();
  // The field uses up the first press to end its editing, so others do not see the key go down.
  // The second press, with nothing focused, gets through.
  EXPECT_FALSE(wentBack);
  EXPECT_FALSE(field->IsFocused());
  press();
  EXPECT_TRUE(wentBack);
}

// Such as a form that closes with its answer.
TEST_F(TextInputTest, ItsListenersMayDestroyIt) {
  // Anything logged lands in the list too, so the empty list at the end shows that destroying a
  // field in the middle of its own event caused no complaint.
  ears.push_back(Logged().Add(&*screen, [this](const LogEntry& entry) { heard.push_back(entry.Text); }));
  const auto makeForm = [this](Event<std::string> TextInput::* end) {
    // A clone does not bring along the listeners of the field it was made from, so only the one
    // added here acts on it.
    const Ref<TextInput> form = Clone(field);
    ((*form).*end).Add(&*form, [form](const std::string&) { form.Destroy(); });
    form->Focus();
    return form;
  };
  for (const auto end :
       {&TextInput::FocusGained, &TextInput::Changed, &TextInput::Submitted, &TextInput::FocusLost}) {
    const Ref<TextInput> form = makeForm(end);
    // One letter and a line break lead through change, submission and loss of focus; Focus has
    // already raised the gain. Whichever event destroys the form, the rest of the input has to
    // cope with its absence, and the Ref turns false.
    Write("x\n");
    EXPECT_FALSE(form);
  }
  const Ref<TextInput> hidden = makeForm(&TextInput::FocusLost);
  hidden->GetObject()->SetActive(false);
  // A focused field that is hidden loses its focus within the next frame, and that event destroys
  // it.
  Run(1);
  EXPECT_FALSE(hidden);
  EXPECT_THAT(heard, IsEmpty());
}

TEST_F(TextInputTest, EditingByKeys) {
  field->SetText("né🎴x");
  field->Focus();
  TakeHeard();
  // The caret starts at the end, so this puts it before the "x" and Backspace removes the whole
  // card sign, not a part of it. Left with shift then selects the "é", which the "o" replaces.
  Press({Key::Left});
  Press({Key::Backspace});
  Press({Key::Left, true});
  Write("o");
  EXPECT_THAT(TakeHeard(), ElementsAre("néx", "nox"));
  Press({Key::Home});
  Press({Key::Delete});
  Press({Key::End});
  Write("!\n");
  EXPECT_THAT(TakeHeard(), ElementsAre("ox", "ox!", "submitted ox!", "lost ox!"));
  field->Focus();
  Press({Key::A, false, true});
  Write("new");
  EXPECT_EQ(field->GetText(), "new");
  // With any number of lines allowed, a line break is text and no longer submits. Up goes from the
  // end of "line" to the end of the shorter "new", where "er" is added.
  field->SetLines(0);
  Write("\nline");
  Press({Key::Up});
  Write("er");
  EXPECT_EQ(field->GetText(), "newer\nline");
}

TEST_F(TextInputTest, WhatIsSelectedCanBeCopiedAndCut) {
  constexpr KeyStroke COPY{Key::C, false, true}, CUT{Key::X, false, true}, ALL{Key::A, false, true};
  // A point just right of the caret before the given letter. Letters are counted in bytes, as find
  // counts them, and the place holds only until the text or its scrolling changes.
  const auto over = [this](std::size_t letter) {
    const Rectangle& place = *Rectangle::Of(*field->Label->GetObject());
    return place.GetOnScreen().Corner() + Vector2{field->Label->GetLayout().CaretAt(letter).X + 2, 10};
  };
  const std::string words = "Grüße 🎴 to all who read on where this field ends";
  field->SetText(words);
  for (const char* word : {"Grüße", "🎴", "to", "ends"}) {
    // The last word lies beyond the field's right edge; moving the caret to the end brings it into
    // view before its place is measured.
    if (word == std::string("ends")) Press({Key::End});
    const Vector2 place = over(words.find(word));
    for (int i = 0; i < 2; ++i) {
      Pointer::Tap(place);
      Play();
    }
    Press(COPY);
    EXPECT_EQ(Clipboard::GetText(), word);
    // Waits long enough that the taps on the next word are not taken as a continuation of these
    // two.
    Run(60);
  }
  field->Leave();
  field->SetText("one two, three");

  // A mouse needs no click before.
  Input::Play([from = over(9), to = over(14)] {
    Gesture& mouse = Input::GetGesture();
    mouse.Move(from, Gesture::Device::Mouse);
    mouse.Press(PointerButton::Left);
    mouse.Move(to, Gesture::Device::Mouse);
    mouse.Release(PointerButton::Left);
  });
  Play();
  Press(CUT);
  EXPECT_EQ(Clipboard::GetText(), "three");
  EXPECT_EQ(field->GetText(), "one two, ");

  field->SetMasked(true);
  // A masked text gives nothing away: copying and cutting change neither the clipboard nor the
  // text.
  for (const KeyStroke& stroke : {ALL, COPY, CUT}) Press(stroke);
  EXPECT_EQ(Clipboard::GetText(), "three");
  EXPECT_EQ(field->GetText(), "one two, ");
}

TEST_F(TextInputTest, TabGoesRoundTheFieldsThatCanBeUsed) {
  const Ref<TextInput> locked = Clone(field), next = Clone(field), last = Clone(field);
  locked->SetInteractable(false);
  field->Focus();
  // Forward from the first field the locked one is passed over, and after the last it begins
  // again. Backward from the first leads to the last.
  for (const auto& [backward, reached] :
       {std::pair(false, next), {false, last}, {false, field}, {true, last}}) {
    Press({Key::Tab, backward});
    EXPECT_TRUE(reached->IsFocused());
  }
  EXPECT_FALSE(field->IsFocused());
}

TEST_F(TextInputTest, TabScrollsOnlyToAFieldThatIsCutOff) {
  const Ref<SceneObject> list = Place("List", screen, {0, 0, 540, 400});
  const Ref<SceneObject> content = Place("Content", list, {0, -600, 540, 1000});
  const Ref<ScrollArea> area = list->Add<ScrollArea>();
  area->Content = Rectangle::Of(*content);
  Place("Seen", content, {20, 620, 300, 72})->Add<TextInput>();
  const Ref<SceneObject> below = Place("Below", content, {20, 200, 300, 72});
  below->Add<TextInput>();
  field->Focus();
  Press({Key::Tab});
  // The content starts 600 below the list, so the first field shows at 20 to 92 and nothing needs
  // to move. The second lies at -400 and is scrolled to the middle of the list.
  EXPECT_EQ(area->GetAt().Y, 1);
  Press({Key::Tab});
  Run(2);
  EXPECT_NEAR(MiddleOf(below).Y, MiddleOf(list).Y, 1);
}

TEST_F(TextInputTest, ALongLineMovesWithTheCaret) {
  const auto textLeft = [this] { return Rectangle::Of(*field->Label->GetObject())->GetOnScreen().Left(); };
  const auto caret = [this] {
    const Rectangle& rectangle = *Rectangle::Of(*field->Label->GetObject());
    return rectangle.GetOnScreen().Left() + field->Label->GetLayout().CaretAt(field->GetText().size()).X;
  };
  const double left = textLeft();
  field->Focus();
  Write("a text that is much longer than its field has room for");
  EXPECT_LT(textLeft(), left - 50);
  // The field ends at 320, and the caret must stay close to that edge while the text slides out on
  // the left.
  EXPECT_NEAR(caret(), 320, 25);
  Press({Key::Home});
  EXPECT_EQ(textLeft(), left);
  Press({Key::End});
  field->Leave();
  // Without focus the text shows its beginning again, wherever the caret was.
  EXPECT_EQ(textLeft(), left);
}

TEST_F(TextInputTest, ACopyIsAFieldOfItsOwn) {
  field->SetText("one");
  const Ref<TextInput> copy = Clone(field);
  Put(copy->GetObject(), {20, 500, 300, 72});
  Hear(copy, "copy ");
  TakeHeard();
  Tap(copy->GetObject());
  Write("!");
  EXPECT_THAT(TakeHeard(), ElementsAre("copy gained one", "copy one!"));
  EXPECT_EQ(field->GetText(), "one");
  // The marks for caret and selection are copied along with the field, and the copy must use those
  // instead of adding a second set.
  EXPECT_EQ(copy->GetObject()->GetAllBelow<TextMarks>().size(), 1u);
  copy->GetObject()->SetActive(false);
  Run(1);
  EXPECT_FALSE(copy->IsFocused());
}

TEST_F(TextInputTest, ADragOverAFieldMovesTheListUntilItIsEdited) {
  const Ref<SceneObject> list = Place("List", screen, {0, 0, 540, 400});
  const Ref<SceneObject> content = Place("Content", list, {0, -600, 540, 1000});
  const Ref<ScrollArea> area = list->Add<ScrollArea>();
  area->Content = Rectangle::Of(*content);
  field->GetObject()->SetParent(content, Keep::Local);
  Put(field->GetObject(), {20, 800, 300, 72});
  field->SetText("some text");
  const auto pull = [this] {
    const Vector2 middle = MiddleOf(field->GetObject());
    // The middle is measured anew for each pull, since the first one moves the list and the field
    // with it.
    Pointer::Drag({30, middle.Y}, {60, middle.Y + 60}, 0.2, 0.2);
    Play();
  };
  pull();
  EXPECT_FALSE(field->IsFocused());
  const double at = area->GetAt().Y;
  EXPECT_LT(at, 1);
  field->Focus();
  pull();
  // While the field is edited the same drag selects text and leaves the list alone. The "X"
  // therefore replaces a part of it instead of being added at the end.
  EXPECT_EQ(area->GetAt().Y, at);
  Write("X");
  EXPECT_NE(field->GetText(), "some textX");
}
