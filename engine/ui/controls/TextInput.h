// TextInput: a text that the user writes.
#pragma once
#include "engine/base/Event.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Control.h"
#include "engine/ui/controls/TextEdit.h"
#include "engine/ui/input/Keys.h"

namespace Engine {
class TextMarks;

class TextInput : public Control, public ClickHandler, public DragHandler, public Typist {
 public:
  const std::string& GetText() const { return edit.GetText(); }
  void SetText(const std::string& value);

  // The limit is in UTF-16 units. 0 means none.
  int GetLimit() const { return edit.Limit; }
  void SetLimit(int value) { edit.Limit = value; }
  // How many lines the text may have. 0 means any number. With a single line, the enter key submits.
  int GetLines() const { return edit.Lines; }
  void SetLines(int value);
  TextKind GetKind() const { return edit.Kind; }
  void SetKind(TextKind value);
  // When masked, a dot stands for each character. Unless told otherwise, only passwords are.
  bool IsMasked() const { return masked.value_or(edit.Kind == TextKind::Password); }
  void SetMasked(bool value);

  // Where the text stands. When unset, it takes all of the field.
  // The text is cut off there, and scrolls with the caret.
  Ref<Text> Label;
  Ref<Text> Placeholder;        // shown while there is no text
  Ref<SceneObject> WhenFilled;  // shown while there is a text
  Ref<SceneObject> WhenEdited;

  void Focus();
  void Leave();
  bool IsFocused() const { return isFocused; }
  void CaretToEnd();

  // All of these events carry the text.
  Event<std::string> Changed;  // also when set by code
  Event<std::string> Submitted;
  Event<std::string> FocusGained, FocusLost;

  void OnClick(PointerEvent& event) override;
  void OnDragReady(PointerEvent& event) override;
  void OnDragBegin(PointerEvent& event) override;
  void OnDragMove(PointerEvent& event) override;
  void OnDragEnd(PointerEvent& event) override;
  void OnDeselect() override;
  void OnType(const std::string& text) override;
  bool OnKey(const KeyStroke& stroke) override;

 protected:
  void Enlist() override;

 private:
  friend class FieldInUse;

  void PutText(const std::string& value);  // without raising any event
  bool IsWrapped() const { return edit.Lines != 1; }
  void FindParts();
  void GiveSight();
  void Submit();
  void MoveCaret(std::size_t to, bool selects);
  std::size_t Neighbour(Key side) const;
  void EraseBeside(Key side);
  void FocusAt(const PointerEvent& event);
  void SelectWord(const PointerEvent& event);
  Vector2 PlaceOf(const PointerEvent& event) const;  // in the text
  std::size_t OffsetAt(const PointerEvent& event) const;
  void Apply(const std::function<void()>& change);
  void ShowText();
  void ShowCaret();
  void FollowCaret();

  TextEdit edit;
  std::optional<bool> masked;
  Ref<TextMarks> marks;
  Ref<SceneObject> outer;  // takes the present drag
  Vector2 scrolled;
  double caretMoved = 0, clicked = -1e9;  // when
  bool isFocused = false;
};
}  // namespace Engine
