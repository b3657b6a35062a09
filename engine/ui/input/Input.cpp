/*
 * Turns SDL events and queued deeds into calls on one shared Gesture and on Keys. Once a frame
 * Step clears the marks of the last frame, sends the window's events through Hear, runs the queued
 * deeds up to the next frame mark, and then lets the gesture look again at what lies under the
 * pointer. Window and queue act on the same state, so played input meets the same rules as real
 * input. Between frames SleepUntil waits for the given time, or until something arrives.
 */
#include "engine/ui/input/Input.h"

#include <SDL2/SDL.h>
#include <deque>

#include "engine/base/Frame.h"
#include "engine/device/Clipboard.h"
#include "engine/device/Phone.h"
#include "engine/draw/Display.h"
#include "engine/draw/Graphics.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Screen.h"
#include "engine/ui/input/Heed.h"
#include "engine/ui/input/Keys.h"

namespace Engine::Input {
namespace {
Gesture gesture;
std::deque<std::function<void()>> played;  // an empty one ends its frame

// Windows count in points from the top, we from the bottom to the middle of a pixel.
Vector2 ToPixel(Uint32 window, int x, int y) {
  // In a window of 400 by 300 points with 800 by 600 pixels, the point (0, 0) becomes (1, 599):
  // 0.5 * 800 / 400 across, and 600 - 0.5 * 600 / 300 up.
  const Vector2 pixels = Screen::GetPixels();
  int width = 0, height = 0;
  if (SDL_Window* of = SDL_GetWindowFromID(window)) SDL_GetWindowSize(of, &width, &height);
  // Without a window the size stays 0, which must not be divided by, so a point then counts as one
  // pixel.
  if (width <= 0 || height <= 0) return {x + 0.5, pixels.Y - y - 0.5};
  return {(x + 0.5) * pixels.X / width, pixels.Y - (y + 0.5) * pixels.Y / height};
}

Gesture::Device DeviceOf(Uint32 mouse) {
  // SDL gives this id to mouse events that it makes out of touches, so fingers can be told apart
  // although they arrive as a mouse.
  return mouse == SDL_TOUCH_MOUSEID ? Gesture::Device::Finger : Gesture::Device::Mouse;
}

void HearButton(const SDL_MouseButtonEvent& event) {
  static const std::map<Uint8, PointerButton> BUTTONS{{SDL_BUTTON_LEFT, PointerButton::Left},
                                                      {SDL_BUTTON_MIDDLE, PointerButton::Middle},
                                                      {SDL_BUTTON_RIGHT, PointerButton::Right}};
  const auto button = BUTTONS.find(event.button);
  if (button == BUTTONS.end()) return;
  const Vector2 at = ToPixel(event.windowID, event.x, event.y);
  // Press and Release take no place of their own, so the gesture has to be brought to where the
  // button changed first. If it is there already, no further move is reported.
  if (at != gesture.GetEvent().Position) gesture.Move(at, DeviceOf(event.which));
  event.state == SDL_PRESSED ? gesture.Press(button->second) : gesture.Release(button->second);
}

// Text that was copied as a whole line is pasted without the line's end.
void Paste() {
  std::string text = Clipboard::GetText();
  std::erase(text, '\r');
  // Only breaks at the end go, those between lines stay. If nothing but breaks is found, the
  // search gives npos, and npos + 1 wraps to 0, so the whole text is erased.
  text.erase(text.find_last_not_of('\n') + 1);
  Keys::Type(text);
}

void HearKey(const SDL_KeyboardEvent& event) {
  static const std::map<SDL_Keycode, Key> KEYS{{SDLK_ESCAPE, Key::Back},
                                               {SDLK_AC_BACK, Key::Back},
                                               {SDLK_RETURN, Key::Enter},
                                               {SDLK_TAB, Key::Tab},
                                               {SDLK_KP_ENTER, Key::Enter},
                                               {SDLK_LEFT, Key::Left},
                                               {SDLK_RIGHT, Key::Right},
                                               {SDLK_UP, Key::Up},
                                               {SDLK_DOWN, Key::Down},
                                               {SDLK_HOME, Key::Home},
                                               {SDLK_END, Key::End},
                                               {SDLK_BACKSPACE, Key::Backspace},
                                               {SDLK_DELETE, Key::Delete},
                                               {SDLK_a, Key::A},
                                               {SDLK_c, Key::C},
                                               {SDLK_x, Key::X}};
  const SDL_Keysym& stroke = event.keysym;
  const bool hasControl = (stroke.mod & (KMOD_CTRL | KMOD_GUI)) != 0;
  // Pasting is settled before the table is asked, so V needs no Key of its own.
  if (hasControl && stroke.sym == SDLK_v) return Paste();
  const auto key = KEYS.find(stroke.sym);
  if (key == KEYS.end()) return;
  // A held key repeats itself, which is meant only while one writes: Back and Enter count once.
  if (event.repeat != 0 && (key->second == Key::Back || key->second == Key::Enter)) return;
  Keys::Press({key->second, (stroke.mod & KMOD_SHIFT) != 0, hasControl});
}

// A mouse reports many moves a frame: the last one of a run says it all.
bool IsOvertaken(const SDL_Event& event) {
  SDL_Event next;
  // Peeking leaves the next event in the queue. Of move, move, press, the first move is dropped
  // and the second is kept, so the press still happens at the right place.
  return event.type == SDL_MOUSEMOTION &&
         SDL_PeepEvents(&next, 1, SDL_PEEKEVENT, SDL_FIRSTEVENT, SDL_LASTEVENT) > 0 &&
         next.type == SDL_MOUSEMOTION;
}

void ReadWindow() {
  SDL_Event event;
  while (SDL_PollEvent(&event))
    if (!IsOvertaken(event)) Hear(event);
}

void RunPlayed() {
  while (!played.empty()) {
    // The deed leaves the queue before it runs, as it may play more itself. What it adds is still
    // done in this frame, unless a frame mark comes first.
    const auto deed = std::move(played.front());
    played.pop_front();
    // The mark is used up here. With move, press, mark, move in the queue, this frame does the
    // first two and the next frame does the last.
    if (!deed) return;
    deed();
  }
}

void Step() {
  // Both marks of what went down must be cleared before events are read, or this frame's presses
  // would be lost at once.
  gesture.BeginFrame();
  Keys::BeginFrame();
  if (Display::IsOpen()) ReadWindow();
  RunPlayed();
  gesture.Look();
}

// An answer from a worker ends the sleep by an event that nobody hears. Without a screen there are no other
// events, and SDL would look for them a thousand times a second.
void SleepUntil(std::chrono::steady_clock::time_point end) {
  if (!Display::IsOpen() || Graphics::IsOffscreen()) return Frame::TakeAnswersUntil(end);
  // Set before the wait and taken back after it, so answers push events only while this sleep
  // lasts.
  Frame::TellOfAnswers([] {
    SDL_Event event{.type = SDL_USEREVENT};
    SDL_PushEvent(&event);
  });
  // Rounded up so as not to wake too early: 2.3 milliseconds left become 3. An end that has passed
  // gives 0 or less, and since SDL takes -1 as waiting without end, the wait is at least 1.
  const auto left = std::chrono::ceil<std::chrono::milliseconds>(end - std::chrono::steady_clock::now());
  // With nullptr SDL leaves the event in the queue, so ReadWindow still finds it in the next
  // frame.
  SDL_WaitEventTimeout(nullptr, std::max(1, int(left.count())));
  Frame::TellOfAnswers(nullptr);
}

const bool inputJoined = Loop::Join(Loop::Stage::Input, Step) && Loop::SleepBy(SleepUntil);
// Both constants exist for the calls that set them, which sign this code up with the loop. At the
// end the gesture and the queue are emptied, so no state or references carry over.
const bool ends = Loop::AtEnd([] {
  gesture = {};
  played.clear();
});
}  // namespace

Gesture& GetGesture() {
  return gesture;
}

void Play(std::function<void()> deed) {
  // An empty function passed in here would act as a frame mark.
  played.push_back(std::move(deed));
}
void EndFrame() {
  played.emplace_back();
}
bool IsPlaying() {
  // Marks count too, so this stays true until the last EndFrame has been used up.
  return !played.empty();
}

void Hear(const SDL_Event& event) {
  // Phone is told of every event, also of the kinds that the switch below passes over.
  Phone::Hear(event);
  switch (event.type) {
    case SDL_MOUSEMOTION:
      return gesture.Move(ToPixel(event.motion.windowID, event.motion.x, event.motion.y),
                          DeviceOf(event.motion.which));
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
      return HearButton(event.button);
    case SDL_MOUSEWHEEL:
      return gesture.Turn({event.wheel.preciseX, event.wheel.preciseY});
    case SDL_KEYDOWN:
      return HearKey(event.key);
    case SDL_TEXTINPUT:
      return Keys::Type(event.text.text);
    case SDL_WINDOWEVENT:
      if (event.window.event == SDL_WINDOWEVENT_LEAVE) gesture.Leave();
      return;
  }
}
}  // namespace Engine::Input

namespace Engine::Pointer {
void Rest(double seconds) {
  Input::GetGesture().Rest(seconds);
}
bool Heeds(Vector2 at) {
  return Input::GetGesture().Heeds(at);
}
}  // namespace Engine::Pointer
