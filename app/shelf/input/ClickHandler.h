// ClickHandler: tells single clicks, double clicks and long presses apart. Ready for objects that answer each
// kind of press.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"
#include "engine/ui/input/PointerEvent.h"

namespace Corvid {
class ClickHandler : public Component, public Engine::ClickHandler, public PressHandler {
 public:
  using ClickHandlerEvent = Engine::Event<const PointerEvent&>;
  // A single click is told late: only once no second click has come in time.
  ClickHandlerEvent OnSingleClick, OnDoubleClick, OnClickAndHold;

  void OnEnabled() override { m_LastClickTime.reset(); }
  void OnPress(PointerEvent& event) override;
  void OnRelease(PointerEvent& event) override;
  void OnClick(PointerEvent& event) override;

 private:
  Task<> AwaitHold(PointerEvent event);
  Task<> AwaitSecondClick(PointerEvent event);
  void Tell(const ClickHandlerEvent& listeners, PointerEvent event);

  double m_DoubleClickWaitTime = 0.3, m_ClickAndHoldWaitTime = 0.5;
  bool m_WasInMotion = false;  // authored: no single clicks

  std::optional<double> m_LastClickTime;
  bool m_ClickedAndHeld = false;
};
}  // namespace Corvid
