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

// Who is being typed into: it gets texts and keys before anybody else.
class Typist {
 public:
  virtual void OnType(const std::string& text) = 0;
  // Whether it made use of the key.
  virtual bool OnKey(const KeyStroke& stroke) = 0;

 protected:
  ~Typist() = default;
};

namespace Keys {
// In this frame, and no field that is being edited took it.
bool WentDown(Key key);

Ref<Typist> GetTypist();
// The keyboard on the screen comes and goes with it.
void SetTypist(const Ref<Typist>& value);

// What the window, or a test, reports.
void Press(const KeyStroke& stroke);
void Type(const std::string& text);
void BeginFrame();
}  // namespace Keys
}  // namespace Engine
