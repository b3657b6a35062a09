// ICollectiblesSelectionController: a picker, as the feature sees it that wants cards.
#pragma once
#include "app/collectibles/picker/CollectiblesSelectionData.h"

namespace Corvid {
class ICollectiblesSelectionController {
 public:
  // Always answers, also when the user leaves, the picker is destroyed, or somebody else asks it for cards.
  virtual Task<CollectiblesSelection> SelectCollectiblesAsync(CollectiblesSelectionData request) = 0;
  // Cancels as the user would do it, who may be asked first.
  virtual void CancelSelection() = 0;

 protected:
  ~ICollectiblesSelectionController() = default;
};
}  // namespace Corvid
