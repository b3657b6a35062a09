/*
 * Sorts presses by their timing. A press starts the wait for a hold, and a release stops the waits
 * that still run. A click either follows the last one soon enough to be a double click or starts
 * the wait that ends in a single click.
 */
#include "app/shelf/input/ClickHandler.h"

#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {

COMPONENT(Corvid::ClickHandler, FIELD(m_DoubleClickWaitTime, "doubleClickWaitTime"),
          FIELD(m_ClickAndHoldWaitTime, "clickAndHoldWaitTime"), FIELD(m_WasInMotion, "wasInMotion"),
          FIELD(OnSingleClick, "onSingleClick"), FIELD(OnDoubleClick, "onDoubleClick"),
          FIELD(OnClickAndHold, "onClickAndHold"))

void ClickHandler::OnPress(PointerEvent& event) {
  m_ClickedAndHeld = false;
  Run(&ClickHandler::AwaitHold, event);
}

// A release ends the wait for a hold, and that of a first click for its second.
void ClickHandler::OnRelease(PointerEvent&) {
  StopRoutines();
}

void ClickHandler::OnClick(PointerEvent& event) {
  const std::optional<double> last = std::exchange(m_LastClickTime, RealTime());
  // With 0.3, clicks at 1.0 and 1.2 make a double click, at 1.0 and 1.4 two single ones. A click
  // that ends a hold starts no single click.
  if (last && RealTime() - *last < m_DoubleClickWaitTime)
    Tell(OnDoubleClick, event);
  else if (!m_ClickedAndHeld && !m_WasInMotion)
    Run(&ClickHandler::AwaitSecondClick, event);
}

// Taken by value, since the caller's event may be gone when the wait ends.
Task<> ClickHandler::AwaitHold(PointerEvent event) {
  co_await Delay(m_ClickAndHoldWaitTime);
  m_ClickedAndHeld = true;
  Tell(OnClickAndHold, event);
}

Task<> ClickHandler::AwaitSecondClick(PointerEvent event) {
  co_await Delay(m_DoubleClickWaitTime);
  Tell(OnSingleClick, event);
}

void ClickHandler::Tell(const ClickHandlerEvent& listeners, PointerEvent event) {
  event.Pressed = GetObject();
  listeners.Raise(event);
}
}  // namespace Corvid
