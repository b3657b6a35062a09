// What the app hears of the user's crafts.
#pragma once
#include "app/Corvid.h"
#include "engine/base/text/DateTime.h"

namespace Corvid {
struct CraftingDefinitionModel;

struct CraftingStartedEvent {
  DateTime endTime;
  std::shared_ptr<const CraftingDefinitionModel> craftModelData;
};
}  // namespace Corvid
