// Profiles: one's own and other people's, one's choices about e-mails and privacy, and reports.
#include "sandbox/accounts/Profiles.h"

#include <algorithm>

#include "engine/base/text/Text.h"
#include "sandbox/Service.h"
#include "sandbox/Times.h"
#include "sandbox/world/Collectors.h"

namespace Sandbox {
namespace {

// One for each pair of profiles: a further report takes its place.
const Collection REPORTS{"profile_reports", {{"reporter_id"}, {"profile_id"}}};

// The id comes as a JSON value because a filter may be absent or of another type, and both are
// refused here. The social data is added to the answer's copy of the profile and is never stored.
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

// Answers with an object keyed by edition, holding the profile that the acting account has in each
// edition asked for. Editions where the account has no profile are left out, so the answer may be
// empty.
json::value Associated(Call& call) {
  const Account account = call.ActingAccount();
  json::object profiles;
  for (const std::string& edition : call.Texts("apps"))
    if (const auto id = Accounts(call.All()).ProfileIn(edition, account)) {
      // Read from the edition of this round, not from the one the call belongs to.
      json::object profile = *call.All().Get(PROFILES, edition, *id);
      profile["user"] = UserRecord(account, call.Now());
      profiles[edition] = std::move(profile);
    }
  return profiles;
}

json::value ToggleEmail(Call& call) {
  json::object profile = call.Get(PROFILES, call.Profile());
  // There are three states: yes, no and not chosen. An empty or absent value goes back to the last
  // by removing the field, instead of storing false.
  if (call.Text("email_opt_in", "").empty())
    profile.erase("email_opt_in");
  else
    profile["email_opt_in"] = call.Truth("email_opt_in");
  call.Put(PROFILES, profile);
  return json::object();
}

json::value Preferences(Call& call) {
  json::object preferences = {{"profile_id", call.Profile()}};
  // Who has never stored a choice gets an answer without "privacy", not one with a default.
  if (const auto stored = call.All().Get(PROFILE_PREFERENCES, call.Edition(), call.Profile()))
    preferences["privacy"] = stored->at("privacy");
  return {{"profile_preferences", preferences}};
}

json::value SetPreferences(Call& call) {
  const json::value* privacy = call.Body().if_contains("privacy");
  // Only the outer shape is checked here. What the object holds is stored as it came and given
  // back the same way.
  if (!privacy || !privacy->is_object()) throw Refusal(MISSING_FIELD, "\"privacy\" is missing");
  call.Put(PROFILE_PREFERENCES, {{"id", call.Profile()}, {"privacy", *privacy}});
  // Reads the stored row again, so setting and getting answer in the same form.
  return Preferences(call);
}

// The notes may quote what was said, so they don't pass the word list.
json::value Report(Call& call) {
  static constexpr std::string_view REASONS[] = {"image", "bully", "spam", "scam", "speech", "other"};
  static constexpr std::size_t LONGEST_NOTES = 1000;
  const std::string reported = call.Text("profile_id"), notes = call.Text("notes", "");
  const std::vector<std::string> reasons = call.Texts("reasons");
  const auto isKnown = [](const std::string& reason) { return std::ranges::count(REASONS, reason) > 0; };
  // all_of is true for an empty list, so that case needs its own check. One unknown reason refuses
  // the whole report.
  if (reasons.empty() || !std::ranges::all_of(reasons, isKnown))
    throw Refusal(MODEL_VALIDATION, "Choose at least one of the reasons.");
  // The length is counted in UTF-16 units, not in bytes or characters. An emoji that takes two
  // units counts twice, so 500 of them just fit and 501 are too many.
  if (Engine::Utf16Length(notes) > LONGEST_NOTES) throw Refusal(MODEL_VALIDATION, "The notes are too long.");
  if (reported == call.Profile()) throw Refusal(MODEL_VALIDATION, "You can't report yourself.");
  // The id joins reporter and reported, which is what makes a second report about the same profile
  // replace the first.
  call.Put(REPORTS, {{"id", call.Profile() + "/" + reported},
                     {"reporter_id", call.Profile()},
                     {"profile_id", call.Get(PROFILES, reported).at("id")},
                     {"reasons", json::value_from(reasons)},
                     {"notes", notes},
                     {"created_at", TimeText(call.Now())}});
  return {{"status_code", 200}, {"status_msg", "OK"}};
}

void Profiles(Service& service) {
  // The three ways to find a profile differ in where the id is, in the filter or directly in the
  // body, and in whether social data is added: never, always, or when asked for.
  service.Post("profiles/find_one", [](Call& call) { return Found(call, call.Filter("id"), false); });
  service.Post("profiles/find_one_with_social",
               [](Call& call) { return Found(call, json::string(call.Text("id")), true); });
  service.Post("profiles/find_one_with_options",
               [](Call& call) { return Found(call, call.Filter("id"), call.Truth("with_social")); });
  service.Post("profiles/associated_profiles", Associated);
  service.Get("profiles/active", [](Call& call) -> json::value {
    // The profile's id is the key, so there is one row for each profile, and it holds just the
    // latest time.
    call.Put(PRESENCE, {{"id", call.Profile()}, {"last_active_at", TimeText(call.Now())}});
    return json::object();
  });
  service.Post("profiles/report", Report);
  service.Post("profiles/toggle_email", ToggleEmail);
  service.Post("profile_preferences/get_preferences", Preferences);
  service.Post("profile_preferences/set_preferences", SetPreferences);
}

const ServiceFile USERS{"users", Profiles};

}  // namespace
}  // namespace Sandbox
