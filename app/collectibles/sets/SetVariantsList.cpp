/*
 * Fills a scrolling list with a row for each variant. Init keeps the variants and the prefix and
 * then tells the scroll view how many rows there are; cells come back through CellAdded with an
 * index, and OnCellAdded finds the variant by it. The row shows name, progress and colour, and its
 * callback raises VariantSelectedEvent.
 */
#include "app/collectibles/sets/SetVariantsList.h"

#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/models/ParallelModel.h"
#include "app/ui/lists/scroll/ScrollViewController.h"
#include "app/ui/widgets/figures/ComplexMeter.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Theme.h"
#include "engine/ui/Visual.h"

namespace Corvid {
COMPONENT(SetVariantView, FIELD(complexMeter), FIELD(inParallelColor), BASE(SetCompletionView))
COMPONENT(SetVariantsList, FIELD(scrollView))

// A variant doesn't say which parallel it collects, but is usually named after it.
static Color ColorOf(const VariantModel& variant) {
  // The names must be equal to the letter. Without a manager or a match the theme's accent colour
  // is used.
  if (const auto store = CollectibleManager::Instance())
    for (const auto& [id, parallel] : store->GetParallels())
      if (parallel->GetName() == variant.name) return parallel->GetColor();
  return Theme::GetColor("accent");
}

void SetVariantView::Init(const VariantModel& variant, Handler<void()> callback, const std::string& prefix) {
  ShowLevel(variant, NameWithin(prefix, variant.name));
  InitCallback(std::move(callback));
  SetComplete(variant.ownedCollectibleCount, variant.totalCollectibleCount);
  for (const Color color = ColorOf(variant); const auto& visual : inParallelColor) visual->SetColor(color);
}

void SetVariantView::SetComplete(int current, int total) {
  if (!complexMeter) return SetCompletionView::SetComplete(current, total);
  complexMeter->SetProgress(current, total);
}

void SetVariantsList::OnCreated() {
  Listen(scrollView->CellAdded, &SetVariantsList::OnCellAdded);
}

void SetVariantsList::Init(std::vector<VariantModel> variants, std::string namePrefix) {
  // OnCreated attaches the CellAdded listener, which has to be there before scrollView->Init below
  // brings cells.
  EnsureCreated();
  // The old rows go first, since their indexes belong to the variants replaced next.
  scrollView->Clear();
  variantModels = std::move(variants);
  prefix = std::move(namePrefix);
  scrollView->Init(int(variantModels.size()));
}

void SetVariantsList::OnCellAdded(const Ref<ScrollCell>& cell, int index) {
  const auto view = cell->Find<SetVariantView>();
  if (!view) return;
  const VariantModel& variant = variantModels.at(size_t(index));
  // The callback holds its own copy of the variant, so it doesn't depend on variantModels, which
  // the next Init replaces.
  view->Init(variant, {this, [this, variant] { VariantSelectedEvent.Raise(variant); }}, prefix);
}
}  // namespace Corvid
