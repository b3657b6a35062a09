// What a user can do with a craft in the hub. Its views pass that on to the screen, which does it.
#pragma once
#include "app/crafting/CraftingHubInstanceModel.h"

namespace Corvid {
enum class CraftingAction { Start, Skip, Claim, Refresh };  // Refresh: the craft's time has run out

using CraftPointer = std::shared_ptr<const CraftingDefinitionModel>;
using CraftingHandler = Handler<void(CraftingAction, CraftPointer)>;
}  // namespace Corvid
