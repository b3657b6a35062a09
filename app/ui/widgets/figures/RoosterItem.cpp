/*
 * Turns a count into a capped text, and into whether the badge is visible.
 */
#include "app/ui/widgets/figures/RoosterItem.h"

#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"

namespace Corvid {

COMPONENT(RoosterItem, FIELD(numberText), FIELD(hideOverride), FIELD(count), METHOD(SetRoosterCount))

void RoosterItem::SetRoosterCount(int value) {
  count = value;
  // Only the text is capped: 7 shows "3+", while count stays 7.
  numberText.Try(&Text::SetText, count > MAX_COUNT ? Format("{0}+", MAX_COUNT) : std::to_string(count));
  GetObjectToHide().Show(count > 0);
}
}  // namespace Corvid
