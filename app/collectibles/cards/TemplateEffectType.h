// What is special about a card's front, as its overlay and shared pictures tell it.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class CollectibleModel;

enum class TemplateEffectType { Award, Motion, Parallax, Tilt, Video, None = -1 };

// What the front with this id can do.
TemplateEffectType GetTemplateEffect(std::string_view frontTemplateId);
// What the card's front does on this very card: some fronts move only with certain borders, or with a film.
TemplateEffectType GetShownEffect(const CollectibleModel& model);
}  // namespace Corvid
