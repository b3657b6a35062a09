// GeneratingImagePopup: tells how far a picture has come. Its button hides it and tells whoever makes the
// picture, who closes it.
#pragma once
#include "app/ui/popups/Popup.h"

namespace Corvid {
class ComplexMeter;

class GeneratingImagePopup : public Popup {
 public:
  Engine::Event<> Cancelled;
  // The amount is in whole percents.
  void UpdateLoadingBar(int amountComplete);
  // UpdateLoadingBar as a handler, for work that may outlast the popup.
  Handler<void(int)> GetProgress() { return {this, &GeneratingImagePopup::UpdateLoadingBar}; }

  void OnCreated() override;

 private:
  void OnCancel();

  Ref<ComplexMeter> loadingMeter;
  Ref<Button> cancelButton;
};
}  // namespace Corvid
