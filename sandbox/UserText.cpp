// UserText: what the servers don't take from users.
#include "sandbox/UserText.h"

#include <algorithm>

#include "engine/base/text/Text.h"

namespace Sandbox {

bool HasBadWord(const Settings& settings, std::string_view text) {
  std::string words = Engine::ToLower(text);
  std::ranges::replace_if(words, [](unsigned char c) { return c < 128 && (c < 'a' || c > 'z'); }, ' ');
  return std::ranges::any_of(Engine::Split(words, ' '), [&](const std::string& word) {
    return !word.empty() && std::ranges::count(settings.BadWords, word) > 0;
  });
}

}  // namespace Sandbox
