// How a tooltip closes, and how one stands at the thing that it explains.
#pragma once
#include "app/Corvid.h"
#include "engine/base/math/Align.h"

namespace Corvid {
struct TooltipDisplaySettings {
  enum class CloseMode { TapAnywhere, Button, Timed, ForceInteraction };
  BOOST_DESCRIBE_NESTED_ENUM(CloseMode, TapAnywhere, Button, Timed, ForceInteraction)

  std::vector<CloseMode> CloseModes;
  double DisplayTime = 0;               // seconds, for CloseMode::Timed
  Ref<Button> ForceInteractionElement;  // outside the tooltip, which a click on this element closes
  std::string CloseText;                // of the close button, as it stands

  bool CloseModeEnabled(CloseMode mode) const { return std::ranges::count(CloseModes, mode) > 0; }
};

struct TrackerTooltipData {
  Ref<Rectangle> RectTransform;  // the element that it follows
  bool ShowTail = false, ShowArrow = false;
  bool ShowScrim = false;  // dims all but the element
  bool ScrimOnly = false;  // no panel
  bool BlockInput = true;
  Ref<SceneObject> PointerEventHandler;  // gets the touches on the element, even while input is blocked
  bool EnablePointerDrag = false;        // whether it gets the drags too
  // With AutoPosition the panel goes where there is room.
  // Otherwise its point OffsetLocation lies at the element's AttachLocation.
  bool AutoPosition = true;
  Align AttachLocation = Align::Upper, OffsetLocation = Align::Lower;
  Vector2 Offset;  // outward
};
}  // namespace Corvid
