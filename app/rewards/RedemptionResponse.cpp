/*
 * Gives the fields of a grant the keys they go by in a record, and holds its check for unlocks and
 * its text for the log. RedemptionAcquisitionHelper writes that text when a grant brought nothing
 * to show.
 */
#include "app/rewards/RedemptionResponse.h"

#include <algorithm>
#include <fmt/format.h>

#include "engine/base/records/FieldList.h"

namespace Corvid {
RECORD(RedemptionResponseData, FIELD(Xp, "xp"), FIELD(Gems, "gems"), FIELD(Coins, "coins"),
       FIELD(Tickets, "tickets"), FIELD(ProfileTagsAdded, "profile_tags_added"),
       FIELD(ProfileTagsRemoved, "profile_tags_removed"), FIELD(PackInstanceIds, "pack_instance_ids"),
       FIELD(PackDefinitions, "pack_definitions"), FIELD(CollectibleInstances, "collectible_instances"),
       FIELD(CustomizationUnlocks, "customization_unlocks"), FIELD(UserProfile, "user_profile"),
       FIELD(UserCustomization, "customization_instance"), FIELD(Trophies, "trophy_instances"))

bool RedemptionResponseData::ValidateCustomizationUnlocks(const CustomizationIds& unlocks) {
  // A type with an empty list doesn't count: one avatar list without ids gives false, and so does
  // a map without entries.
  return std::ranges::any_of(unlocks, [](const auto& entry) { return !entry.second.empty(); });
}

// Loose cards, unlocks, trophies and the user's records are left out of the text, and of the pack
// definitions just the ids are told.
std::string RedemptionResponseData::ToString() const {
  std::string text = fmt::format("\nXp={}\nGems={}\nCoins={}\nTickets={}", Xp, Gems, Coins, Tickets);
  text += "\nProfileTagsAdded=";
  for (const std::string& tag : ProfileTagsAdded) text += tag + ",";
  text += "\nProfileTagsRemoved=";
  for (const std::string& tag : ProfileTagsRemoved) text += tag + ",";
  text += "\nPackInstanceIds=";
  for (const auto& [instance, definition] : PackInstanceIds)
    text += fmt::format("[{},{}]", instance, definition);
  text += "\nPackDefinitions=";
  for (const auto& [id, definition] : PackDefinitions) text += id + ",";
  return text;
}
}  // namespace Corvid
