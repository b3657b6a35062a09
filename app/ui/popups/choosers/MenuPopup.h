// MenuPopup: things to do, each with an icon. It stays open after a press: whoever asked closes it. However
// else it ends, that counts as cancelled, once.
#pragma once
#include "app/ui/popups/Popup.h"
#include "app/ui/popups/choosers/ChoiceData.h"

namespace Corvid {
class PopupIconButton;

class MenuPopup : public Popup {
 public:
  void Initialize(const std::vector<MenuButtonData>& entries, const PopupIndexCallback& acceptCallback,
                  PopupCallback onCancel);
  using Popup::Close;
  void Close(bool emitCancelled);

  void OnCreated() override;
  void OnDestroyed() override;

 private:
  void Cancel() { Close(true); }

  Ref<Button> closeMenuButton;
  Ref<PopupIconButton> buttonTemplate;
  PopupCallback cancelCallback;
};
}  // namespace Corvid
