/*
 * Replaces the authored title, unless the given text is empty.
 */
#include "app/ui/screens/NotBuiltScreen.h"

#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"

namespace Corvid {
COMPONENT(NotBuiltScreen, FIELD(title))

void NotBuiltScreen::SetTitle(const std::string& text) {
  if (!text.empty()) title->SetText(text);
}
}  // namespace Corvid
