/*
 * Answers questions about the pointer from the one shared gesture, and plays touches for tests.
 * Tap, Drag and Type do nothing at once: they queue deeds with Input, and the frame marks among
 * them decide which deeds share a frame.
 */
#include "engine/ui/input/Pointer.h"

#include "engine/base/TypeName.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Layers.h"
#include "engine/ui/input/Input.h"
#include "engine/ui/input/Keys.h"

namespace Engine::Pointer {
static constexpr double USUAL_THRESHOLD = 12;
static double dragThreshold = USUAL_THRESHOLD;

static const bool pointerJoined = Loop::AtEnd([] { dragThreshold = USUAL_THRESHOLD; });

Vector2 GetPosition() {
  return Input::GetGesture().GetEvent().Position;
}
bool IsDown() {
  return Input::GetGesture().IsDown();
}
bool WentDown() {
  return Input::GetGesture().WentDown();
}
bool IsOverUi() {
  return !Input::GetGesture().GetEvent().Hits.empty();
}

std::vector<Ref<SceneObject>> Hit(const Ref<Canvas>& canvas, const PointerEvent& event) {
  if (!canvas->IsEnabled()) return {};
  const Rectangle& rectangle = *Rectangle::Of(*canvas->GetObject());
  // The place is brought from the screen into the rectangle's own space through the canvas's
  // camera before the layers are searched.
  return ObjectsOf(Layers::FindOn(rectangle, rectangle.FromScreen(event.Position, canvas->GetCamera())));
}

double GetDragThreshold() {
  return dragThreshold;
}
void SetDragThreshold(double pixels) {
  dragThreshold = pixels;
}

static void PlayMove(Vector2 to) {
  Input::Play([to] { Input::GetGesture().Move(to, Gesture::Device::Finger); });
}
static void PlayPress(Vector2 at) {
  PlayMove(at);
  Input::Play([] { Input::GetGesture().Press(PointerButton::Left); });
}
static void PlayRelease() {
  Input::Play([] { Input::GetGesture().Release(PointerButton::Left); });
  Input::EndFrame();
}

void Tap(Vector2 at) {
  PlayPress(at);
  PlayRelease();
}

void Drag(Vector2 from, Vector2 to, double seconds, double rest) {
  // At 60 frames a second, 0.2 seconds make 12 moves. There is at least one, so even a drag of no
  // duration gets to its goal.
  const int moves = std::max(1, int(std::lround(seconds * Loop::GetRate())));
  PlayPress(from);
  for (int i = 1; i <= moves; ++i) {
    // The mark comes before each move, so the press has a frame to itself. The last move has a
    // share of 1 and lands on the goal, in the same frame as the release unless there is a rest.
    Input::EndFrame();
    PlayMove(Mix(from, to, double(i) / moves));
  }
  for (int i = int(std::lround(rest * Loop::GetRate())); i > 0; --i) Input::EndFrame();
  PlayRelease();
}

void Type(const std::string& text) {
  for (std::size_t begin = 0; begin < text.size();) {
    // Without a further break, npos is cut down to the text's length. "ab\n\nc" gives ab, Enter,
    // Enter, c, all in one frame.
    const std::size_t end = std::min(text.find('\n', begin), text.size());
    if (end > begin) Input::Play([part = text.substr(begin, end - begin)] { Keys::Type(part); });
    if (end < text.size()) Input::Play([] { Keys::Press({Key::Enter}); });
    begin = end + 1;
  }
  Input::EndFrame();
}

bool IsPlaying() {
  return Input::IsPlaying();
}
}  // namespace Engine::Pointer
