#include "engine/ui/input/Keys.h"

#include <SDL2/SDL.h>

#include "engine/draw/Display.h"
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
  return typist ? typist : nullptr;
}

void SetTypist(const Ref<Typist>& value) {
  if (typist == value) return;
  typist = value;
  if (Display::IsOpen()) typist ? SDL_StartTextInput() : SDL_StopTextInput();
}

void Press(const KeyStroke& stroke) {
  if (!typist || !typist->OnKey(stroke)) wentDown.insert(stroke.Which);
}

void Type(const std::string& text) {
  typist.Try(&Typist::OnType, text);
}

void BeginFrame() {
  wentDown.clear();
  if (typist.WasSet() && !typist) SetTypist(nullptr);  // its field was destroyed
}
}  // namespace Engine::Keys
