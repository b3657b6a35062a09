// PlayerEventTypeNamings: what players and the events of a game are called, which scoring knows only by their
// keys. The key itself, and a warning, where nobody says.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
struct EventTypeNaming {
  std::string type, name;
};

struct PlayerEventTypeNaming {
  std::string playerTypeKey;   // empty: for every kind of player
  std::string playerTypeName;  // a term with a form for one and one for many
  std::vector<EventTypeNaming> eventTypes;
};

struct PlayerEventTypeNamings {
  std::vector<PlayerEventTypeNaming> playerEventTypeNamings;

  std::string GetPlayerTypeName(const std::string& playerType) const;
  std::string GetPlayersTypeName(const std::string& playerType) const;
  std::string GetEventTypeName(const std::string& playerType, const std::string& eventType) const;
  // The event's name, whatever kind of player had it.
  std::string GetEventTypeName(const std::string& eventType) const;

 private:
  // Empty, with a warning, when this kind of player has no name.
  std::string FindPlayerTypeTerm(const std::string& playerType) const;
};
}  // namespace Corvid
