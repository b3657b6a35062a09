// The wire records of trophies: one that there is, and one that a profile has earned.
#pragma once
#include "app/Corvid.h"
#include "engine/base/text/DateTime.h"

namespace Corvid {
struct TrophyDefinition {
  std::string Id, DisplayName, Image;
  DateTime CreatedAt;
};

struct TrophyInstanceData {
  std::string Id, ProfileId;
  DateTime CreatedAt;
  Corvid::TrophyDefinition TrophyDefinition;
};
}  // namespace Corvid
