// ExtendedButton: a button that tints further visuals along with its own. Ready for buttons with several
// parts.
#pragma once
#include "app/Corvid.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
class ExtendedButton : public Button {
 public:
  void StartColorTween(const Ref<Visual>& graphic, Color color, bool instant) const;

 protected:
  void OnState(ControlState state, bool atOnce) override;

 private:
  std::vector<Ref<Visual>> colorTintGraphicTargets;
  // For a button that has no colours of its own,
  // but shows its state in another way: button and targets take `tintColors`.
  bool colorTintWithAnyTransition = false;
  ControlColors tintColors;
};
}  // namespace Corvid
