// ComplexButton, CustomButton: buttons that bring their label.
#pragma once
#include "app/Corvid.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
class ComplexButton : public Button {
 public:
  void SetText(std::string text);

 private:
  Ref<Text> label;
};

// The parts of a button, for the code that fills them in.
class CustomButton : public Component {
 public:
  Ref<Button> button;
  Ref<Text> text;
  Ref<SceneObject> rooster;
  std::string name;
};
}  // namespace Corvid
