// UserText: what the servers don't take from users.
#pragma once
#include <string_view>

#include "sandbox/Hosts.h"

namespace Sandbox {

// Whether a word of the text, in any case, is on the app's list. Digits and signs part words.
bool HasBadWord(const Settings& settings, std::string_view text);

}  // namespace Sandbox
