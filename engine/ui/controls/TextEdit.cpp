/*
 * Edits UTF-8 text with a caret and an anchor, both byte offsets, which mark the selection. Typed
 * or pasted text passes through Allowed, which filters it letter by letter and cuts it to the
 * limit, before it takes the selection's place. After each change of the text the anchor joins the
 * caret.
 */
#include "engine/ui/controls/TextEdit.h"

#include <algorithm>
#include <unicode/uchar.h>
#include <unicode/utf8.h>

namespace Engine {
static bool IsPlainLetterOrDigit(UChar32 letter) {
  return letter < 128 && u_isalnum(letter);
}

static bool IsMailSign(UChar32 letter) {
  static constexpr std::string_view SIGNS = "!#$%&'*+-/=?^_`{|}~.@";
  return IsPlainLetterOrDigit(letter) || (letter < 128 && SIGNS.find(char(letter)) != SIGNS.npos);
}

static bool Fits(UChar32 letter, TextKind kind) {
  switch (kind) {
    case TextKind::Any:
    case TextKind::Password:
      // U8_NEXT yields a negative letter for broken UTF-8, which is dropped here.
      return letter >= 0 && u_charType(letter) != U_CONTROL_CHAR;
    case TextKind::LettersAndDigits:
      return IsPlainLetterOrDigit(letter);
    case TextKind::Email:
      return IsMailSign(letter);
  }
  return true;
}

void TextEdit::SetText(std::string_view value) {
  text = Limit > 0 ? CutToUtf16(value, std::size_t(Limit)) : std::string(value);
  // The caret may now lie inside a letter, so it walks back to that letter's first byte: in "aé",
  // 2 becomes 1.
  caret = std::min(caret, text.size());
  while (caret < text.size() && U8_IS_TRAIL(text[caret])) --caret;
  anchor = caret;
}

std::string TextEdit::GetSelected() const {
  const auto [begin, end] = GetSelection();
  return text.substr(begin, end - begin);
}

void TextEdit::MoveCaret(std::size_t to, bool selects) {
  caret = std::min(to, text.size());
  if (!selects) anchor = caret;
}

std::string TextEdit::Allowed(std::string_view typed, std::string_view rest) const {
  std::string allowed;
  auto lines = 1 + std::ranges::count(rest, '\n');
  // An email takes one '@', counting the one it has: "a@b@c" typed into an empty field becomes
  // "a@bc".
  bool hasAt = rest.find('@') != rest.npos;
  for (int32_t at = 0, size = int32_t(typed.size()); at < size;) {
    const int32_t begin = at;
    UChar32 letter = 0;
    U8_NEXT(typed.data(), at, size, letter);
    if (letter == '\n' && Kind == TextKind::Any && (Lines == 0 || lines < Lines)) {
      allowed += '\n';
      ++lines;
    } else if ((letter == '\n' || letter == '\t') && Fits(' ', Kind)) {
      allowed += ' ';  // pasted lines stay apart
    } else if (Fits(letter, Kind) &&
               !(letter == '@' && Kind == TextKind::Email && std::exchange(hasAt, true))) {
      allowed += typed.substr(std::size_t(begin), std::size_t(at - begin));
    }
  }
  if (Limit <= 0) return allowed;
  // With a limit of 10 and 8 units used, "abc" is cut to "ab".
  const std::size_t used = Utf16Length(rest);
  return CutToUtf16(allowed, std::size_t(Limit) > used ? std::size_t(Limit) - used : 0);
}

void TextEdit::Type(std::string_view typed) {
  const TextRange range = GetSelection();
  const std::string before = text.substr(0, range.Begin), after = text.substr(range.End);
  const std::string allowed = Allowed(typed, before + after);
  // When nothing is allowed, the selection stays instead of being erased.
  if (allowed.empty()) return;
  text = before + allowed + after;
  MoveCaret(range.Begin + allowed.size());
}

void TextEdit::Erase(TextRange range) {
  text.erase(range.Begin, range.End - range.Begin);
  MoveCaret(range.Begin);
}
}  // namespace Engine
