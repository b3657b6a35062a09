/*
 * Ties the back key to a button for as long as the component is enabled. OnEnabled registers
 * OnBack, as a popup handler if a Popup lies above it, and OnDisabled removes it.
 */
#include "app/ui/input/BackButtonTrigger.h"

#include "app/ui/navigation/BackButtonManager.h"
#include "app/ui/popups/Popup.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {

COMPONENT(BackButtonTrigger, FIELD(Active, "active"), FIELD(btn))

void BackButtonTrigger::OnEnabled() {
  const bool isOnPopup = bool(GetObject()->GetAbove<Popup>());
  BackButtonManager::Instance().Try(
      isOnPopup ? &BackButtonManager::AddPopupHandler : &BackButtonManager::AddHandler,
      BackButtonManager::BackHandler(this, &BackButtonTrigger::OnBack));
}

void BackButtonTrigger::OnDisabled() {
  // The handler must name the same object and method as in OnEnabled to be found again.
  if (const auto manager = BackButtonManager::Instance())
    manager->RemoveHandler({this, &BackButtonTrigger::OnBack});
}

bool BackButtonTrigger::OnBack() {
  const Ref<Button> button = btn ? btn : GetObject()->Get<Button>();
  if (!Active || !button || !button->IsUsable()) return false;
  button->Press();
  return true;
}
}  // namespace Corvid
