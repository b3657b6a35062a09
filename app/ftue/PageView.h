// PageView: a first-run page, as a cell of their carousel shows it. The last one offers the ways into the
// app.
#pragma once
#include "app/Corvid.h"
#include "app/ftue/FTUEManager.h"
#include "engine/scene/Component.h"

namespace Corvid {
class IconsController;

class PageView final : public Component {
 public:
  void Init(const FirstRunPage& page, Handler<void()> login, Handler<void()> signUp, Handler<void()> guest);

 private:
  void OnCreated() override;
  void SetText(const Ref<Text>& label, const Ref<SceneObject>& holder, const std::string& text) const;
  void OnLogin() { onLoginPressed(); }
  void OnSignUp() { onSignUpPressed(); }
  void OnGuest() { onGuestPressed(); }

  Ref<Text> title, body;
  Ref<SceneObject> titleRoot, bodyRoot;  // what goes with an empty text; the label itself, if unset
  Ref<IconsController> iconsController;
  std::vector<Ref<SceneObject>> firstPageObjects, loginSelectionObjects;
  Ref<Button> loginButton, signUpButton, guestButton;
  Handler<void()> onLoginPressed, onSignUpPressed, onGuestPressed;
};
}  // namespace Corvid
