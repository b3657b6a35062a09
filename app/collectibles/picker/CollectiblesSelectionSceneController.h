// CollectiblesSelectionSceneController: the screen "CollectiblesSelection", a picker that has it all to
// itself.
#pragma once
#include "app/collectibles/picker/CollectiblesSelectionSceneData.h"
#include "app/ui/navigation/IInitializer.h"
#include "app/ui/screens/ScreenControllerBase.h"

namespace Corvid {
class CollectiblesSelectionController;

// Opening the screen starts the selection, and its end closes the screen.
class CollectiblesSelectionSceneController final : public ScreenControllerBase, public IInitializer {
 public:
  using CollectiblesSelectionSceneData = Corvid::CollectiblesSelectionSceneData;

  // Starts Run and returns without waiting for the user.
  void Initialize(const std::any& initializerData) override;

 private:
  // Left empty, so this override shows nothing.
  void ShowDataLoading() override {}
  // Takes the request by value, because it is still needed after the wait, when the opening record
  // may be gone.
  Task<> Run(CollectiblesSelectionSceneData request);

  Ref<CollectiblesSelectionController> collectiblesSelectionController;
};
}  // namespace Corvid
