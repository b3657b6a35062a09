/*
 * Fills a carousel cell with one first-run page and passes its button presses on. The buttons are
 * wired in OnCreated and call the handlers that Init stored last, so Init has to run before a
 * press.
 */
#include "app/ftue/PageView.h"

#include "app/notifications/IconsController.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(PageView, FIELD(title), FIELD(body), FIELD(titleRoot), FIELD(bodyRoot), FIELD(iconsController),
          FIELD(firstPageObjects), FIELD(loginSelectionObjects), FIELD(loginButton), FIELD(signUpButton),
          FIELD(guestButton))

void PageView::OnCreated() {
  Listen(loginButton->Clicked, &PageView::OnLogin);
  Listen(signUpButton->Clicked, &PageView::OnSignUp);
  Listen(guestButton->Clicked, &PageView::OnGuest);
}

void PageView::Init(const FirstRunPage& page, Handler<void()> login, Handler<void()> signUp,
                    Handler<void()> guest) {
  onLoginPressed = std::move(login);
  onSignUpPressed = std::move(signUp);
  onGuestPressed = std::move(guest);
  iconsController->EnableIcons(page.Icons);
  SetText(title, titleRoot, page.Title);
  SetText(body, bodyRoot, page.Body);
  // Both groups are set for each page, shown or hidden, so a cell that is given another page keeps
  // nothing of the former one.
  for (const Ref<SceneObject>& object : firstPageObjects)
    object.Show(page.PageType == FtuePageType::FirstPage);
  for (const Ref<SceneObject>& object : loginSelectionObjects)
    object.Show(page.PageType == FtuePageType::LoginSelection);
}

void PageView::SetText(const Ref<Text>& label, const Ref<SceneObject>& holder,
                       const std::string& text) const {
  if (!label) return;
  (holder ? holder : label->GetObject()).Show(!text.empty());
  // An empty text leaves the old one in the label, which has just been hidden.
  if (!text.empty()) label->SetText(text);
}
}  // namespace Corvid
