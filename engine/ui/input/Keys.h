// Keys: the keyboard, and the back key of a phone, which is Escape on a desk.
#pragma once
#include <string>

#include "engine/base/Object.h"

namespace Engine {
enum class Key { Back, Enter, Tab, Left, Right, Up, Down, Home, End, Backspace, Delete, A, C, X };

struct KeyStroke {
  Key Which;
  bool Shift = false, Control = false;
};

// Who is being typed into. A typist gets texts and keys before anybody else.
class Typist {
 public:
  virtual void OnType(const std::string& text) = 0;
  // Whether the typist made use of the key.
  virtual bool OnKey(const KeyStroke& stroke) = 0;

 protected:
  ~Typist() = default;
};

namespace Keys {
// Whether the key went down in this frame, and no field that is being edited took it.
bool WentDown(Key key);

Ref<Typist> GetTypist();
// The keyboard on the screen comes and goes with the typist.
void SetTypist(const Ref<Typist>& value);

// The window, or a test, reports what happens by these.
void Press(const KeyStroke& stroke);
void Type(const std::string& text);
void BeginFrame();
}  // namespace Keys
}  // namespace Engine
