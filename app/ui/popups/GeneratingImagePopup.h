// GeneratingImagePopup: tells how far a picture has come. Its button only hides it: the work goes on, and
// whoever does that closes the popup.
#pragma once
#include "app/ui/popups/Popup.h"

namespace Corvid {
class ComplexMeter;

class GeneratingImagePopup : public Popup {
 public:
  // In whole percents.
  void UpdateLoadingBar(int amountComplete);
  // The same, for work that may outlast the popup.
  Handler<void(int)> GetProgress() { return {this, &GeneratingImagePopup::UpdateLoadingBar}; }

  void OnCreated() override;

 private:
  void Hide() { Show(false); }

  Ref<ComplexMeter> loadingMeter;
  Ref<Button> cancelButton;
};
}  // namespace Corvid
