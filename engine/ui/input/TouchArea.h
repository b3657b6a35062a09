// TouchArea: takes touches all over its rectangle and draws nothing.
#pragma once
#include "engine/ui/Visual.h"

namespace Engine {
class TouchArea final : public Visual {
 public:
  TouchArea() { TakesTouches = true; }
  // For those that are touched wherever they are: what the object draws takes touches, else it gets an area.
  static void Cover(SceneObject& object);

 private:
  void Draw(Painter&) override {}
};
}  // namespace Engine
