// CollectiblesSelectionPopupController: a picker over the page that asks for cards. Its content is
// "picker/Popup".
#pragma once
#include "app/collectibles/picker/SelectionPopupController.h"

namespace Corvid {
class CollectiblesSelectionController;

class CollectiblesSelectionPopupController final : public SelectionPopupController {
 public:
  using Component::Show;
  // OnComplete tells the outcome. Shown again meanwhile, the former showing ends as cancelled.
  void Show(CollectiblesSelectionPopupData request);
  // The user may be asked first.
  void Hide();

 private:
  Ref<CollectiblesSelectionController> collectiblesSelectionController;
};
}  // namespace Corvid
