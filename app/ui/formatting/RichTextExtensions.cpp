/*
 * Puts markup around the words searched for, strips markup from a text, and sets labels. The
 * highlight path runs from SetTextWithHighlights through HighlightText to MarkText, which copies
 * the text piece by piece and asks TouchesTag about a hit before wrapping it. SetTextWithEvent
 * raises the shared event that OnTextChange hands out, while SetTextWithHighlights sets its label
 * without raising it.
 */
#include "app/ui/formatting/RichTextExtensions.h"

#include "engine/base/Singleton.h"
#include "engine/ui/Text.h"

namespace Corvid {
namespace {
using TextEvent = Engine::Event<const Ref<Text>&, const std::string&>;

struct TextChanges : Singleton<TextChanges> {
  TextEvent Changed;
};

// The search for a tag's bracket ends at these. No tag holds a comma, and many sentences do.
constexpr std::string_view STOPS = "<>,";

bool Is(std::string_view text, size_t at, char sign) {
  return at != text.npos && text[at] == sign;
}

// A hit within a tag, or one that reaches into a tag, is no text that the user sees.
bool TouchesTag(std::string_view text, TextRange found) {
  // In "<b>bold</b>" a hit on the first b has '<' before it and '>' as the next stop, so it lies
  // in a tag. The b of "bold" comes after the '>' and counts as text.
  const size_t nearest = text.find_last_of(STOPS, found.End - 1);
  if (Is(text, nearest, '<')) return Is(text, text.find_first_of(STOPS, nearest + 1), '>');
  if (!Is(text, nearest, '>') || nearest < found.Begin || nearest == 0) return false;
  return Is(text, text.find_last_of(STOPS, nearest - 1), '<');
}
}  // namespace

TextEvent& RichTextExtensions::OnTextChange() {
  return TextChanges::Instance()->Changed;
}

void RichTextExtensions::SetTextWithEvent(const Ref<Text>& label, const std::string& text) {
  label->SetText(text);
  if (const Ref<TextChanges> changes = TextChanges::Instance()) changes->Changed.Raise(label, text);
}

std::string RichTextExtensions::HighlightText(std::string_view text, std::string_view textToHighlight,
                                              Color color) {
  const std::string hex = color.Hex();
  const std::string lit = "<alpha=#FF><color=#" + hex + "><mark=#" + hex + "FF>{0}</mark></color><alpha=#00>";
  return "<alpha=#00>" + MarkText(text, textToHighlight, lit);
}

void RichTextExtensions::SetTextWithHighlights(const Ref<Text>& label, std::string_view text,
                                               std::string_view textToHighlight, Color color) {
  label->SetText(HighlightText(text, textToHighlight, color));
}

std::string RichTextExtensions::MarkText(std::string_view text, std::string_view textToMark,
                                         std::string_view pattern) {
  // An empty hit would leave `done` where it is, and the loop below would not get on.
  if (textToMark.empty()) return std::string(text);
  std::string marked;
  size_t done = 0;
  while (const auto found = Find(text, textToMark, done)) {
    const std::string_view occurrence = text.substr(found->Begin, found->End - found->Begin);
    marked += text.substr(done, found->Begin - done);
    marked += TouchesTag(text, *found) ? std::string(occurrence) : Format(pattern, occurrence);
    done = found->End;
  }
  return marked.append(text.substr(done));
}

std::string RichTextExtensions::RemoveHtmlTags(std::string_view richText) {
  std::string plain;
  for (;;) {
    // A comma or backslash before the '>' means that the '<' was plain text, which is kept: "a <
    // b, <i>c</i>" gives "a < b, c".
    const size_t begin = richText.find('<'), end = richText.find_first_of(">,\\", begin);
    if (end == richText.npos) return plain.append(richText);
    plain += richText.substr(0, richText[end] == '>' ? begin : end + 1);
    richText.remove_prefix(end + 1);
  }
}
}  // namespace Corvid
