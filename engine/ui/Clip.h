// Clip: cuts off what lies below it and reaches beyond its rectangle, for the eye and for the finger.
#pragma once
#include "engine/ui/Part.h"

namespace Engine {
class Clip final : public Part {
 private:
  void Join(Parts& parts) override { parts.OfClip = this; }
};
}  // namespace Engine
