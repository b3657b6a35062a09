/*
 * Lets the user pick the cards for a recipe by opening the shared picker with filters made from
 * that recipe. The automatic choice uses the same filters and page size as the picker, so both
 * draw on the same kind of cards. ChooseCards stores the recipe first, because the picker calls
 * back for the automatic choice while it is open.
 */
#include "app/crafting/hub/CraftingCollectionController.h"

#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/picker/CollectiblesSelectionController.h"
#include "app/core/config/ConfigManager.h"
#include "app/profile/ProfileManager.h"
#include "engine/base/text/Terms.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(CraftingCollectionController, FIELD(picker))

static constexpr int MIN_FUSION_PAGE_COUNT = 50;

static int PageCountFor(const SelectedCraft& selected) {
  // A page holds at least as many cards as the recipe takes: 20 required give a page of 50, 75
  // give one of 75. The automatic choice relies on this, as it fetches only the first page.
  return std::max(MIN_FUSION_PAGE_COUNT, selected.GetRequiredCollectibles());
}

// The server takes an empty list of years for any.
static JsonMap GenerateFilters(const SelectedCraft& selected) {
  JsonMap filters;
  // Parallels and tags are left out when the recipe names none, whereas the year is sent even when
  // empty.
  if (!selected.GetParallelIdList().empty())
    filters["parallel_id"] = boost::json::value_from(selected.GetParallelIdList());
  if (!selected.GetTags().empty()) filters["tags"] = boost::json::value_from(selected.GetTags());
  filters["year"] = boost::json::value_from(selected.GetYears());
  // Award cards are kept out of every recipe.
  filters["is_award"] = false;
  return filters;
}

Task<CardCounts> CraftingCollectionController::ChooseCards(SelectedCraft selected, CardCounts chosen) {
  using enum CollectibleLayerType;
  // Has to be set before the picker opens, since GetCollectiblesToAutoSelect reads it without a
  // check.
  currentCraft = selected;
  // Serves as both the limit and the minimum, so the user can accept only with exactly this many
  // cards.
  const int required = selected.GetRequiredCollectibles();
  const CollectiblesSelection selection = co_await picker->SelectCollectiblesAsync(
      {.InitializationData =
           {.pageCount = PageCountFor(selected),
            .profileId = ProfileManager::GetCurrentId(),
            .permanentFiltersDict = GenerateFilters(selected),
            .defaultSortName = Terms::Translate("Common/Duplicates", "English"),
            .retainCategoryFilterKey = true,
            .collectibleCreationData = {.AllowRotation = true,
                                        .ShowNotOwned = ConfigManager::Get(
                                            ConfigSection::Config, "MarkCraftingUnownedCollectibles", false),
                                        .LayerTypes = {Count, Status, Type, Need, Selection}},
            .collectibleDetailMode = CollectibleDetailModeData::Fusion},
       .CollectionModes = {{ScreenTypes::FUSION, "Crafting/CHOOSE_CARDS"}},
       .SelectCount = required,
       .MinimumSelectCount = required,
       .AcceptOnAnyCollectible = true,
       .SelectedCollectibles = std::move(chosen),
       .OnAutoSelect = {this, &CraftingCollectionController::GetCollectiblesToAutoSelect}});
  co_return selection.Selected;
}

// Cards of which the user has most copies go first.
Task<CollectibleModels> CraftingCollectionController::GetCollectiblesToAutoSelect(std::stop_token token) {
  const auto found = co_await CollectibleManager::Instance()->GetCollectiblesAsync(
      GenerateFilters(*currentCraft), {{{"duplicates", false}}}, CollectionMode::UNLOCKED, "",
      ProfileManager::GetCurrentId(), 1, PageCountFor(*currentCraft), token);
  // If the fetch fails, the list is empty and nothing is offered for selection.
  co_return found.value_or(CollectibleModels());
}
}  // namespace Corvid
