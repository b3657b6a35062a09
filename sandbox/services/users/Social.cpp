// Social: following, ignoring and muting other collectors, and the lists of those, page by page.
#include <algorithm>

#include "sandbox/Service.h"
#include "sandbox/accounts/Profiles.h"
#include "sandbox/accounts/Relations.h"
#include "sandbox/world/Collectors.h"

namespace Sandbox {
namespace {

// Changes how the acting profile relates to others, and answers lists of related profiles.
// Relations are written through Relate, which refuses one's own profile and tells whether anything
// changed; following and muting use that to decide on a push message or an error. Reading lists
// for the social paths starts from a profile's totals, to which AddSocialList adds a page for each
// wanted list. Following and ignoring are registered under one service, muting under another.
constexpr int ALREADY_MUTED = 13304;

// Adds a page of one list, by name, to the answer. With "online_only_sort" neither the list nor its total
// counts those who are offline.
void AddSocialList(Call& call, json::object& social, const std::string& list, Query query) {
  // The paging is taken off the query so that the search finds the whole list. The page is cut
  // further down, once offline profiles are gone; cut earlier, pages would come out short.
  const int page = std::exchange(query.Page, 1), pageCount = std::exchange(query.PageCount, 0);
  if (page < 1 || pageCount < 0) throw Refusal(MODEL_VALIDATION, "There is no such page.");
  // Coming after the request's own sorts, the name settles their ties.
  query.Sorts.push_back({{"user_name", true}});
  std::vector<std::string> ids =
      call.All().Find(PROFILES, call.Edition(), ListOf(call, call.Text("id"), list, std::move(query))).Ids;
  if (call.Truth("online_only_sort")) {
    std::erase_if(
        ids, [&](const std::string& id) { return SeenStatus(call, call.Get(PROFILES, id)) == "offline"; });
    if (social.contains("total_" + list)) social["total_" + list] = ids.size();
  }
  // With 25 ids and 10 to a page, page 3 starts at index 20 and holds 5, and page 4 is empty. A
  // page count of 0 puts the whole list on page 1.
  const std::size_t size = pageCount ? std::size_t(pageCount) : ids.size(),
                    first = size * std::size_t(page - 1);
  json::object listed;
  for (std::size_t i = first; i < std::min(first + size, ids.size()); ++i)
    listed[ids[i]] = SeenProfile(call, ids[i]);
  social[list] = std::move(listed);
  // This counts the list before it is cut into pages. When several lists are added, the count of
  // the last one stays.
  social["count"] = ids.size();
}

json::object TotalsOfAsked(Call& call) {
  return Relations(call.All()).Totals(call.Get(PROFILES, call.Text("id")).at("id").as_string());
}

json::value GetSocial(Call& call) {
  json::object social = TotalsOfAsked(call);
  for (const char* list : {"following", "followers", "ignored"})
    if (call.Truth(list)) AddSocialList(call, social, list, call.Asked());
  return social;
}

// Without "online_only_sort" the totals remain those of the whole lists, while "count" tells how
// many match the search.
json::value SearchSocial(Call& call) {
  const std::string list = call.Text("relationship");
  if (list != "following" && list != "followers")
    throw Refusal(MODEL_VALIDATION, "Only following and followers can be searched.");
  json::object social = TotalsOfAsked(call);
  AddSocialList(call, social, list, ByName(call.Text("search_term"), call.Asked()));
  return social;
}

// False when the two were related in this way already.
bool Relate(Call& call, std::string_view kind, std::string_view target, bool isSo) {
  if (target == call.Profile()) throw Refusal(MODEL_VALIDATION, "This is your own profile.");
  return Relations(call.All())
      .Set(call.Profile(), kind, call.Get(PROFILES, target).at("id").as_string(), isSo);
}

// Following and ignoring end each other.
json::value FollowProfile(Call& call) {
  const std::string target = call.Text("target_id");
  const bool follows = call.Truth("follow");
  // Relate runs before either test can return, so unfollowing is done as well. A repeated follow
  // also ends here and sends no second message.
  if (!Relate(call, FOLLOWS, target, follows) || !follows) return true;
  Relate(call, IGNORES, target, false);
  // A target who ignores the new follower gets no message.
  if (!Relations(call.All()).Has(target, IGNORES, call.Profile()))
    call.Push(target, PushKind::follow_received,
              {"A new follower", call.ActingAccount().Name + " follows you now."});
  return true;
}

json::value IgnoreProfile(Call& call) {
  const std::string target = call.Text("target_id");
  Relate(call, IGNORES, target, call.Truth("ignore"));
  // This ends one's own following; the target may go on following. Ceasing to ignore doesn't
  // restore what was ended.
  if (call.Truth("ignore")) Relate(call, FOLLOWS, target, false);
  return true;
}

json::value Muters(Call& call) {
  Query query = ListOf(call, call.Profile(), "muted");
  // The search runs over profiles, where the field that the request calls "muted_profile_id" is
  // the "id".
  if (const json::value asked = call.Filter("muted_profile_id"); !asked.is_null()) query.Filter["id"] = asked;
  json::array muters;
  for (const std::string& id : call.All().Find(PROFILES, call.Edition(), query).Ids)
    muters.push_back({{"muted_profile_id", id}});
  return {{"collector_timeline_muters", std::move(muters)}};
}

json::value MuteProfiles(Call& call) {
  const json::value* preferences = call.Body().if_contains("preferences");
  if (!preferences || !preferences->is_object()) throw Refusal(MISSING_FIELD, "\"preferences\" is missing");
  // The keys are profile ids: {"a": true, "b": false} mutes a and unmutes b. Values other than
  // true unmute, and unmuting somebody who isn't muted is no error.
  for (const auto& [target, mutes] : preferences->get_object())
    if (!Relate(call, MUTES, target, mutes == true) && mutes == true)
      throw Refusal(ALREADY_MUTED, "You have muted this collector already.");
  return json::object();
}

void FollowsAndIgnores(Service& service) {
  service.Post("social/get_social", GetSocial);
  service.Post("social/search", SearchSocial);
  service.Post("social/follow", FollowProfile);
  service.Post("social/ignore", IgnoreProfile);
}

void Mutes(Service& service) {
  service.Post("collector_timelines/muters", Muters);
  service.Post("collector_timelines/mute", MuteProfiles);
}

const ServiceFile RELATIONS_FILE{"users", FollowsAndIgnores};
const ServiceFile MUTES_FILE{"social", Mutes};

}  // namespace
}  // namespace Sandbox
