/*
 * Writes a text or a number with a prefix into a label.
 */
#include "app/ui/widgets/figures/TextBlock.h"

#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"

namespace Corvid {

COMPONENT(TextBlock, FIELD(textField))

void TextBlock::SetText(const std::string& text, const std::string& prefix) {
  // An empty text drops the prefix too, so it does not stand alone.
  textField->SetText(text.empty() ? "" : prefix + text);
}

void TextBlock::SetValue(int value, const std::string& prefix, bool hideIfZero, bool showValue1) {
  SetText(value == 1 && showValue1 ? "" : std::to_string(value), prefix);
  // Any value but 0 also brings a hidden block back.
  Show(value != 0 || !hideIfZero);
}
}  // namespace Corvid
