// CollectiblesSelectionPopupController: a picker over the page that asks for cards. Its content is
// "picker/Popup".
#pragma once
#include "app/collectibles/picker/SelectionPopupController.h"

namespace Corvid {
class CollectiblesSelectionController;

class CollectiblesSelectionPopupController final : public SelectionPopupController {
 public:
  using Component::Show;
  // OnComplete tells the outcome.
  // When the popup is shown again meanwhile, the former selection ends as cancelled.
  void Show(CollectiblesSelectionPopupData request);
  // Cancels the selection. The user may be asked first.
  void Hide();

 private:
  Ref<CollectiblesSelectionController> collectiblesSelectionController;
};
}  // namespace Corvid
