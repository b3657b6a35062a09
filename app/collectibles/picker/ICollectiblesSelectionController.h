// ICollectiblesSelectionController: a picker, as the feature sees it that wants cards.
#pragma once
#include "app/collectibles/picker/CollectiblesSelectionData.h"

namespace Corvid {
class ICollectiblesSelectionController {
 public:
  // Always answers: also when the user leaves, the picker is destroyed, or it is asked for something else.
  virtual Task<CollectiblesSelection> SelectCollectiblesAsync(CollectiblesSelectionData request) = 0;
  // As the user does it, who may be asked first.
  virtual void CancelSelection() = 0;

 protected:
  ~ICollectiblesSelectionController() = default;
};
}  // namespace Corvid
