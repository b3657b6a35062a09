// Profiles: one's own and other people's, lists and search of them, one's choices about status, e-mails and
// privacy, and reports.
#include "sandbox/accounts/Profiles.h"

#include <algorithm>

#include "engine/base/text/Text.h"
#include "sandbox/Service.h"
#include "sandbox/Times.h"
#include "sandbox/accounts/Relations.h"
#include "sandbox/world/Collectors.h"

namespace Sandbox {
namespace {

// A profile has one report on each other one: a further report takes its place.
const Collection REPORTS{"profile_reports", {{"reporter_id"}, {"profile_id"}}};

// The names of the lists that a profile's "social_data" brings. When unset, the profile comes without that
// field.
using SocialLists = std::optional<std::vector<std::string>>;

// The result is set even when no flag is true, so "social_data" then still comes, with the totals
// alone.
SocialLists FlaggedLists(const Call& call) {
  std::vector<std::string> lists;
  for (const char* list : {"following", "followers", "ignored"})
    if (call.Truth(list)) lists.push_back(list);
  return lists;
}

// There are three outcomes: unset without "with_social", and so no "social_data"; an empty vector
// when no relationships are named, which brings the totals alone; otherwise the named lists.
SocialLists ListsOfOptions(const Call& call) {
  if (!call.Truth("with_social")) return {};
  return call.Text("relationships", "").empty() ? std::vector<std::string>() : call.Texts("relationships");
}

// The lists within a profile are whole, and so name their profiles by id alone.
json::object ProfileWith(Call& call, std::string_view id, const SocialLists& lists) {
  json::object profile = SeenProfile(call, id);
  if (!lists) return profile;
  const Relations relations(call.All());
  // The totals are the base of the answer, and each wanted list is added beside them under its own
  // name.
  json::object social = relations.Totals(id);
  for (const std::string& list : *lists) {
    json::object listed;
    for (const std::string& other : call.All().Find(PROFILES, call.Edition(), ListOf(call, id, list)).Ids)
      listed[other] = {{"id", other}};
    social[list] = std::move(listed);
  }
  profile["social_data"] = std::move(social);
  return profile;
}

// The id is taken as JSON because it may come straight from a filter, where it can be missing or
// something other than text. Both are refused here, before get_string needs a string.
json::value OneProfile(Call& call, const json::value& id, const SocialLists& lists) {
  if (!id.is_string()) throw Refusal(MISSING_FIELD, "\"id\" is missing");
  return {{"profile", ProfileWith(call, id.get_string(), lists)}};
}

json::value PageOfProfiles(Call& call, Query query, const SocialLists& lists) {
  // Without a sort from the request the profiles go by name, so that successive pages follow one
  // order.
  if (query.Sorts.empty()) query.Sorts.push_back({{"user_name", true}});
  const Found found = call.All().Find(PROFILES, call.Edition(), query);
  json::array profiles;
  for (const std::string& id : found.Ids) profiles.push_back(ProfileWith(call, id, lists));
  // The count is the total that the search reports, not the length of the array beside it.
  return {{"profiles", std::move(profiles)}, {"count", found.Total}};
}

json::value ProfilesWithSocial(Call& call) {
  Query query = call.Asked();
  // This replaces an "id" filter that the request's query may bring. The empty vector in the next
  // call asks for totals without lists.
  query.Filter["id"] = json::value_from(call.Texts("ids"));
  return PageOfProfiles(call, std::move(query), std::vector<std::string>());
}

json::value SearchByName(Call& call) {
  Query query = call.Asked();
  // This is a switch handled here, so it leaves the query before the search. The check below reads
  // the request itself, which still has it.
  query.Filter.erase("following_only");
  // The query is narrowed to followed profiles first and ByName then adds the name, so both
  // conditions hold together.
  if (call.Filter("following_only") == true) query = ListOf(call, call.Profile(), "following", query);
  return PageOfProfiles(call, ByName(call.Text("user_name"), std::move(query)), {});
}

json::value SetOnlineStatus(Call& call) {
  static constexpr std::string_view PREFERENCES[] = {"normal", "away_always", "offline_always",
                                                     "friends_only"};
  const std::string preference = call.Text("online_status_preference");
  if (std::ranges::count(PREFERENCES, preference) == 0)
    throw Refusal(MODEL_VALIDATION, "There is no such online status.");
  json::object profile = call.Get(PROFILES, call.Profile());
  profile["online_status_preference"] = preference;
  call.Put(PROFILES, profile);
  // Reads the profile again after the Put and answers it as SeenProfile gives it.
  return OneProfile(call, profile.at("id"), {});
}

json::value Associated(Call& call) {
  const Account account = call.ActingAccount();
  json::object profiles;
  // Editions in which the account has no profile are left out of the answer.
  for (const std::string& edition : call.Texts("apps"))
    if (const auto id = Accounts(call.All()).ProfileIn(edition, account)) {
      // The profile belongs to the edition of this round, which may differ from the call's own,
      // hence the direct Get from the storage. ProfileIn has just named the id, so the result is
      // dereferenced at once.
      json::object profile = *call.All().Get(PROFILES, edition, *id);
      profile["user"] = UserRecord(account, call.Now());
      profiles[edition] = std::move(profile);
    }
  return profiles;
}

json::value ToggleEmail(Call& call) {
  json::object profile = call.Get(PROFILES, call.Profile());
  // The choice has three states: an empty or absent value removes the field, and anything else
  // stores true or false.
  if (call.Text("email_opt_in", "").empty())
    profile.erase("email_opt_in");
  else
    profile["email_opt_in"] = call.Truth("email_opt_in");
  call.Put(PROFILES, profile);
  return json::object();
}

json::value Preferences(Call& call) {
  json::object preferences = {{"profile_id", call.Profile()}};
  // While no preferences are stored, the answer has the profile's id and no "privacy".
  if (const auto stored = call.All().Get(PROFILE_PREFERENCES, call.Edition(), call.Profile()))
    preferences["privacy"] = stored->at("privacy");
  return {{"profile_preferences", preferences}};
}

json::value SetPreferences(Call& call) {
  const json::value* privacy = call.Body().if_contains("privacy");
  if (!privacy || !privacy->is_object()) throw Refusal(MISSING_FIELD, "\"privacy\" is missing");
  // The document bears the profile's own id, by which Preferences finds it again, so a profile has
  // one such document in its edition.
  call.Put(PROFILE_PREFERENCES, {{"id", call.Profile()}, {"privacy", *privacy}});
  return Preferences(call);
}

// A report's notes may quote what was said, so they don't pass the word list.
json::value Report(Call& call) {
  static constexpr std::string_view REASONS[] = {"image", "bully", "spam", "scam", "speech", "other"};
  static constexpr std::size_t LONGEST_NOTES = 1000;
  const std::string reported = call.Text("profile_id"), notes = call.Text("notes", "");
  const std::vector<std::string> reasons = call.Texts("reasons");
  const auto isKnown = [](const std::string& reason) { return std::ranges::count(REASONS, reason) > 0; };
  // all_of is true for an empty list, so emptiness needs a test of its own.
  if (reasons.empty() || !std::ranges::all_of(reasons, isKnown))
    throw Refusal(MODEL_VALIDATION, "Choose at least one of the reasons.");
  // The length is in UTF-16 units: a character outside the basic plane, such as most emoji, counts
  // as two, so 500 of them just fit.
  if (Engine::Utf16Length(notes) > LONGEST_NOTES) throw Refusal(MODEL_VALIDATION, "The notes are too long.");
  if (reported == call.Profile()) throw Refusal(MODEL_VALIDATION, "You can't report yourself.");
  // The id joins both profiles in a fixed order: "a/b" is the report by a on b, and "b/a" is a
  // separate document.
  call.Put(REPORTS, {{"id", call.Profile() + "/" + reported},
                     {"reporter_id", call.Profile()},
                     {"profile_id", call.Get(PROFILES, reported).at("id")},
                     {"reasons", json::value_from(reasons)},
                     {"notes", notes},
                     {"created_at", TimeText(call.Now())}});
  return {{"status_code", 200}, {"status_msg", "OK"}};
}

// The variants of a path differ in the lists they pass on: {} for no "social_data", FlaggedLists
// for one flag per list, ListsOfOptions for a switch with names.
void Profiles(Service& service) {
  service.Post("profiles/find_one", [](Call& call) { return OneProfile(call, call.Filter("id"), {}); });
  service.Post("profiles/find_one_with_social", [](Call& call) {
    return OneProfile(call, json::string(call.Text("id")), FlaggedLists(call));
  });
  service.Post("profiles/find_one_with_options",
               [](Call& call) { return OneProfile(call, call.Filter("id"), ListsOfOptions(call)); });
  service.Post("profiles/find", [](Call& call) { return PageOfProfiles(call, call.Asked(), {}); });
  service.Post("profiles/find_with_social", ProfilesWithSocial);
  service.Post("profiles/find_with_options",
               [](Call& call) { return PageOfProfiles(call, call.Asked(), ListsOfOptions(call)); });
  service.Post("profiles/search_by_username", SearchByName);
  service.Post("profiles/set_online_status", SetOnlineStatus);
  service.Post("profiles/associated_profiles", Associated);
  service.Get("profiles/active", [](Call& call) -> json::value {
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
