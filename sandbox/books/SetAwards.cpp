// SetAwards: a collector who gets the last card of a variant has earned its award.
#include "sandbox/books/SetAwards.h"

#include <fmt/format.h>

#include "sandbox/Calendar.h"
#include "sandbox/Times.h"
#include "sandbox/world/Checklists.h"

namespace Sandbox {
namespace {

// One id for each pair of profile and variant. This is what makes an award unique: both ways of
// earning one look for this id before they store anything.
std::string AwardId(std::string_view profile, std::string_view variantId) {
  return fmt::format("{}/{}", profile, variantId);
}

// A definition has ended when its status is anything but "available", or when its expiration_date
// is now or past. Without a date the status alone decides.
bool HasEnded(const json::object& definition, Engine::DateTime now) {
  const json::value* end = definition.if_contains("expiration_date");
  return definition.at("definition_status") != "available" || (end && TimeOf(*end) <= now);
}

// Runs when a timed award falls due. It doesn't ask again whether the variant is complete, so a
// collector who has parted with cards since then still gets the award. The date it bears is that
// of the giving, not of the last card.
void GiveOut(Call& call, const std::string& variantId) {
  if (call.All().Get(SET_AWARD_INSTANCES, call.Edition(), AwardId(call.Profile(), variantId))) return;
  const json::object award = NewSetAward(call.All(), call.Edition(), call.Profile(), variantId, call.Now());
  call.Put(SET_AWARD_INSTANCES, award);
  call.Push(call.Profile(), PushKind::set_award_granted, AwardMessage(call, award));
}

// The moment's id is the award's id, so the variant is what follows the last slash: "p1/v7" gives
// "v7". A variant id with a slash in it would be cut short here. The profile comes from the call.
const Moment AWARD_IS_GIVEN_OUT{"set_award_given_out", [](Call& call, const std::string& id) {
                                  GiveOut(call, id.substr(id.rfind('/') + 1));
                                }};

}  // namespace

json::object NewSetAward(Documents& documents, const std::string& edition, const std::string& profile,
                         const std::string& variantId, Engine::DateTime earned) {
  // The variant must exist: value() throws if it doesn't.
  const json::object variant = documents.Get(VARIANTS, edition, variantId).value();
  return {{"id", AwardId(profile, variantId)},
          {"profile_id", profile},
          {"instance_status", "granted"},
          {"earned_at", TimeText(earned)},
          {"set_id", variant.at("set_id")},
          {"wave_id", variant.at("wave_id")},
          {"variant_id", variantId}};
}

// Stores what is due now and answers it without a push, while an award that waits for its giveout
// time is neither stored nor answered. Calling this again for the same variants adds no second
// award, since stored ones are passed over.
std::vector<json::object> EarnSetAwards(Documents& documents, const std::string& edition,
                                        const std::string& profile, const std::set<std::string>& variantIds,
                                        Engine::DateTime now) {
  // A variant that lists no cards has none missing either, so without the length condition it
  // would count as complete.
  const Query complete{.Filter = {{"id", json::value_from(variantIds)}, {"missing_collectibles", 0}},
                       .Where = "json_array_length(ROW.card_ids) > 0",
                       .Values = {{":me", json::string(profile)}}};
  std::vector<json::object> earned;
  for (const std::string& variantId : documents.Find(VARIANTS, edition, complete).Ids) {
    const std::string id = AwardId(profile, variantId);
    const std::optional<json::object> definition = documents.Get(SET_AWARD_DEFINITIONS, edition, variantId);
    if (!definition || HasEnded(*definition, now) || documents.Get(SET_AWARD_INSTANCES, edition, id))
      continue;
    // A giveout time still ahead sets the moment instead, and GiveOut stores the award then. A
    // time that has already passed makes no difference, and the award is given at once.
    if (const json::value* at = definition->if_contains("timed_giveout_time"); at && TimeOf(*at) > now) {
      AWARD_IS_GIVEN_OUT.Set(documents, {profile, edition, {}}, id, TimeOf(*at));
      continue;
    }
    earned.push_back(NewSetAward(documents, edition, profile, variantId, now));
    documents.Put(SET_AWARD_INSTANCES, edition, earned.back());
  }
  return earned;
}

PushMessage AwardMessage(Call& call, const json::object& award) {
  const auto nameOf = [&](const Collection& collection, const char* key) {
    return std::string(call.Get(collection, award.at(key).as_string()).at("name").as_string());
  };
  return {"An award is waiting",
          fmt::format("You have completed {} {}.", nameOf(SETS, "set_id"), nameOf(VARIANTS, "variant_id")),
          "awards"};
}

}  // namespace Sandbox
