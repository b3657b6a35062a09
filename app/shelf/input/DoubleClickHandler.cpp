/*
 * Holds a click back for DOUBLE_CLICK_TIME: a second one in that time makes a double click,
 * otherwise the countdown tells the single one.
 */
#include "app/shelf/input/DoubleClickHandler.h"

#include "engine/scene/ComponentTable.h"

namespace Corvid {

COMPONENT(DoubleClickHandler, FIELD(DoubleClickEnabled, "doubleClickEnabled"), FIELD(OnClick, "onClick"),
          FIELD(OnDoubleClick, "onDoubleClick"))

void DoubleClickHandler::OnPointerClick(PointerEvent&) {
  if (!DoubleClickEnabled) return TriggerClick();
  if (doubleClickCountdown.IsRunning()) return TriggerDoubleClick();
  doubleClickCountdown.Start(&DoubleClickHandler::AwaitSecondClick);
}

Task<> DoubleClickHandler::AwaitSecondClick() {
  co_await Delay(DOUBLE_CLICK_TIME);
  TriggerClick();
}

void DoubleClickHandler::TriggerClick() {
  // The countdown ends first, so a click still pending isn't told as well.
  ResetCountdown();
  OnClick.Raise();
}

void DoubleClickHandler::TriggerDoubleClick() {
  ResetCountdown();
  OnDoubleClick.Raise();
}
}  // namespace Corvid
