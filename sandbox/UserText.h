// UserText: what the servers don't take from users.
#pragma once
#include <string_view>

#include "sandbox/Hosts.h"
#include "sandbox/Refusal.h"

namespace Sandbox {

// Whether a word of the text, in any case, is on the app's list of bad words. Digits and signs part words.
bool HasBadWord(const Settings& settings, std::string_view text);

// Which texts a service takes, and its codes for all others. Lengths count as the app's input fields do.
struct TextRule {
  std::size_t Shortest = 1;  // without the blanks around it
  std::size_t Longest;
  int TooShort = MODEL_VALIDATION, TooLong = MODEL_VALIDATION, BadWord = MODEL_VALIDATION;
};
// Refuses a text that breaks the rule, or has a bad word.
void CheckUserText(const Settings& settings, std::string_view text, const TextRule& rule);

}  // namespace Sandbox
