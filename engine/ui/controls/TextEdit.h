// TextEdit: a text while it is written: its caret, what is selected, and what may be typed into it.
#pragma once
#include <boost/describe/enum.hpp>
#include <string>

#include "engine/base/text/Text.h"

namespace Engine {
// LettersAndDigits are A to Z, in either case, and 0 to 9.
BOOST_DEFINE_ENUM_CLASS(TextKind, Any, LettersAndDigits, Email, Password)

class TextEdit {
 public:
  int Limit = 0;  // in UTF-16 units; 0: none
  int Lines = 1;  // how many it may have; 0: any number
  TextKind Kind = TextKind::Any;

  const std::string& GetText() const { return text; }
  // Takes texts of any kind, but cuts them at the limit. The caret stays, as far as it can.
  void SetText(std::string_view value);

  std::size_t GetCaret() const { return caret; }
  // The selection reaches from where the caret was to where it is, in bytes.
  TextRange GetSelection() const { return {std::min(anchor, caret), std::max(anchor, caret)}; }
  bool HasSelection() const { return anchor != caret; }
  std::string GetSelected() const;
  void MoveCaret(std::size_t to, bool selects = false);

  // Puts what is allowed of the typed text in place of the selection.
  void Type(std::string_view typed);
  void Erase(TextRange range);

 private:
  std::string Allowed(std::string_view typed, std::string_view rest) const;

  std::string text;
  std::size_t caret = 0, anchor = 0;
};
}  // namespace Engine
