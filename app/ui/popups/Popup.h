// Popup: base of all that the popup service shows. It is cloned, filled, and closes itself when
// the user has answered.
#pragma once
#include "app/ui/popups/PopupData.h"
#include "engine/base/OnExit.h"
#include "engine/scene/Component.h"

namespace Corvid {
class Popup : public Component {
 public:
  // Fades the popup out without calling back. References to it are absent from here on.
  virtual void Close();

 protected:
  virtual bool PausesTapsOnClose() const { return true; }
  // Calls back, if there is a callback, and closes. It closes even when the callback fails, say because its
  // screen is gone: a popup that stayed would bar the whole app.
  template <class Callback, class... A>
  void Answer(Callback callback, const A&... arguments) {
    const OnExit close([this] { Close(); });
    if (callback) callback(arguments...);
  }
  // Does nothing when the popup's template lacks the button.
  template <class Self>
  void Wire(const Ref<Button>& button, void (Self::*method)()) {
    Wire(button, Handler<void()>(static_cast<Self*>(this), method));
  }
  // Shows the text. The label goes when there is none.
  static void FillOrRemove(const Ref<Text>& label, const std::string& text);

 private:
  void Wire(const Ref<Button>& button, Handler<void()> handler);
};

// A popup with a way out, of which it tells whoever asked.
class CancellablePopup : public Popup {
 public:
  void OnCreated() override;

 protected:
  PopupCallback cancelEvent;

 private:
  void OnCancel() { Answer(cancelEvent); }

  Ref<Button> cancelButton, exitButton;
};
}  // namespace Corvid
