// CraftingDefinitionModel: one craft, with the recipe that says which cards it takes.
#pragma once
#include "app/Corvid.h"
#include "engine/base/OrderedMap.h"

namespace Corvid {
struct CraftingRecipeInputModel {
  OrderedMap<std::string, int> CollectibleIdNumNeededDict;  // how many of each card, by its id
};

struct CraftingRecipeModel {
  CraftingRecipeInputModel RecipeInputModel;
};

struct CraftingDefinitionModel {
  CraftingRecipeModel RecipeModel;
};
}  // namespace Corvid
