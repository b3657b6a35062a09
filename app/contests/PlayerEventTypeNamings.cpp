/*
 * Turns the keys of player kinds and events into names to show, by searching the loaded list
 * afresh on each call. A player's name is found as a term first, from which the singular or the
 * plural is then taken. An event is looked up for its kind of player, and if that gives no name,
 * across all kinds. Where nothing fits, the caller gets the key back.
 */
#include "app/contests/PlayerEventTypeNamings.h"

#include <map>

#include "app/core/log/AppLog.h"
#include "app/core/text/TermLookup.h"
#include "engine/base/records/FieldList.h"
#include "engine/base/text/Format.h"

namespace Corvid {

RECORD(EventTypeNaming, FIELD(type), FIELD(name))
RECORD(PlayerEventTypeNaming, FIELD(playerTypeKey), FIELD(playerTypeName), FIELD(eventTypes))
RECORD(PlayerEventTypeNamings, FIELD(playerEventTypeNamings))

std::string PlayerEventTypeNamings::FindPlayerTypeTerm(const std::string& playerType) const {
  // An entry with an empty name is passed over, so a later entry with the same key can still
  // supply one.
  for (const PlayerEventTypeNaming& player : playerEventTypeNamings)
    if (player.playerTypeKey == playerType && !player.playerTypeName.empty()) return player.playerTypeName;
  AppLog::LogWarning(Format("{0} failed to get name for '{1}' player type", TypeName(*this), playerType));
  return {};
}

std::string PlayerEventTypeNamings::GetPlayerTypeName(const std::string& playerType) const {
  const std::string term = FindPlayerTypeTerm(playerType);
  return term.empty() ? playerType : TermLookupHelpers::GetOne(term);
}

std::string PlayerEventTypeNamings::GetPlayersTypeName(const std::string& playerType) const {
  const std::string term = FindPlayerTypeTerm(playerType);
  return term.empty() ? playerType : TermLookupHelpers::GetPlural(term);
}

std::string PlayerEventTypeNamings::GetEventTypeName(const std::string& playerType,
                                                     const std::string& eventType) const {
  std::string name;
  // There is no early exit: if an event is listed twice for the same kind, the last entry counts,
  // even when its name is empty.
  for (const PlayerEventTypeNaming& player : playerEventTypeNamings)
    for (const EventTypeNaming& event : player.eventTypes)
      if (player.playerTypeKey == playerType && event.type == eventType) name = event.name;
  return name.empty() ? GetEventTypeName(eventType) : name;
}

std::string PlayerEventTypeNamings::GetEventTypeName(const std::string& eventType) const {
  if (eventType.empty()) return eventType;
  // Keeping the names by kind lets the checks below see whether the kinds differ. A kind that
  // lists the event twice keeps its last name.
  std::map<std::string, std::string> names;  // by kind of player
  for (const PlayerEventTypeNaming& player : playerEventTypeNamings)
    for (const EventTypeNaming& event : player.eventTypes)
      if (event.type == eventType) names[player.playerTypeKey] = event.name;
  std::erase_if(names, [](const auto& entry) { return entry.second.empty(); });

  const auto agrees = [&](const auto& entry) { return entry.second == names.begin()->second; };
  // The empty key sorts first in the map, so begin() is the universal name whenever there is one.
  // With "" as "Goal" and "keeper" as "Save", the answer is "Goal". Without the universal entry,
  // two kinds that both say "Goal" still agree, but "Goal" and "Save" lead to the warning and the
  // key. The test for an empty map is needed because all_of is true for no entries.
  if (names.contains("") || (!names.empty() && std::ranges::all_of(names, agrees)))
    return names.begin()->second;
  AppLog::LogWarning(Format(names.empty()
                                ? "{0} failed to get name for '{1}' event type"
                                : "{0} failed to identify player type for '{1}' event type, because "
                                  "different names exist for different player types and no universal one",
                            TypeName(*this), eventType));
  return eventType;
}
}  // namespace Corvid
