/*
 * Switches a cell between its waiting and its filled look, and hangs outside objects into it at
 * the attach point.
 */
#include "app/ui/lists/scroll/ScrollCell.h"

#include "app/core/log/AppLog.h"
#include "app/ui/screens/LoadingScreenController.h"
#include "engine/base/text/Format.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
COMPONENT(LoadableScrollCell, FIELD(loadingScreen), FIELD(blank), FIELD(filled), FIELD(attach))

Ref<Rectangle> ScrollCell::GetRectTransform() const {
  return Rectangle::Of(*GetObject());
}

void LoadableScrollCell::ShowLoading() {
  // The loading screen is optional; blank and filled change places either way.
  if (loadingScreen) loadingScreen->ShowDefault();
  filled.Show(false);
  blank.Show();
}

void LoadableScrollCell::HideLoading() {
  if (loadingScreen) loadingScreen->Hide();
  blank.Show(false);
  filled.Show();
}

void LoadableScrollCell::AttachObject(const Ref<SceneObject>& attached) {
  // An object without a Rectangle stays under its old parent, and only a warning is logged.
  if (Rectangle::Of(*attached)) return attached->SetParent(attach->GetObject(), Keep::Local);
  AppLog::LogWarning(Format("Trying to attach an object ({0}) without a RectTransform", attached->GetName()));
}
}  // namespace Corvid
