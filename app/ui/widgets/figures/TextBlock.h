// TextBlock: a text or a number behind a prefix: "x5".
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class TextBlock : public Component {
 public:
  // Without a text the prefix isn't shown either.
  void SetText(const std::string& text, const std::string& prefix = {});
  // With `showValue1`, a value of 1 is shown without its number.
  void SetValue(int value, const std::string& prefix, bool hideIfZero, bool showValue1);

 private:
  Ref<Text> textField;
};
}  // namespace Corvid
