/*
 * Picks an icon by using kind as an index into one list, and falls back to a second list at half
 * the opacity.
 */
#include "app/home/sections/spotlight/SpotlightIcon.h"

#include "engine/base/records/FieldList.h"
#include "engine/ui/Picture.h"

namespace Corvid {
RECORD(SpotlightIcon, FIELD(Sprite, "sprite"), FIELD(Color, "color"))

bool ShowSpotlightIcon(const Ref<Picture>& picture, const std::vector<SpotlightIcon>& look,
                       const std::vector<SpotlightIcon>& normalLook, int kind) {
  const auto find = [kind](const std::vector<SpotlightIcon>& icons) {
    // A negative kind, one past the end and an entry with a default Sprite all count as missing,
    // so a list may have gaps.
    const bool isThere = kind >= 0 && kind < int(icons.size()) && icons[size_t(kind)].Sprite != Sprite();
    return isThere ? &icons[size_t(kind)] : nullptr;
  };
  const SpotlightIcon* icon = find(look);
  const bool isFaded = !icon;
  if (isFaded) icon = find(normalLook);
  // The picture keeps its former sprite and colour here.
  if (!icon) return false;
  picture->SetSprite(icon->Sprite);
  picture->SetColor(icon->Color.WithOpacity(isFaded ? icon->Color.A / 2 : icon->Color.A));
  return true;
}
}  // namespace Corvid
