// TouchArea: takes touches all over its rectangle and draws nothing.
#pragma once
#include "engine/ui/Visual.h"

namespace Engine {
class TouchArea final : public Visual {
 public:
  // For those that are touched wherever they are: gives the object one, unless it draws something itself.
  static void Cover(SceneObject& object);

 private:
  void Draw(Painter&) override {}
};
}  // namespace Engine
