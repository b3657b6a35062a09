// AlphaControl: lets the mesh beside it appear, once: the value "_p" of its material goes from 0 to 1.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class AlphaControl : public Component {
 public:
  void OnStarted() override;
};
}  // namespace Corvid
