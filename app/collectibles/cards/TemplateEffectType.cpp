/*
 * Finds the effect of a front by its template id in a fixed table. GetTemplateEffect answers from
 * the table alone. GetShownEffect also asks the card for its video and its border, and so can
 * answer None for a front that has an effect.
 */
#include "app/collectibles/cards/TemplateEffectType.h"

#include <span>

#include "app/collectibles/models/CollectibleModel.h"

namespace Corvid {
namespace {
using enum TemplateEffectType;

struct Front {
  std::string_view Id;
  TemplateEffectType Effect;
  // The front moves only with these, or with any if none is named.
  std::span<const std::string_view> Borders = {};
  bool NeedsVideo = false;
};
constexpr std::string_view NAMED[] = {"purple", "orange", "diamond", "magma", "water"};
constexpr std::string_view NUMBERED[] = {"006", "007", "009", "010", "016", "017", "018"};
constexpr std::string_view SEALED[] = {"14", "15", "16", "17", "18", "19", "20", "21"};
constexpr Front FRONTS[] = {
    {"36", Motion},
    {"38", Motion},
    {"53", Motion, {}, true},
    {"56", Motion, NAMED},
    {"57", Motion, NUMBERED},
    {"2022", Motion, SEALED},
    {"5", Parallax},
    {"35", Tilt},
    {"54", Tilt},
    {"202", Video},
    {"203", Video},
    {"204", Video},
    {"205", Video},
};

Front FindFront(std::string_view id) {
  const auto front = std::ranges::find(FRONTS, id, &Front::Id);
  // An unknown id yields a row with None and no conditions, so the callers need no case of their
  // own for it.
  return front == std::end(FRONTS) ? Front{{}, None} : *front;
}
}  // namespace

TemplateEffectType GetTemplateEffect(std::string_view frontTemplateId) {
  return FindFront(frontTemplateId).Effect;
}

TemplateEffectType GetShownEffect(const CollectibleModel& model) {
  const Front front = FindFront(model.GetPrimaryTemplateId());
  if (front.NeedsVideo && model.GetVideo().empty()) return None;
  // With front "56" the border "purple" gives Motion and "006" gives None; front "36" lists no
  // borders, so there the border does not matter.
  const bool hasBorder = front.Borders.empty() || std::ranges::count(front.Borders, model.GetBorderKey());
  return hasBorder ? front.Effect : None;
}
}  // namespace Corvid
