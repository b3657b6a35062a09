/*
 * Runs the picker for the request that the screen was opened with, reports the outcome to
 * OnComplete and then navigates back.
 */
#include "app/collectibles/picker/CollectiblesSelectionSceneController.h"

#include "app/collectibles/picker/CollectiblesSelectionController.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(CollectiblesSelectionSceneController, BASE(ScreenControllerBase),
          FIELD(collectiblesSelectionController))

void CollectiblesSelectionSceneController::Initialize(const std::any& initializerData) {
  // Without a record of this type no selection starts.
  if (const auto* request = OpeningRecord<CollectiblesSelectionSceneData>(initializerData))
    Forget(Run(*request));
}

Task<> CollectiblesSelectionSceneController::Run(CollectiblesSelectionSceneData request) {
  // The picker gets a copy of the selection part only. OnComplete stays in request for use after
  // the wait.
  const CollectiblesSelection chosen =
      co_await collectiblesSelectionController->SelectCollectiblesAsync(request);
  if (IsGone()) co_return;  // the user has left the screen
  request.OnComplete(chosen.Selected, chosen.Code, chosen.Message);
  NavigateBack();
}
}  // namespace Corvid
