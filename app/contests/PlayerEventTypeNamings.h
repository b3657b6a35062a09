// PlayerEventTypeNamings: what the events of a game are called, which scoring knows only by their keys.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
struct EventTypeNaming {
  std::string type, name;
};

struct PlayerEventTypeNaming {
  std::string playerTypeKey;  // empty: for every kind of player
  std::vector<EventTypeNaming> eventTypes;
};

struct PlayerEventTypeNamings {
  std::vector<PlayerEventTypeNaming> playerEventTypeNamings;

  // Whoever played. The key itself, and a warning, where that leaves it open.
  std::string GetEventTypeName(const std::string& eventType) const;
};
}  // namespace Corvid
