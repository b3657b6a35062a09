// AlphaControl: lets the mesh beside it appear, once: the value "_p" of its material goes from 0 to 1. Ready
// for objects in space that fade in.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class AlphaControl : public Component {
 public:
  void OnStarted() override;
};
}  // namespace Corvid
