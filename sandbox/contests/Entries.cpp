/*
 * Turns the cards that a profile puts into a contest into dated holds, and reads them back.
 * SetLineup compares the lineup wanted with the one LineupOf finds under "held", closes the holds
 * that end, opens others, and rewrites "current_lineup" to match. Past holds stay in the list,
 * since the scoring needs to know who was in a slot at the time of each event. Fits is a separate
 * check of one card against one slot, and SetLineup doesn't call it.
 */
#include "sandbox/contests/Entries.h"

#include <algorithm>

#include "sandbox/Times.h"
#include "sandbox/world/Checklists.h"
#include "sandbox/world/Scoring.h"

namespace Sandbox {
namespace {

// The card's boost, times its heat tier's multiplier if it has a tier that is found: a boost of
// 1.5 in a tier of 2 is worth 3. Otherwise the boost alone counts.
double WorthOf(Documents& documents, const std::string& edition, const json::object& card) {
  const double boost = card.at("calculated_boost").to_number<double>();
  const json::value* tier = card.at("scores").as_object().if_contains("heat_index_tier");
  const auto heat = tier ? documents.Get(HEAT_TIERS, edition, tier->as_string()) : std::nullopt;
  return heat ? boost * heat->at("heat_multiplier").to_number<double>() : boost;
}

// Copies the card's name, position and worth as they are now, so a later change of the card
// doesn't alter points from this hold. The card has to exist, or value() throws.
json::object Hold(Documents& documents, const std::string& edition, int slot, const std::string& cardId,
                  Engine::DateTime at) {
  const json::object card = documents.Get(CARDS, edition, cardId).value();
  return {{"slot", slot},
          {"card", cardId},
          {"player", card.at("options").at("external_key")},
          {"name", card.at("name")},
          {"position", card.at("designation_id")},
          {"worth", WorthOf(documents, edition, card)},
          {"from", TimeText(at)}};
}

bool IsHeldNow(const json::value& held) {
  return !held.as_object().contains("until");
}

// The app reads a lineup by its players.
json::object LineupText(const json::array& held) {
  json::object players;
  for (const json::value& hold : held) {
    if (!IsHeldNow(hold)) continue;
    // A player met for the first time comes back as null here, and is filled in below. One card in
    // slots 1 and 4 ends as a single player with {"card": [1, 4]}.
    json::value& player = players[hold.at("player").as_string()];
    if (player.is_null())
      player = {
          {"name", hold.at("name")}, {"position", hold.at("position")}, {"definition_ids", json::object()}};
    json::value& slots = player.at("definition_ids").as_object()[hold.at("card").as_string()];
    if (slots.is_null()) slots.emplace_array();
    slots.as_array().push_back(hold.at("slot"));
  }
  return players;
}

// A filter that is missing or empty lets everything through. A value that is a list, such as tags,
// passes if it shares one item with the filter.
bool Allows(const json::object& filters, std::string_view key, const json::value& value) {
  const json::value* wanted = filters.if_contains(key);
  if (!wanted || wanted->as_array().empty()) return true;
  const json::array values = value.is_array() ? value.as_array() : json::array{value};
  return std::ranges::any_of(
      values, [&](const json::value& one) { return std::ranges::count(wanted->as_array(), one) > 0; });
}

}  // namespace

json::object NewEntry(const std::string& id, std::string_view profile, const json::object& contest) {
  return {{"id", id},
          {"profile_id", profile},
          {"contest_definition_id", contest.at("id")},
          {"place", 0},
          {"claimed", false},
          {"claimable", false},
          {"is_final", false},
          {"swap_count", 0},
          {"initialized", false},
          {"num_entry_slots", contest.at("contest_entry_slots").as_array().size()},
          {"current_lineup", {{"lineup", json::object()}}},
          {"held", json::array()}};
}

json::array EntriesOf(Documents& documents, const std::string& edition, const json::object& contest) {
  const Query query{.Filter = {{"contest_definition_id", contest.at("id")}}};
  return json::parse(documents.Texts(CONTEST_INSTANCES, edition,
                                     documents.Find(CONTEST_INSTANCES, edition, query).Ids))
      .as_array();
}

CardsBySlot LineupOf(const json::object& entry) {
  CardsBySlot cards;
  for (const json::value& hold : entry.at("held").as_array())
    if (IsHeldNow(hold)) cards[hold.at("slot").to_number<int>()] = hold.at("card").as_string();
  return cards;
}

// With A in slot 1 and B in slot 2, a lineup of A and C leaves A's hold as it was, ends B's at
// this time and starts C's at the same time. Only the entry in memory changes.
void SetLineup(Documents& documents, const std::string& edition, json::object& entry,
               const CardsBySlot& lineup, Engine::DateTime at) {
  const CardsBySlot before = LineupOf(entry);
  json::array held;
  for (json::value hold : entry.at("held").as_array()) {
    const auto now = lineup.find(hold.at("slot").to_number<int>());
    const bool stays = now != lineup.end() && hold.at("card").as_string() == now->second;
    // Holds that ended earlier keep their own "until"; setting it again would lengthen them.
    if (IsHeldNow(hold) && !stays) hold.as_object()["until"] = TimeText(at);
    held.push_back(std::move(hold));
  }
  for (const auto& [slot, card] : lineup)
    if (!before.contains(slot) || before.at(slot) != card)
      held.push_back(Hold(documents, edition, slot, card, at));
  // Has to come before the move below, which empties the list.
  entry["current_lineup"] = {{"lineup", LineupText(held)}};
  entry["held"] = std::move(held);
}

bool Fits(const json::object& slot, const json::object& card) {
  const json::object& filters = slot.at("filters").as_object();
  return card.at("scores").at("is_scoring").as_bool() &&
         Allows(filters, "positions", card.at("designation_id")) &&
         Allows(filters, "parallels", card.at("parallel_id")) &&
         Allows(filters, "affiliations", card.at("affiliation_id")) &&
         Allows(filters, "sets", card.at("id")) && Allows(filters, "tags", card.at("tags")) &&
         Allows(filters, "years", card.at("year"));
}

}  // namespace Sandbox
