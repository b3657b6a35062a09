// What the crafting screen is opened with.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
struct CraftingInitializerData {
  std::string CraftId;  // empty: none in particular
};
}  // namespace Corvid
