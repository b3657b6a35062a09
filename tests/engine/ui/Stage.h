// Stage: a screen of 540 x 960 pixels, one for each unit, with things to touch. Places count from its lower
// left corner.
#pragma once
#include <gmock/gmock.h>

#include "engine/scene/Loop.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Screen.h"
#include "engine/ui/input/Pointer.h"
#include "engine/ui/input/TouchArea.h"
#include "engine/ui/layout/Rectangle.h"

namespace Engine {
inline constexpr Color RED{1, 0, 0, 1}, GREEN{0, 1, 0, 1}, BLUE{0, 0, 1, 1};

class Stage : public testing::Test {
 protected:
  void SetUp() override {
    Screen::SetPixels({540, 960});
    screen = SceneObject::Make("Screen");
    screen->Add<Canvas>();
  }
  void TearDown() override {
    screen = nullptr;
    Loop::End();
  }

  static void Put(const Ref<SceneObject>& object, const Box& area) {
    Rectangle& rectangle = *Rectangle::Of(*object);
    rectangle.SetAnchorMin({0, 0});
    rectangle.SetAnchorMax({0, 0});
    rectangle.SetPivot({0, 0});
    rectangle.SetSize(area.Size());
    rectangle.SetPosition(area.Corner());
  }
  // Something that can be touched.
  static Ref<SceneObject> Place(const std::string& name, const Ref<SceneObject>& parent, const Box& area) {
    const Ref<SceneObject> object = SceneObject::Make(name, parent);
    Put(object, area);
    object->Add<TouchArea>();
    return object;
  }
  static Vector2 MiddleOf(const Ref<SceneObject>& object) {
    return Rectangle::Of(*object)->GetOnScreen().Center();
  }

  static void Run(int frames) {
    while (frames-- > 0) Loop::Step();
  }
  // Until all that was asked of the pointer is done.
  static void Play() {
    while (Pointer::IsPlaying()) Loop::Step();
  }
  static void Tap(const Ref<SceneObject>& object) {
    Pointer::Tap(MiddleOf(object));
    Play();
  }

  Ref<SceneObject> screen;
};
}  // namespace Engine
