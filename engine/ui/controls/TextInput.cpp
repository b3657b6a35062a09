/*
 * Runs a field of text that is edited by keyboard, mouse and finger. The edit holds text, caret
 * and anchor, the label lays the text out, and the marks on the label's node draw selection and
 * caret. Keys, clicks and drags change the edit first; ShowText or MoveCaret then brings scrolling
 * and marks in line with it. Places and offsets are turned into each other by the label's layout,
 * so the label must have the present text before either is asked for. Focus makes the field the
 * typist that gets the keys, and Leave gives that up.
 */
#include "engine/ui/controls/TextInput.h"

#include "engine/device/Clipboard.h"
#include "engine/draw/text/Words.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Clip.h"
#include "engine/ui/controls/Scrolling.h"
#include "engine/ui/controls/TextMarks.h"
#include "engine/ui/input/Input.h"
#include "engine/ui/input/Pointer.h"
#include "engine/ui/input/Selection.h"
#include "engine/ui/layout/Rectangle.h"

namespace Engine {
// Writing the Text property goes through PutText, which raises no event and shows nothing by
// itself. The SetText method does both.
COMPONENT(TextInput, PropertyItem<Self, &Self::GetText, &Self::PutText, "Text">, PROPERTY(Limit),
          PROPERTY(Lines), PROPERTY(Kind), FIELD(masked), FIELD(Label, "label"),
          FIELD(Placeholder, "placeholder"), FIELD(WhenFilled, "whenFilled"), FIELD(WhenEdited, "whenEdited"),
          FIELD(Changed, "changed"), FIELD(Submitted, "submitted"), FIELD(FocusGained, "focusGained"),
          FIELD(FocusLost, "focusLost"), METHOD(SetText), METHOD(Focus), METHOD(Leave), METHOD(SetMasked),
          BASE(Control))

// Only one field is edited at a time: its caret blinks, and it is left when it can no longer be used.
class FieldInUse {
 public:
  // ShowCaret may run in each step at little cost, as TextMarks::Mark redraws only when the
  // selection or the caret differs from the last one.
  static void Step() {
    const Ref<TextInput> field = Keys::GetTypist().As<TextInput>();
    if (field) field->Guard([&] { field->IsUsable() ? field->ShowCaret() : field->Leave(); });
  }
};
// The value is never read. Initializing it is what joins the step to the loop.
static const bool textInputJoined = Loop::Join(Loop::Stage::Animators, FieldInUse::Step);

// ---- What it is made of

void TextInput::Enlist() {
  Control::Enlist();
  // The parts come first, since ShowText returns at once while there are no marks.
  FindParts();
  ShowText();
}

void TextInput::FindParts() {
  // A label on the field's own node can't be used: GiveSight would put the whole field below a
  // clip, and FollowCaret would resize and move it.
  if (Label && Label->GetObject() == GetObject()) {
    Log(LogLevel::Warning, "The text of a field needs a node of its own, below the field", this);
    Label = nullptr;
  }
  if (!Label) {
    Label = SceneObject::Make("Text", GetObject())->Add<Engine::Text>();
    Label->SetAlign(Align::Left);
  }
  GiveSight();
  marks = Label->GetObject()->GetOrAdd<TextMarks>();
}

// A long text moves within the place that it was given, and is cut off around that.
void TextInput::GiveSight() {
  // Puts a clipped node between the label and its parent. That node takes over the label's
  // rectangle and its index among its siblings, and the label is then stretched over it.
  const Ref<SceneObject> text = Label->GetObject(), around = text->GetParent();
  Rectangle& inner = *Rectangle::Of(*text);
  // Below a clip no second one is made, so this can run again. The pivot at the top left makes a
  // growing text reach right and down, which the position set by FollowCaret counts on.
  if (around->Get<Clip>()) return inner.SetPivot({0, 1});
  const Ref<SceneObject> sight = SceneObject::Make(text->GetName(), around);
  sight->SetIndex(text->GetIndex());
  sight->Add<Clip>();
  Rectangle& of = *Rectangle::Of(*sight);
  of.SetAnchorMin(inner.GetAnchorMin());
  of.SetAnchorMax(inner.GetAnchorMax());
  of.SetPivot(inner.GetPivot());
  of.SetExtraSize(inner.GetExtraSize());
  of.SetPosition(inner.GetPosition());
  text->SetParent(sight, Keep::Local);
  inner.SetAnchorMin({0, 0});
  inner.SetAnchorMax({1, 1});
  inner.SetPivot({0, 1});
}

// ---- The text

void TextInput::Apply(const std::function<void()>& change) {
  // A copy, since GetText answers a reference to the text that the change is about to alter.
  const std::string before = GetText();
  change();
  ShowText();
  // Raised after ShowText, so that handlers find the field already showing the new text.
  if (GetText() != before) Changed.Raise(GetText());
}

void TextInput::PutText(const std::string& value) {
  edit.SetText(value);
  // While the user writes, the caret stays where the edit leaves it. Otherwise it goes to the end,
  // where writing starts if code focuses the field.
  if (!isFocused) edit.MoveCaret(GetText().size());
}

void TextInput::SetText(const std::string& value) {
  Apply([&] { PutText(value); });
}

void TextInput::SetLines(int value) {
  // Only the wrapping follows at once. The text that is there isn't cut to the new number of
  // lines.
  edit.Lines = value;
  ShowText();
}

void TextInput::SetKind(TextKind value) {
  edit.Kind = value;
  ShowText();
}

void TextInput::SetMasked(bool value) {
  // From now on the kind no longer decides whether the text is masked.
  masked = value;
  ShowText();
}

void TextInput::ShowText() {
  if (!marks) return;  // not created yet
  TextStyle style = Label->GetStyle();
  style.Masked = IsMasked();
  style.Wrap = IsWrapped();
  // The label has to lay out the text whole and just as it was typed: the clip does the cutting,
  // FollowCaret measures the full size, and offsets of the edit are looked up in this layout.
  style.MostLines = 0;
  style.Overflow = Overflow::Spill;
  style.Markup = Markup::None;
  Label->SetStyle(style);
  Label->SetText(GetText());
  Placeholder.Show(GetText().empty());
  WhenFilled.Show(!GetText().empty());
  WhenEdited.Show(isFocused);
  // Starts the blinking anew, so that the caret is lit right after a change.
  caretMoved = RealTime();
  FollowCaret();
  ShowCaret();
}

void TextInput::ShowCaret() {
  static constexpr double BLINK = 0.5;
  // Lit for the first half of each second: 0.3 s after the last move it shows, at 0.7 s it
  // doesn't, and at 1.2 s the remainder is 0.2, so it shows again.
  const bool isLit = isFocused && std::fmod(RealTime() - caretMoved, 2 * BLINK) < BLINK;
  marks->Mark(isFocused ? edit.GetSelection() : TextRange(),
              isLit ? std::optional(edit.GetCaret()) : std::nullopt);
}

// Answers how far to scroll, starting from `scrolled`, so that all between `begin` and `end` is seen.
static double Follow(double scrolled, double begin, double end, double seen, double whole) {
  // With 100 seen of 202, a caret from 150 to 152 scrolls 0 to 52. If it then goes to 30, the
  // scroll drops to 30. Where not all fits, `begin` wins. The inner max keeps the clamp's bounds
  // in order when the text is shorter than the sight.
  return std::clamp(std::min(std::max(scrolled, end - seen), begin), 0., std::max(0., whole - seen));
}

void TextInput::FollowCaret() {
  static constexpr double CARET = 2;
  const Ref<Rectangle> rectangle = Rectangle::Of(*Label->GetObject());
  const Vector2 seen = Rectangle::Of(*Label->GetObject()->GetParent())->GetSize();
  Vector2 whole = Label->GetPreferredSize();
  // A single line scrolls only sideways and gets room for a caret behind its last character. A
  // wrapped text scrolls only up and down. In the other direction the whole equals what is seen,
  // which holds the scroll at 0.
  if (!IsWrapped())
    whole = {whole.X + CARET, seen.Y};
  else
    whole.X = seen.X;
  rectangle->SetExtraSize({std::max(0., whole.X - seen.X), std::max(0., whole.Y - seen.Y)});
  if (isFocused) {
    const Box caret = Label->GetLayout().CaretAt(edit.GetCaret());
    scrolled.X = Follow(scrolled.X, caret.X, caret.X + CARET, seen.X, whole.X);
    // Heights in the layout grow upwards, the scroll grows downwards, hence the signs: a caret
    // from -40 down to -60 becomes the stretch from 40 to 60.
    scrolled.Y = Follow(scrolled.Y, -caret.Top(), -caret.Bottom(), seen.Y, whole.Y);
  } else {
    // A field that isn't edited shows the beginning of its text.
    scrolled = {};
  }
  rectangle->SetPosition({-scrolled.X, scrolled.Y});
}

// ---- Editing

void TextInput::Focus() {
  if (isFocused || !IsUsable()) return;
  Selection::Set(GetObject());
  if (!IsUsable()) return;  // the field that was left may have closed the form
  isFocused = true;
  Keys::SetTypist(this);
  ShowText();
  FocusGained.Raise(GetText());
}

void TextInput::Leave() {
  if (!isFocused || WasDestroyed()) return;
  // Cleared before anything else is called, so that a call coming back through OnDeselect ends at
  // the check above and FocusLost is raised once.
  isFocused = false;
  // Another field may be the typist by now, and must stay so.
  if (Keys::GetTypist() == Ref<Typist>(this)) Keys::SetTypist(nullptr);
  ShowText();
  if (Selection::Get() == GetObject()) Selection::Clear();
  FocusLost.Raise(GetText());  // last, since it may destroy the field
}

void TextInput::OnDeselect() {
  Control::OnDeselect();
  Leave();
}

void TextInput::Submit() {
  // Handlers run while the field is still focused. If one of them leaves it, the call below does
  // nothing.
  Submitted.Raise(GetText());
  Leave();
}

void TextInput::OnType(const std::string& text) {
  Apply([&] { edit.Type(text); });
}

// Tab leads through the usable fields of a canvas, round and round.
static Ref<TextInput> FindFieldBeside(const Ref<TextInput>& field, bool before) {
  const Ref<Canvas> canvas = field->GetObject()->GetAbove<Canvas>();
  if (!canvas) return field;
  std::vector<Ref<TextInput>> fields = canvas->GetObject()->GetAllBelow<TextInput>();
  std::erase_if(fields, [](const Ref<TextInput>& other) { return !other->IsUsable(); });
  // Reversed, the field before becomes the one after. Of A, B and C, Tab leads from C to A, and
  // with shift from A to C.
  if (before) std::ranges::reverse(fields);
  const auto own = std::ranges::find(fields, field);
  // The field itself is missing from the list when it is no longer usable.
  if (own == fields.end()) return field;
  return own + 1 == fields.end() ? fields.front() : own[1];
}

// Each key is answered with true, even one that changes nothing here. Letters to be written come
// through OnType instead.
bool TextInput::OnKey(const KeyStroke& stroke) {
  switch (stroke.Which) {
    case Key::Back:
      Leave();
      return true;
    case Key::Enter:
      if (edit.Lines == 1)
        Submit();
      else
        OnType("\n");
      return true;
    case Key::Backspace:
      EraseBeside(Key::Left);
      return true;
    case Key::Delete:
      EraseBeside(Key::Right);
      return true;
    case Key::A:
      if (stroke.Control) {
        // This sets the anchor at the start, and the next call leaves it there while the caret
        // goes to the end.
        edit.MoveCaret(0);
        MoveCaret(GetText().size(), true);
      }
      return true;
    case Key::C:
    case Key::X:
      // Without a selection the clipboard keeps what it has, and a masked text is never copied to
      // it.
      if (!stroke.Control || !edit.HasSelection() || IsMasked()) return true;
      Clipboard::SetText(edit.GetSelected());
      if (stroke.Which == Key::X) EraseBeside(Key::Left);
      return true;
    case Key::Tab: {
      const Ref<TextInput> next = FindFieldBeside(this, stroke.Shift);
      ScrollIntoView(next->GetObject());
      next->Focus();
      return true;
    }
    default:
      MoveCaret(Neighbour(stroke.Which), stroke.Shift);
      return true;
  }
}

void TextInput::EraseBeside(Key side) {
  TextRange range = edit.GetSelection();
  // Without a selection the range is empty and lies at the caret, so one end is moved to the
  // neighbour: with the caret at 2 in "abc", Backspace erases 1 to 2 and Delete 2 to 3.
  if (!edit.HasSelection()) (side == Key::Left ? range.Begin : range.End) = Neighbour(side);
  Apply([&] { edit.Erase(range); });
}

void TextInput::MoveCaret(std::size_t to, bool selects) {
  edit.MoveCaret(to, selects);
  caretMoved = RealTime();
  FollowCaret();
  ShowCaret();
}

void TextInput::CaretToEnd() {
  edit.MoveCaret(GetText().size());
  ShowText();
}

// Offsets are in bytes, and a character may take several, so the layout is asked for the step.
// Lines are found by place: from a caret of height 20 centred at (50, -30), Up looks at (50, -10)
// and Down at (50, -50). FAR reaches beyond either end of the line.
std::size_t TextInput::Neighbour(Key side) const {
  const TextLayout& layout = Label->GetLayout();
  const std::size_t from = edit.GetCaret();
  const Box caret = layout.CaretAt(from);
  static constexpr double FAR = 1e6;
  switch (side) {
    case Key::Left:
      return layout.Before(from);
    case Key::Right:
      return layout.After(from);
    case Key::Up:
      return layout.OffsetAt(caret.Center() + Vector2{0, caret.Height});
    case Key::Down:
      return layout.OffsetAt(caret.Center() - Vector2{0, caret.Height});
    case Key::Home:
      return layout.OffsetAt(caret.Center() - Vector2{FAR, 0});
    case Key::End:
      return layout.OffsetAt(caret.Center() + Vector2{FAR, 0});
    default:
      return from;
  }
}

// ---- The finger

Vector2 TextInput::PlaceOf(const PointerEvent& event) const {
  // The label's rectangle moves with the scroll, so the place needs no correction for it.
  return Rectangle::Of(*Label->GetObject())->FromScreen(event.Position, event.PressCamera);
}

std::size_t TextInput::OffsetAt(const PointerEvent& event) const {
  return Label->GetLayout().OffsetAt(PlaceOf(event));
}

// The caret moves before the field is focused, or a long text would first scroll to where the caret was.
void TextInput::FocusAt(const PointerEvent& event) {
  if (!isFocused) edit.MoveCaret(OffsetAt(event));
  Focus();
}

void TextInput::OnClick(PointerEvent& event) {
  static constexpr double LONGEST_DOUBLE_CLICK = 0.4;
  if (event.Button != PointerButton::Left || event.Dragging || !IsUsable()) return;
  // A click made by code leaves the caret where it is.
  if (!Rectangle::Of(*GetObject())->Contains(event.Position, event.PressCamera)) return Focus();
  FocusAt(event);
  if (!isFocused) return;
  // Each click leaves its time for the next: clicks at 10.0 and 10.3 make a double click. The
  // first ever is none, as `clicked` starts far in the past.
  const bool isDouble = RealTime() - std::exchange(clicked, RealTime()) < LONGEST_DOUBLE_CLICK;
  isDouble ? SelectWord(event) : MoveCaret(OffsetAt(event), false);
}

void TextInput::SelectWord(const PointerEvent& event) {
  const TextRange word = WordAt(Label->GetLayout(), PlaceOf(event));
  edit.MoveCaret(word.Begin);
  MoveCaret(word.End, true);
}

// A mouse that is dragged always selects text, unless it was pressed on a button in the field. A finger does
// so only in a field that is being edited; otherwise it scrolls what lies around the field.
void TextInput::OnDragReady(PointerEvent& event) {
  const bool isOnButton = event.Pressed != GetObject();
  if (Input::GetGesture().IsByMouse() && event.Button == PointerButton::Left && !isOnButton) FocusAt(event);
  // The search starts at the parent, or the field would find itself. Without an outer handler the
  // drag selects text, if the field is focused.
  outer = isFocused ? nullptr : Pointer::FindUp<DragHandler>(GetObject()->GetParent());
  Pointer::Send(outer, &DragHandler::OnDragReady, event);
}

void TextInput::OnDragBegin(PointerEvent& event) {
  if (Pointer::Send(outer, &DragHandler::OnDragBegin, event) || !isFocused) return;
  // The selection starts where the button went down, not where the drag passed the threshold.
  // Gesture sends OnDragMove right afterwards, which brings the caret to the pointer.
  PointerEvent press = event;
  press.Position = event.PressPosition;
  MoveCaret(OffsetAt(press), false);
}

void TextInput::OnDragMove(PointerEvent& event) {
  if (Pointer::Send(outer, &DragHandler::OnDragMove, event) || !isFocused) return;
  MoveCaret(OffsetAt(event), true);
}

void TextInput::OnDragEnd(PointerEvent& event) {
  Pointer::Send(std::exchange(outer, nullptr), &DragHandler::OnDragEnd, event);
}
}  // namespace Engine
