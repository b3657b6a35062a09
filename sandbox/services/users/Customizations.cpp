// Customizations: the avatars and titles that there are, and those that a profile has unlocked and wears. Its
// record of them is a part of the profile.
#include "sandbox/world/Customizations.h"

#include <algorithm>

#include "sandbox/Service.h"
#include "sandbox/Times.h"
#include "sandbox/books/Books.h"
#include "sandbox/world/Collectors.h"

namespace Sandbox {
namespace {

// Checks ids against the stored definitions and keeps what a profile owns and wears inside its own
// document, under the key declared here. Wearing a customization and receiving one as a reward
// both go through ChangeOwn, which loads the profile, lets a callback alter the record and stores
// the result. Finding reads the records back out of the profiles. The constants at the end
// register the paths and the kind of reward.
constexpr const char* CUSTOMIZATION = "customization_instance";

// Refuses an id whose definition is of another type; otherwise a title could end up in the
// avatar's field or list.
json::object DefinitionOfType(Call& call, const std::string& type, const std::string& id) {
  json::object definition = call.Get(CUSTOMIZATION_DEFINITIONS, id);
  if (definition.at("customization_type").as_string() != type)
    throw Refusal(MODEL_VALIDATION, "This is another type of customization.");
  return definition;
}

// For the type "avatar" this reads "avatar_unlocked". The list has to exist even when nothing is
// unlocked, since at() throws without it.
bool IsUnlocked(const json::object& own, const std::string& type, const std::string& id) {
  return std::ranges::count(own.at(type + "_unlocked").as_array(), json::value(json::string(id))) > 0;
}

// Answers the acting profile's record as it is after the change.
json::object ChangeOwn(Call& call, const std::function<void(json::object& own)>& change) {
  json::object profile = call.Get(PROFILES, call.Profile());
  json::object& own = profile[CUSTOMIZATION].as_object();
  // A refusal thrown by the change skips the Put below, so the stored profile stays as it was.
  change(own);
  own["modified_at"] = TimeText(call.Now());
  call.Put(PROFILES, profile);
  return own;
}

json::value SelectCustomization(Call& call) {
  const std::string type = call.Text("customization_type"), id = call.Text("customization_selection");
  const json::object definition = DefinitionOfType(call, type, id);
  const auto wear = [&](json::object& own) {
    // Definitions with another way of acquisition than "unlock" can be worn without an entry in
    // the unlocked list.
    if (definition.at("acquisition") == "unlock" && !IsUnlocked(own, type, id))
      throw Refusal(MODEL_VALIDATION, "You haven't unlocked this yet.");
    own[type] = id;
    // Types other than the avatar also keep a copy of the definition, as an array of one, which
    // has to change together with the id.
    if (type != "avatar") own[type + "_definition"] = json::array{definition};
  };
  return {{CUSTOMIZATION, ChangeOwn(call, wear)}};
}

json::value FindCustomizations(Call& call) {
  const json::value asked = call.Filter("profile_id");
  if (asked.is_null()) throw Refusal(MISSING_FIELD, "The filter \"profile_id\" has to name profiles.");
  json::array found;
  for (const json::value& profile :
       call.ById(PROFILES, call.All().Find(PROFILES, call.Edition(), {.Filter = {{"id", asked}}}).Ids))
    found.push_back(profile.at(CUSTOMIZATION));
  return {{"customization_instances", std::move(found)}};
}

void GiveCustomizations(Call& call, const json::value& unlocks, json::object& grant) {
  std::vector<std::string> unlocked;
  grant[CUSTOMIZATION] = ChangeOwn(call, [&](json::object& own) {
    for (const auto& [key, ids] : unlocks.as_object())
      for (const std::string type(key);
           const std::string& id : json::value_to<std::vector<std::string>>(ids)) {
        const json::object definition = DefinitionOfType(call, type, id);
        // Ids owned already, or named twice in one reward, are passed over: the list stays free of
        // duplicates, and the deed below names just the new ones.
        if (IsUnlocked(own, type, id)) continue;
        own[type + "_unlocked"].as_array().push_back(definition.at("id"));
        unlocked.push_back(id);
      }
  });
  call.Did(Deed::CustomizationUnlocked, unlocked);
  grant["customization_unlocks"] = unlocks;
}

void Customizations(Service& service) {
  service.Find("customization_definitions/find_available", CUSTOMIZATION_DEFINITIONS);
  service.Post("customization_instances/find", FindCustomizations);
  service.Post("customization_instances/find_create", [](Call& call) -> json::value {
    return {{CUSTOMIZATION, call.Get(PROFILES, call.Profile()).at(CUSTOMIZATION)}};
  });
  service.Post("customization_instances/select", SelectCustomization);
}

const ServiceFile CUSTOMIZATIONS_FILE{"users", Customizations};
const RewardKind CUSTOMIZATION_REWARDS{"customization_unlocks", GiveCustomizations};

}  // namespace
}  // namespace Sandbox
