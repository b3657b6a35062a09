/*
 * Wires the buttons of popups and takes the popups away. A press on cancel or exit runs the
 * callback and then Close, which destroys the popup at once when it has no PopIn and otherwise
 * leaves its object to fade.
 */
#include "app/ui/popups/Popup.h"

#include "app/ui/input/BackButtonTrigger.h"
#include "app/ui/kit/PopIn.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/Theme.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/input/Heed.h"
#include "engine/ui/input/Selection.h"

namespace Corvid {

COMPONENT(CancellablePopup, FIELD(cancelButton), FIELD(exitButton))

void Popup::Close() {
  // The callback that Answer runs may have destroyed the popup already; the Close after it then
  // ends here.
  if (WasDestroyed()) return;
  const Ref<SceneObject> object = GetObject();
  const Ref<PopIn> popIn = object->Get<PopIn>();
  if (!popIn) return Destroy();
  // A popup that fades takes no keys any more.
  for (const Ref<BackButtonTrigger>& trigger : object->GetAllBelow<BackButtonTrigger>())
    trigger->SetEnabled(false);
  if (const Ref<SceneObject> selected = Selection::Get(); selected && selected->IsBelow(*object))
    Selection::Clear();
  if (PausesTapsOnClose())
    Pointer::Rest(Theme::GetMotion("leave").Seconds);  // no tap falls through the fading popup
  // This component is gone after the call, so popIn was fetched before it and only locals are used
  // from here on.
  object->Remove(this);
  popIn->Close();
}

void Popup::Wire(const Ref<Button>& button, Handler<void()> handler) {
  if (button) button->Clicked.Add(this, std::move(handler));
}

void Popup::FillOrRemove(const Ref<Text>& label, const std::string& text) {
  if (text.empty()) return label.Destroy();
  label.Try(&Text::SetText, text);
  label.Show();
}

void CancellablePopup::OnCreated() {
  Wire(cancelButton, &CancellablePopup::OnCancel);
  Wire(exitButton, &CancellablePopup::OnCancel);
}
}  // namespace Corvid
