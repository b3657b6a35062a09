// Profiles: a profile as it is answered. One's own is whole; other people's come without what is private.
#pragma once
#include "sandbox/Call.h"

namespace Sandbox {

// When each profile last said that its app is running.
inline const Collection PRESENCE{"presence", {{"last_active_at", Kind::Time}}};

// Refused when there is no such profile.
json::object SeenProfile(Call& call, std::string_view id);

}  // namespace Sandbox
