#include "app/collectibles/picker/CollectiblesSelectionSceneController.h"

#include "app/collectibles/picker/CollectiblesSelectionController.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(CollectiblesSelectionSceneController, BASE(ScreenControllerBase),
          FIELD(collectiblesSelectionController))

void CollectiblesSelectionSceneController::Initialize(const std::any& initializerData) {
  if (const auto* request = OpeningRecord<CollectiblesSelectionSceneData>(initializerData))
    Forget(Run(*request));
}

Task<> CollectiblesSelectionSceneController::Run(CollectiblesSelectionSceneData request) {
  hasEnded = false;
  const CollectiblesSelection chosen =
      co_await collectiblesSelectionController->SelectCollectiblesAsync(request);
  if (IsGone()) co_return;  // the user has left the screen
  hasEnded = true;
  request.OnComplete(chosen.Selected, chosen.Code, chosen.Message);
  if (IsCanvasVisible()) NavigateBack();
}

// A card's own screen was in front at the end, or another one was just opening.
void CollectiblesSelectionSceneController::OnCanvasVisible() {
  if (hasEnded) NavigateBack();
}
}  // namespace Corvid
