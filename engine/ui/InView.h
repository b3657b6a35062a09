// InView: tells when the clips above it have cut its rectangle off wholly, and when they no longer do. It
// needs neither a window nor anything to be seen there, so an empty node serves as a mark within a longer
// page.
#pragma once
#include "engine/scene/Component.h"

namespace Engine {
class InView final : public Component {
 public:
  Event<bool> InViewChanged;

  // What was told last. At first the rectangle counts as in view.
  bool IsInView() const { return isInView; }

  void OnLateFrame() override;

 private:
  bool isInView = true;
};
}  // namespace Engine
