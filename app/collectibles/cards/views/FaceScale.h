// FaceScale: for a part of a face that holds words or buttons. It fills the room between its anchors, but is
// laid out as on a face 368 wide and then scaled, so that it looks the same on a card of any size.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class FaceScale final : public Component {
 public:
  void OnLateFrame() override;
};
}  // namespace Corvid
