// TouchArea: takes touches all over its rectangle and draws nothing.
#pragma once
#include "engine/ui/Visual.h"

namespace Engine {
class TouchArea final : public Visual {
 public:
  TouchArea() { TakesTouches = true; }
  // For objects that can be touched all over: what the object draws takes touches, and without anything drawn
  // it gets an area.
  static void Cover(SceneObject& object);

 private:
  void Draw(Painter&) override {}
};
}  // namespace Engine
