// CollectibleDataController: what all cards of one list share: the side that is up, and their selection.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class CollectibleSelectionController;

class CollectibleInstanceController {
 public:
  bool IsRotatedFront() const { return isRotatedFront; }
  // Turns the cards that are still to come. The caller turns those that are shown.
  void FlipAll() { isRotatedFront = !isRotatedFront; }

 private:
  bool isRotatedFront = true;
};

struct CollectibleDataController {
  CollectibleInstanceController instanceController;
  std::shared_ptr<CollectibleSelectionController> selectionController;  // null where no cards are chosen
};
}  // namespace Corvid
