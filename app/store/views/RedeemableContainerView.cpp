/*
 * Shows one block of a store item: optional texts and, if there are any, its single cards in a
 * grid. Init fills the texts and hands the cards to the panel, then the grid is fitted to the
 * view's size, as it is again on each resize. A redemption that brings cards merely sets a flag,
 * which the next Init with cards uses to clear the panel first.
 */
#include "app/store/views/RedeemableContainerView.h"

#include "app/core/events/GlobalEventDispatcher.h"
#include "app/rewards/Redeemable.h"
#include "app/rewards/RedemptionEvents.h"
#include "app/rewards/panel/RedeemableItemPanel.h"
#include "app/store/views/StoreHandlers.h"
#include "app/ui/utilities/OptionalWidgets.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/layout/Grid.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
COMPONENT(RedeemableContainerView, FIELD(title), FIELD(headline), FIELD(description), FIELD(countInfo),
          FIELD(expandButtonRoot), FIELD(collectiblePanel), FIELD(collectibleGrid))

void RedeemableContainerView::OnCreated() {
  Check(title, "title");
  Check(headline, "headline");
  Check(description, "description");
  Check(countInfo, "countInfo");
  Check(expandButtonRoot, "expandButtonRoot");
  // Read once, before ResetGridConstraintCount changes the padding. Later readings would include
  // the shift towards the middle.
  if (Check(collectibleGrid, "collectibleGrid")) originalGridLeftPadding = collectibleGrid->GetPadding().Left;
  collectiblePanel.Try(&RedeemableItemPanel::SetRemoveButtonVisible, false);
  Listen(GlobalEventDispatcher::Of<RedemptionAcquiredEvent>(),
         &RedeemableContainerView::OnRedemptionAcquired);
}

void RedeemableContainerView::Init(const Texts& texts, const Redeemable& cards) {
  // Needed first, as the grid can't be fitted before the original padding is known.
  EnsureCreated();
  ShowOptionalText(title, texts.Title);
  ShowOptionalText(countInfo, texts.CountInfo);
  ShowOptionalText(headline, texts.Headline);
  ShowOptionalText(description, texts.Description);
  expandButtonRoot.Show(!texts.Description.empty());
  SetCollectiblesInfo(cards);
}

void RedeemableContainerView::SetCollectiblesInfo(const Redeemable& cards) {
  collectiblePanel.Show(cards.HasCollectibles());
  // Returning here leaves the flag set, so the panel is still cleared when cards are next shown.
  if (!collectiblePanel || !cards.HasCollectibles()) return;
  // New cards make the panel outdated: its details tell how many the user has.
  if (std::exchange(collectiblesAcquiredSinceRefresh, false)) collectiblePanel->Clear(true);
  collectiblePanel->Init(Redeemable(RedeemableData{.Collectibles = cards.GetCollectibles()}), false);
  ResetGridConstraintCount();
}

void RedeemableContainerView::OnRedemptionAcquired(const RedemptionAcquiredEvent& event) {
  if (!event.Collectibles.empty()) collectiblesAcquiredSinceRefresh = true;
}

static int CountCellsIn(double room, double cell, double spacing) {
  // The first cell needs no spacing, and each further one takes a cell and a spacing. With room
  // 500, cell 100 and spacing 20 that is floor(400 / 120) + 1 = 4. Room for less than a cell still
  // gives 1.
  return std::max(1, int(std::floor((room - cell) / (cell + spacing))) + 1);
}

// The grid gets as many lines as fit. Its columns move towards the middle, by their own padding at most.
void RedeemableContainerView::ResetGridConstraintCount() {
  if (!collectibleGrid) return;
  const Vector2 size = Rectangle::Of(*GetObject())->GetSize();
  const Vector2 cell = collectibleGrid->GetCellSize(), spacing = collectibleGrid->GetSpacing();
  Padding padding = collectibleGrid->GetPadding();
  // A grid with fixed rows gets just its rows fitted. One with neither rows nor columns is left as
  // it is.
  if (collectibleGrid->GetRows() > 0)
    return collectibleGrid->SetRows(CountCellsIn(size.Y - padding.Along(Axis::Y), cell.Y, spacing.Y));
  if (collectibleGrid->GetColumns() == 0) return;

  // Counts with the original left padding, or a shift made earlier would take room from the
  // columns.
  const int columns = CountCellsIn(size.X - originalGridLeftPadding - padding.Right, cell.X, spacing.X);
  const int centred = int(std::floor((size.X - cell.X * columns - spacing.X * (columns - 1)) / 2));
  // For width 500, paddings of 20, cells of 100 and spacing 10 there are 4 columns, 430 wide. Half
  // the rest is 35, which lies within 20 to 40 and becomes the left padding.
  padding.Left = std::clamp(centred, originalGridLeftPadding, 2 * originalGridLeftPadding);
  collectibleGrid->SetPadding(padding);
  collectibleGrid->SetColumns(columns);
}
}  // namespace Corvid
