// Profiles: a profile as it is answered.
#include "sandbox/accounts/Profiles.h"

#include "sandbox/Times.h"
#include "sandbox/world/Collectors.h"

namespace Sandbox {
namespace {
constexpr double ONLINE_SECONDS = 5 * 60;

bool IsOnline(Call& call, std::string_view id) {
  const std::optional<json::object> presence = call.All().Get(PRESENCE, call.Edition(), id);
  const auto last = presence ? UnixSeconds(presence->at("last_active_at")) : std::nullopt;
  return last && call.Now().UnixSeconds() - double(*last) < ONLINE_SECONDS;
}

void LeaveOutPrivate(json::object& profile) {
  for (const char* key : {"coins", "gems", "tickets", "email_opt_in", "online_status_preference"})
    profile.erase(key);
  for (const char* key : {"email", "email_on"}) profile["user"].as_object().erase(key);
}
}  // namespace

json::object SeenProfile(Call& call, std::string_view id) {
  json::object profile = call.Get(PROFILES, id);
  profile["status"] = IsOnline(call, id) ? "online" : "offline";
  if (id == call.Profile())
    profile["user"] = UserRecord(call.ActingAccount(), call.Now());  // time may have verified it
  else
    LeaveOutPrivate(profile);
  return profile;
}

}  // namespace Sandbox
