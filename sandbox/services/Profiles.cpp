// Profiles: one's own and other people's, and one's choices about e-mails and privacy.
#include "sandbox/Profiles.h"

#include "sandbox/Service.h"
#include "sandbox/Times.h"
#include "sandbox/world/Collectors.h"

namespace Sandbox {
namespace {

json::value Found(Call& call, const json::value& id, bool withSocial) {
  if (!id.is_string()) throw Refusal(MISSING_FIELD, "\"id\" is missing");
  json::object profile = SeenProfile(call, id.get_string());
  // There is no way to follow or ignore anybody yet.
  if (withSocial)
    profile["social_data"] = {{"id", id},
                              {"total_followers", 0},
                              {"total_following", 0},
                              {"following", json::object()},
                              {"followers", json::object()},
                              {"ignored", json::object()}};
  return {{"profile", profile}};
}

json::value Associated(Call& call) {
  const Account account = call.ActingAccount();
  json::object profiles;
  for (const std::string& edition : call.Texts("apps"))
    if (const auto id = Accounts(call.All()).ProfileIn(edition, account)) {
      json::object profile = *call.All().Get(PROFILES, edition, *id);
      profile["user"] = UserRecord(account, call.Now());
      profiles[edition] = std::move(profile);
    }
  return profiles;
}

json::value ToggleEmail(Call& call) {
  json::object profile = call.Get(PROFILES, call.Profile());
  if (call.Text("email_opt_in", "").empty())
    profile.erase("email_opt_in");
  else
    profile["email_opt_in"] = call.Truth("email_opt_in");
  call.Put(PROFILES, profile);
  return json::object();
}

json::value Preferences(Call& call) {
  json::object preferences = {{"profile_id", call.Profile()}};
  if (const auto stored = call.All().Get(PROFILE_PREFERENCES, call.Edition(), call.Profile()))
    preferences["privacy"] = stored->at("privacy");
  return {{"profile_preferences", preferences}};
}

json::value SetPreferences(Call& call) {
  const json::value* privacy = call.Body().if_contains("privacy");
  if (!privacy || !privacy->is_object()) throw Refusal(MISSING_FIELD, "\"privacy\" is missing");
  call.Put(PROFILE_PREFERENCES, {{"id", call.Profile()}, {"privacy", *privacy}});
  return Preferences(call);
}

void Profiles(Service& service) {
  service.Post("profiles/find_one", [](Call& call) { return Found(call, call.Filter("id"), false); });
  service.Post("profiles/find_one_with_social",
               [](Call& call) { return Found(call, json::string(call.Text("id")), true); });
  service.Post("profiles/find_one_with_options",
               [](Call& call) { return Found(call, call.Filter("id"), call.Truth("with_social")); });
  service.Post("profiles/associated_profiles", Associated);
  service.Get("profiles/active", [](Call& call) -> json::value {
    call.Put(PRESENCE, {{"id", call.Profile()}, {"last_active_at", TimeText(call.Now())}});
    return json::object();
  });
  service.Post("profiles/toggle_email", ToggleEmail);
  service.Post("profile_preferences/get_preferences", Preferences);
  service.Post("profile_preferences/set_preferences", SetPreferences);
}

const ServiceFile USERS{"users", Profiles};

}  // namespace
}  // namespace Sandbox
