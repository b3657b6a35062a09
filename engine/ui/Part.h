// Part: a component that has a say in how its rectangle is laid out, shown or touched.
#pragma once
#include "engine/scene/Component.h"

namespace Engine {
class Canvas;
class Clip;
class FitContent;
class Group;
class KeepAspect;
class Layout;
class SizeHint;
class Visual;

// The parts that one node has.
struct Parts {
  Canvas* OfCanvas = nullptr;
  Group* OfGroup = nullptr;
  Clip* OfClip = nullptr;
  Layout* OfLayout = nullptr;
  SizeHint* Hint = nullptr;
  FitContent* Fit = nullptr;
  KeepAspect* Aspect = nullptr;
  Visual* FirstVisual = nullptr;  // the others follow it
};

class Part : public Component {
 protected:
  // To be called when something that the layout depends on has changed. All is settled before anybody reads a
  // size or place.
  static void AskForLayout();
  template <class T>
  static void Set(T& field, const std::type_identity_t<T>& value) {
    if (field == value) return;
    field = value;
    AskForLayout();
  }
  void OnSwitched() override { AskForLayout(); }

 private:
  friend class Rectangle;
  virtual void Join(Parts& parts) = 0;
};
}  // namespace Engine
