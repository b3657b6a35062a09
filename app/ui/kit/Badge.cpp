/*
 * Writes a count into a label and hides the object at zero or below; SetCount leaves the text
 * alone if the number is unchanged.
 */
#include "app/ui/kit/Badge.h"

#include <fmt/format.h>

#include "engine/scene/ComponentTable.h"

namespace Corvid {

COMPONENT(Badge, FIELD(label), FIELD(count), METHOD(SetCount))

void Badge::SetCount(int value) {
  if (count == value) return;
  count = value;
  ShowCount();
}

void Badge::ShowCount() {
  static constexpr int MOST = 3;
  label->SetText(count > MOST ? fmt::format("{}+", MOST) : std::to_string(count));
  GetObject().Show(count > 0);
}
}  // namespace Corvid
