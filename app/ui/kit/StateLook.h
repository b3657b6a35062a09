// StateLook: gives the visual beside it the colour for the state of the control in the same node or above:
// the label of a button that is off, the ground of a chosen chip.
#pragma once
#include "app/Corvid.h"
#include "engine/ui/Visual.h"
#include "engine/ui/controls/Control.h"

namespace Corvid {
class StateLook : public Component {
 public:
  void OnEnabled() override;

 private:
  void Follow(bool atOnce);
  Color FindColor() const;

  Ref<Control> control;
  Color normal;
  std::optional<Color> pressed, on, disabled;  // unset: as normal
  int weight = 0, weightOn = 0;                // of a text; 0: as it is
};
}  // namespace Corvid
