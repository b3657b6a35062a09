/*
 * Brings a screen up by stepping the main loop by hand, acts on it and draws it. Both entry points
 * go through Show, which runs frames until the opening task is done, and then Settle, which runs
 * more until the screen is still. TakePhoto then plays its steps in order and takes what is there
 * at the end, while ShowFirstScreen demands stillness and a picture that isn't empty. A step that
 * fails ends TakePhoto before anything is saved.
 */
#include "app/core/Photo.h"

#include <chrono>
#include <thread>

#include "app/core/Launch.h"
#include "engine/base/Changes.h"
#include "engine/base/Log.h"
#include "engine/base/Number.h"
#include "engine/device/Http.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Capture.h"
#include "engine/ui/Keys.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/Screen.h"
#include "engine/ui/Text.h"

namespace Corvid {

// In real time: servers and pictures take theirs.
static void RunFrame() {
  const auto next = std::chrono::steady_clock::now() + std::chrono::milliseconds(16);
  Loop::Step();
  std::this_thread::sleep_until(next);
}

static void Pass(double seconds) {
  for (double passed = 0; passed < seconds; passed += 1.0 / 60) RunFrame();
}

// Until all has arrived and nothing moves any more. What never rests is taken as it is.
static bool Settle() {
  static constexpr int QUIET_FRAMES = 15, MOST_FRAMES = 60 * 10;
  int quiet = 0;
  for (int frame = 0; frame < MOST_FRAMES && quiet < QUIET_FRAMES; ++frame) {
    const std::uint64_t before = changeCount;
    RunFrame();
    // One change or open request starts the count again, so the 15 quiet frames must come in a
    // row. At 16 ms or more for each frame, giving up takes at least 9.6 seconds.
    quiet = changeCount == before && Http::CountOpen() == 0 ? quiet + 1 : 0;
  }
  return quiet == QUIET_FRAMES;
}

static std::optional<Vector2> ReadPlace(std::string_view text) {
  // Without a comma this is the text's end, and y is read from empty text: "100" gives 3, then
  // min(4, 3). A start past the end would make substr throw.
  const size_t comma = std::min(text.find(','), text.size());
  const auto x = ParseNumber(text.substr(0, comma));
  const auto y = ParseNumber(text.substr(std::min(comma + 1, text.size())));
  if (!x || !y) return std::nullopt;
  // Places are given from the top but tapped from the bottom: on a screen 800 units high, "100,50"
  // becomes 100, 750 before the scale to pixels.
  return Vector2{*x, Screen::GetUnits().Y - *y} * Screen::GetPixelsPerUnit();
}

Ref<Text> FindText(const std::string& words) {
  Ref<Text> found;
  for (const Ref<Scene>& scene : Scenes::GetAll())
    for (const Ref<SceneObject>& root : scene->GetRoots())
      for (const Ref<Text>& text : root->GetAllBelow<Text>())
        if (text->GetText() == words) found = text;
  return found;
}

static bool Do(const TapStep& step) {
  auto place = ReadPlace(step.Target);
  if (const Ref<Text> text = place ? nullptr : FindText(step.Target))
    place = text->GetObject()->Get<Rectangle>()->GetOnScreen().Center();
  if (place)
    Pointer::Tap(*place);
  else
    Log(LogLevel::Error, "Nothing shows the text '" + step.Target + "'");
  return bool(place);
}
static bool Do(const TypeStep& step) {
  if (Keys::GetTypist())
    Pointer::Type(step.Text);
  else
    Log(LogLevel::Error, "No field is in use to type '" + step.Text + "' into. Tap one first: --tap");
  return bool(Keys::GetTypist());
}
static bool Do(const WaitStep& step) {
  Pass(step.Seconds);
  return true;
}

static bool Show(const std::string& screen) {
  const Task<bool> open = Launch::Open(screen);
  while (!open.IsDone()) RunFrame();
  return open.Peek() && *open.Peek();
}

bool TakePhoto(const Options& options) {
  Screen::SetPixels(Vector2{double(options.Width), double(options.Height)} * options.Scale);
  if (!Show(options.Screen)) return false;
  Settle();
  for (const Step& step : options.Steps) {
    if (!std::visit([](const auto& each) { return Do(each); }, step)) return false;
    // Nothing settles after a wait, so a photo can catch a movement at a chosen moment.
    if (!std::holds_alternative<WaitStep>(step)) Settle();
  }
  return SavePng(Capture(), options.Picture);
}

bool ShowFirstScreen() {
  if (!Show("scenes/Boot")) return false;
  if (!Settle())
    Log(LogLevel::Error, "The first screen doesn't come to rest: something still moves or loads");
  else if (Capture().Width > 0)
    return true;
  return false;
}
}  // namespace Corvid
