// Particles: a source of sparks. So far it only keeps the colour that they begin with.
#pragma once
#include "engine/base/math/Color.h"
#include "engine/scene/Component.h"

namespace Engine {
class Particles final : public Component {
 public:
  Color GetStartColor() const { return startColor; }
  void SetStartColor(const Color& value) { startColor = value; }

 private:
  Color startColor;
};
}  // namespace Engine
