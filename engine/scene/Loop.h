// Loop: runs the frame, station by station. Other rooms of the engine add theirs.
#pragma once
#include <chrono>

namespace Engine {
class Loop {
 public:
  enum class Stage {
    Input,
    Timelines,
    // then: started and frame hooks, finished transfers and jobs, waits and routines
    Animators,
    // then: late frame hooks, posted actions
    Layout,
    Drawing,
    // then: frame ends, destruction
  };
  // To be called once, as the program starts: `static const bool captureJoined = Loop::Join(…)`.
  static bool Join(Stage stage, void (*step)());
  // The step is called when the app ends, after its scenes are gone. Whoever keeps something for the whole
  // run drops it there.
  static bool AtEnd(void (*step)());
  // The step is called when the app ends, after the managers are gone too.
  // For dropping what they may need until then.
  static bool AfterManagers(void (*step)());

  static int GetRate();  // frames a second, 60
  static void SetRate(int value);

  // Runs one frame, with or without a screen.
  static void Step(double seconds = 1.0 / 60);
  // Spends the time until the next frame.
  // Answers of servers and workers that come in meanwhile are taken at once.
  static void Rest(std::chrono::steady_clock::time_point end);
  // Runs frame after frame, at rest in between, until Quit. While nothing moves it sleeps until something is
  // due, but for an occasional look.
  static void Run();
  // Sets how the loop sleeps: until the given time, or until something comes in.
  static bool SleepBy(void (*sleep)(std::chrono::steady_clock::time_point end));
  static void Quit();

  // Cancels all waits, destroys all scenes, then the managers. The process can start the app again.
  static void End();
};
}  // namespace Engine
