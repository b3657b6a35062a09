// Profiles: a profile as it is answered.
#include "sandbox/accounts/Profiles.h"

#include "sandbox/Times.h"
#include "sandbox/accounts/Relations.h"
#include "sandbox/world/Collectors.h"

namespace Sandbox {
namespace {
// A running app reports every five minutes, so its user counts as online for a little longer than that.
constexpr double ONLINE_SECONDS = 6 * 60, AWAY_SECONDS = 30 * 60;

// The status before any preference is applied. Someone last active 5 minutes ago is online, after
// exactly 6 minutes away, and after exactly 30 offline. A profile that never reported is offline.
std::string_view TrueStatus(Call& call, std::string_view id) {
  const std::optional<json::object> presence = call.All().Get(PRESENCE, call.Edition(), id);
  if (!presence) return "offline";
  if (const json::value* usual = presence->if_contains("usual_status"))
    return *usual == "online" ? "online" : "away";
  const double idle = call.Now().UnixSeconds() - TimeOf(presence->at("last_active_at")).UnixSeconds();
  return idle < ONLINE_SECONDS ? "online" : idle < AWAY_SECONDS ? "away" : "offline";
}

// Works by a list of names: a new private field of a profile is shown to others until it is added
// here.
void LeaveOutPrivate(json::object& profile) {
  for (const char* key : {"coins", "gems", "tickets", "email_opt_in", "online_status_preference"})
    profile.erase(key);
  for (const char* key : {"email", "email_on"}) profile["user"].as_object().erase(key);
}
}  // namespace

std::string_view SeenStatus(Call& call, const json::object& profile) {
  const std::string_view id = profile.at("id").as_string(), status = TrueStatus(call, id);
  const json::value& preference = profile.at("online_status_preference");
  // Being offline goes before "away_always", so a user whose app isn't running never seems to be
  // away. "offline_always" holds even for one's own view.
  if (status == "offline" || preference == "offline_always") return "offline";
  if (preference == "away_always") return "away";
  // What counts is that the profile follows the one who asks, not the other way round. Nobody can
  // get to see a status by following its owner.
  const bool isFriend = id == call.Profile() || Relations(call.All()).Has(id, FOLLOWS, call.Profile());
  return preference == "friends_only" && !isFriend ? "offline" : status;
}

json::object SeenProfile(Call& call, std::string_view id) {
  json::object profile = call.Get(PROFILES, id);
  // This has to come before LeaveOutPrivate, which erases the preference that SeenStatus reads. It
  // also replaces whatever status the document holds.
  profile["status"] = SeenStatus(call, profile);
  if (id == call.Profile())
    profile["user"] = UserRecord(call.ActingAccount(), call.Now());  // time may have verified it
  else
    LeaveOutPrivate(profile);
  return profile;
}

}  // namespace Sandbox
