/*
 * Registers both components with their fields, and passes the text of a ComplexButton on to its
 * label.
 */
#include "app/ui/input/ComplexButton.h"

#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"

namespace Corvid {

COMPONENT(ComplexButton, FIELD(label), METHOD(SetText), BASE(Button))
COMPONENT(CustomButton, FIELD(button), FIELD(text), FIELD(rooster), FIELD(name))

void ComplexButton::SetText(std::string text) {
  label.Try(&Text::SetText, std::move(text));
}
}  // namespace Corvid
