/*
 * Turns a popup's request into one for the picker, starts the selection, and hands its task on
 * together with OnComplete.
 */
#include "app/collectibles/picker/CollectiblesSelectionPopupController.h"

#include "app/collectibles/picker/CollectiblesSelectionController.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(CollectiblesSelectionPopupController, BASE(SelectionPopupController),
          FIELD(collectiblesSelectionController))

void CollectiblesSelectionPopupController::Show(CollectiblesSelectionPopupData request) {
  // Open needs the whole request, so it comes before the parts are moved out below.
  const Latest::Run run = Open(request);
  CollectiblesSelectionData& cards = request.CollectiblesData;
  // The popup's own limits, start and token replace whatever CollectiblesData held for them.
  cards.SelectCount = request.SelectCount;
  cards.MinimumSelectCount = request.MinimumSelectCount;
  cards.AcceptOnAnyCollectible = request.AcceptOnAnyItem;
  cards.SelectedCollectibles = std::move(request.SelectedItems);
  cards.CancellationToken = request.CancellationToken;
  // Without preview modes the bar starts in NO_PREVIEW.
  cards.PreviewModes.clear();
  Forget(Complete(run, std::move(request.OnComplete),
                  collectiblesSelectionController->SelectCollectiblesAsync(std::move(cards))));
}

void CollectiblesSelectionPopupController::Hide() {
  collectiblesSelectionController->CancelSelection();
}
}  // namespace Corvid
