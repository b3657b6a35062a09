// AppTest: the app as a user has it, on fresh sample data, in frames that the test drives.
#pragma once
#include <chrono>
#include <gtest/gtest.h>
#include <thread>

#include "app/core/Launch.h"
#include "app/core/Photo.h"
#include "engine/device/Http.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/Screen.h"
#include "tests/sandbox/SampleFolder.h"

namespace Corvid {
class AppTest : public testing::Test {
 protected:
  AppTest() { Engine::Screen::SetPixels({540, 1170}); }

  // One frame, and a moment for the servers.
  static void Step() {
    Engine::Loop::Step();
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
  template <class T>
  static T Await(const Engine::Task<T>& task) {
    for (int i = 0; i < MOST_FRAMES && !task.IsDone(); ++i) Step();
    return task.Peek() ? *task.Peek() : T();
  }
  // Until the condition holds. False if it never does.
  static bool Reach(const std::function<bool()>& condition) {
    for (int i = 0; i < MOST_FRAMES && !condition(); ++i) Step();
    return condition();
  }

  static void Tap(Engine::Vector2 pixel) {
    Engine::Pointer::Tap(pixel);
    while (Engine::Pointer::IsPlaying()) Step();
    Step();
  }
  static void Tap(const std::string& shown) {
    const auto text = FindText(shown);
    ASSERT_TRUE(text) << "nothing shows '" << shown << "'";
    Tap(text->GetObject()->Get<Engine::Rectangle>()->GetOnScreen().Center());
  }

  const Sandbox::SampleFolder data;
  std::unique_ptr<Launch> launch = std::make_unique<Launch>(data.Path);

 private:
  static constexpr int MOST_FRAMES = 20'000;
};
}  // namespace Corvid
