/*
 * Ties the members of the crafting records to their names in the server's data. The hub holds sets
 * and current runs; a set holds crafts, a craft its recipe, and a recipe its requirements, so a
 * hub involves these tables level by level.
 */
#include "app/crafting/CraftingData.h"

#include "engine/base/records/FieldList.h"

namespace Corvid {
// The quoted name belongs to the server's format and the other to C++, and they may differ, as
// Definition and "definitions" do. Renaming a member must leave the quoted name alone.
RECORD(CraftingRecipeRequirementData, FIELD(Parallels, "parallels"), FIELD(Definition, "definitions"),
       FIELD(Tags, "tags"), FIELD(Years, "years"), FIELD(NumRequired, "num_required"))
RECORD(CraftingRecipeData, FIELD(Name, "name"), FIELD(Redeemable, "redeemable"),
       FIELD(Requirements, "requirements"))
RECORD(CraftingDefinitionData, FIELD(Id, "id"), FIELD(Name, "name"), FIELD(Recipe, "recipe"),
       FIELD(CanPayOff, "can_pay_off"), FIELD(PayOffCost, "pay_off_cost"),
       FIELD(PayOffMapping, "pay_off_mapping"), FIELD(ParentCrafts, "parent_crafts"),
       FIELD(ShowReward, "show_reward"), FIELD(NumTimesAllowed, "num_times_allowed"))
RECORD(CraftingSetDefinitionData, FIELD(Id, "id"), FIELD(Order, "crafting_set_order"), FIELD(Title, "title"),
       FIELD(ExpiresAt, "expires_at"), FIELD(Crafts, "crafts"), FIELD(DefinitionOrder, "definition_order"))
RECORD(CurrentCraftData, FIELD(Id, "id"), FIELD(State, "state"), FIELD(EndsAt, "ends_at"),
       FIELD(NumCompleted, "num_completed"), FIELD(Redeemable, "redeemable"))
RECORD(CraftingHubInstanceData, FIELD(CraftingSets, "crafting_sets"), FIELD(CurrentCrafts, "current_crafts"))
RECORD(CraftingProgressData, FIELD(CollectibleCounts, "collectible_definition_ids"),
       FIELD(InstanceCount, "instance_count"))
}  // namespace Corvid
