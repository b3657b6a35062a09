// What the app hears of the user's crafts. Each comes only for what the server has done.
#pragma once
#include "app/Corvid.h"
#include "engine/base/text/DateTime.h"

namespace Corvid {
class CraftingDefinitionModel;

// Isn't raised for crafts that are done within moments.
struct CraftingStartedEvent {
  DateTime endTime;
  std::shared_ptr<const CraftingDefinitionModel> craftModelData;
};
struct CraftingSkippedEvent {
  std::shared_ptr<const CraftingDefinitionModel> craftModelData;
};
struct CraftingCollectedEvent {
  std::string craftModelId;
};
// Raised when a running craft has come to its end.
struct CraftingClaimAvailableEvent {
  std::shared_ptr<const CraftingDefinitionModel> CraftingDefinition;
};
}  // namespace Corvid
