/*
 * Keeps the keys that went down in this frame and the one typist. A key is offered to the typist
 * first and enters the set only if it goes unused, while text goes to the typist alone and is
 * dropped without one. BeginFrame empties the set, so it has to run before the frame's keys
 * arrive.
 */
#include "engine/ui/input/Keys.h"

#include <SDL2/SDL.h>

#include "engine/draw/Display.h"
#include "engine/scene/Component.h"
#include "engine/scene/Loop.h"

namespace Engine::Keys {
static std::set<Key> wentDown;
static Ref<Typist> typist;

static const bool keysJoined = Loop::AtEnd([] {
  wentDown.clear();
  typist = nullptr;
});

bool WentDown(Key key) {
  return wentDown.contains(key);
}

Ref<Typist> GetTypist() {
  // A reference whose typist was destroyed isn't equal to one never set, so callers get a plain
  // null instead.
  return typist ? typist : nullptr;
}

void SetTypist(const Ref<Typist>& value) {
  if (typist == value) return;
  typist = value;
  if (Display::IsOpen()) typist ? SDL_StartTextInput() : SDL_StopTextInput();
}

// A typist's listeners may do anything, as those to touches may.
static void Tell(const std::function<void()>& what) {
  if (const Ref<Component> component = typist.As<Component>()) component->Guard(what);
}

void Press(const KeyStroke& stroke) {
  // Until OnKey has answered, a key counts as taken if there is a typist.
  bool isUsed = bool(typist);
  Tell([&] { isUsed = typist->OnKey(stroke); });
  if (!isUsed) wentDown.insert(stroke.Which);
}

void Type(const std::string& text) {
  Tell([&] { typist->OnType(text); });
}

void BeginFrame() {
  wentDown.clear();
  if (typist.WasSet() && !typist) SetTypist(nullptr);  // its field was destroyed
}
}  // namespace Engine::Keys
