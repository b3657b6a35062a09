/*
 * Passes the clicks around the login views on as events of its own, and shows or hides the parts
 * that depend on the current view. What a click leads to is left to the listeners.
 */
#include "app/account/login/LoginView.h"

#include "app/account/login/BaseSignController.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(LoginView, FIELD(logo), FIELD(exitButton), FIELD(backButton), FIELD(alreadyHaveAccountButton),
          FIELD(dontHaveAccountButton), FIELD(needHelpButton))

void LoginView::OnCreated() {
  // A scene may lack these two buttons, and a missing one has no event to relay.
  if (exitButton) Relay(this, exitButton->Clicked, OnExit);
  if (backButton) Relay(this, backButton->Clicked, OnBack);
  Relay(this, alreadyHaveAccountButton->Clicked, OnAlreadyHaveAccount);
  Relay(this, dontHaveAccountButton->Clicked, OnDontHaveAccount);
  Relay(this, needHelpButton->Clicked, OnNeedHelp);
}

void LoginView::SetExitButton(bool active) {
  exitButton.Show(active);
}

void LoginView::SetBackButton(bool active) {
  backButton.Show(active);
}

void LoginView::HandleViewStateChange(ViewState viewState) {
  // One of these two is switched on in each state, so there is a way across from either side.
  alreadyHaveAccountButton.Show(viewState != ViewState::Signin);
  dontHaveAccountButton.Show(viewState == ViewState::Signin);
  logo.Show(viewState != ViewState::Signup);
}
}  // namespace Corvid
