// Profiles: a profile as it is answered. One's own is whole; other people's come without what is private.
#pragma once
#include "sandbox/Call.h"

namespace Sandbox {

// When each profile last said that its app is running.
// Sample collectors have no app, and a "usual_status" in its place.
inline const Collection PRESENCE{"presence", {{"last_active_at", Kind::Time}}};

// Refused when there is no such profile.
json::object SeenProfile(Call& call, std::string_view id);
// "online", "away" or "offline", as far as the profile lets the acting one see its status.
std::string_view SeenStatus(Call& call, const json::object& profile);

}  // namespace Sandbox
