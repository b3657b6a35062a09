// DoubleClickHandler: tells a click from a double click, and therefore the click a little late. Ready for
// objects that answer a double click.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"
#include "engine/ui/input/PointerEvent.h"

namespace Corvid {
// Takes the pointer's click, so that the class below may give that name to an event.
class PointerClickReceiver : public Engine::ClickHandler {
 protected:
  ~PointerClickReceiver() = default;
  virtual void OnPointerClick(PointerEvent& event) = 0;

 private:
  void OnClick(PointerEvent& event) final { OnPointerClick(event); }
};

class DoubleClickHandler : public Component, public PointerClickReceiver {
 public:
  static constexpr double DOUBLE_CLICK_TIME = 0.35;

  bool DoubleClickEnabled = true;  // otherwise each click is told at once
  Engine::Event<> OnClick, OnDoubleClick;

  void TriggerClick();
  void TriggerDoubleClick();
  void ResetCountdown() { doubleClickCountdown.Stop(); }

 private:
  void OnPointerClick(PointerEvent& event) override;
  Task<> AwaitSecondClick();

  Routine doubleClickCountdown{this};
};
}  // namespace Corvid
