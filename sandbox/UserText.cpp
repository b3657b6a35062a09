// UserText: what the servers don't take from users.
#include "sandbox/UserText.h"

#include <algorithm>
#include <fmt/format.h>

#include "engine/base/text/Text.h"

namespace Sandbox {

bool HasBadWord(const Settings& settings, std::string_view text) {
  // The list is compared as it stands, so its entries have to be single words in lower case to
  // match.
  std::string words = Engine::ToLower(text);
  // Bytes from 128 up stay, because they are parts of UTF-8 letters beyond a to z. "Bad-word7"
  // becomes "bad" and "word", and "don't" becomes "don" and "t".
  std::ranges::replace_if(words, [](unsigned char c) { return c < 128 && (c < 'a' || c > 'z'); }, ' ');
  return std::ranges::any_of(Engine::Split(words, ' '), [&](const std::string& word) {
    return !word.empty() && std::ranges::count(settings.BadWords, word) > 0;
  });
}

void CheckUserText(const Settings& settings, std::string_view text, const TextRule& rule) {
  // Blanks around the text don't help to reach the shortest length, but they do count towards the
  // longest. The first broken rule decides the code.
  if (Engine::Utf16Length(Engine::Trim(text)) < rule.Shortest)
    throw Refusal(rule.TooShort, "This is too short: write a little more.");
  if (Engine::Utf16Length(text) > rule.Longest)
    throw Refusal(rule.TooLong, fmt::format("This is too long: keep it to {} characters.", rule.Longest));
  if (HasBadWord(settings, text)) throw Refusal(rule.BadWord, "This has a word that isn't allowed here.");
}

}  // namespace Sandbox
