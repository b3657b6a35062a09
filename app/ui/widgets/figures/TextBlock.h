// TextBlock: a text or a number behind a prefix: "x5".
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class TextBlock : public Component {
 public:
  // Without a text there is no prefix either.
  void SetText(const std::string& text, const std::string& prefix = {});
  // With `showValue1`, one thing stands for itself, without a number.
  void SetValue(int value, const std::string& prefix, bool hideIfZero, bool showValue1);

 private:
  Ref<Text> textField;
};
}  // namespace Corvid
