// FrameHooks: calls the started and frame hooks of whatever is active, in the order it became so.
#pragma once

namespace Engine {
class Component;

class FrameHooks {
 public:
  static void Add(Component& component);
  static void Remove(Component& component);
  static void RunFrame();
  static void RunLateFrame();

 private:
  template <class Visit>
  static void Each(Visit visit);
};
}  // namespace Engine
