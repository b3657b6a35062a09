// The window's own events, on their way to what is touched and written into.
#include <SDL2/SDL.h>

#include "engine/device/Phone.h"
#include "engine/draw/Display.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/TextInput.h"
#include "engine/ui/input/Keys.h"
#include "tests/engine/ui/Stage.h"

using namespace Engine;

namespace {
// Puts made-up SDL events into the queue of a real window and checks after Run(1) what a button, a
// text field, the keys and the quit flag make of them. SetUp opens the display before it sets up
// the Stage, and TearDown goes the other way round. The queue is emptied before each test, so that
// events from opening the window don't mix with the pushed ones.
class WindowTest : public Stage {
 protected:
  void SetUp() override {
    if (!Display::Open("Test", 270, 480)) GTEST_SKIP() << "there is no screen";
    Stage::SetUp();
    Run(1);
    while (SDL_PollEvent(nullptr)) SDL_FlushEvents(SDL_FIRSTEVENT, SDL_LASTEVENT);
  }
  // GoogleTest calls this after a skip too, when Stage::SetUp hasn't run.
  void TearDown() override {
    Stage::TearDown();
    Display::Close();
  }
  // Finds the window through the current GL context, so one must be current when a mouse event is
  // made.
  static Uint32 GetWindow() { return SDL_GetWindowID(SDL_GL_GetCurrentWindow()); }
  static void Push(Uint32 type, const std::function<void(SDL_Event&)>& fill) {
    SDL_Event event{};
    event.type = type;
    fill(event);
    SDL_PushEvent(&event);
  }
  static void Move(int x, int y) {
    Push(SDL_MOUSEMOTION, [&](SDL_Event& event) {
      event.motion.windowID = GetWindow();
      event.motion.x = x;
      event.motion.y = y;
    });
  }
  static void Click(int x, int y) {
    for (const Uint32 type : {SDL_MOUSEBUTTONDOWN, SDL_MOUSEBUTTONUP})
      Push(type, [&](SDL_Event& event) {
        event.button.windowID = GetWindow();
        event.button.button = SDL_BUTTON_LEFT;
        event.button.state = type == SDL_MOUSEBUTTONDOWN ? SDL_PRESSED : SDL_RELEASED;
        event.button.x = x;
        event.button.y = y;
      });
  }
  static void Press(SDL_Keycode key, bool isHeld = false) {
    Push(SDL_KEYDOWN, [&](SDL_Event& event) {
      event.key.keysym.sym = key;
      event.key.repeat = isHeld;
    });
  }
};
}  // namespace

// The window is half as large as the interface is in units: 270 points for 540.
TEST_F(WindowTest, MouseAndKeysArrive) {
  // The interface counts upwards from the bottom, SDL downwards from the top. 480 points are 960
  // units, so a click at y 10 lands at 960 - 20 = 940, in the button's 900 to 960, and one at y
  // 470 lands at 20, in the field.
  const Ref<Button> button = Place("Button", screen, {0, 900, 100, 60})->Add<Button>();
  const Ref<TextInput> field = Place("Field", screen, {0, 0, 300, 60})->Add<TextInput>();
  int clicks = 0;
  const auto ear = button->Clicked.Add(&*button, [&clicks] { ++clicks; });
  Move(200, 200);
  Move(10, 10);
  Run(1);
  EXPECT_EQ(button->GetState(), ControlState::Highlighted);
  Click(10, 10);
  Run(1);
  EXPECT_EQ(clicks, 1);

  Click(20, 470);
  // The é takes two bytes, and one backspace must remove both.
  Push(SDL_TEXTINPUT, [](SDL_Event& event) { std::strcpy(event.text.text, "hé"); });
  Press(SDLK_BACKSPACE);
  Run(1);
  EXPECT_EQ(field->GetText(), "h");
  Press(SDLK_ESCAPE);
  Press(SDLK_AC_BACK);
  Run(1);
  EXPECT_FALSE(field->IsFocused());
  EXPECT_TRUE(Keys::WentDown(Key::Back));
  // Repeats of a held key don't count as going down for Back and Enter, but do for Left.
  for (const SDL_Keycode key : {SDLK_ESCAPE, SDLK_RETURN, SDLK_LEFT}) Press(key, true);
  Run(1);
  EXPECT_FALSE(Keys::WentDown(Key::Back) || Keys::WentDown(Key::Enter));
  EXPECT_TRUE(Keys::WentDown(Key::Left));

  Push(SDL_QUIT, [](SDL_Event&) {});
  Run(1);
  EXPECT_TRUE(Phone::IsQuitting());
}
