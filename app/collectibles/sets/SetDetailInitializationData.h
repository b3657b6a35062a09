// SetDetailInitializationData: with what a set's screen is opened. With the ids it begins at that wave or
// variant.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/sets/SetModel.h"

namespace Corvid {
struct SetDetailInitializationData {
  std::optional<SetModel> Set;
  std::string WaveId, VariantId;
};
}  // namespace Corvid
