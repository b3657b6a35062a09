/*
 * Works out a colour or an opacity from the present level and hands it to the targets that are
 * set. The base calls RefreshLevel from Sync, so neither class keeps more than its targets and its
 * ends. An opacity replaces just that part of a visual's present colour, and the rest stays as it
 * was.
 */
#include "app/ui/enhanceables/ColorEnhanceable.h"

#include "engine/draw/space/Mesh.h"
#include "engine/draw/space/Particles.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Group.h"
#include "engine/ui/Text.h"

namespace Corvid {

RECORD(ColorEnhanceableValue, FIELD(minColor), FIELD(maxColor))
RECORD(ColorEnhanceableData, FIELD(value))
RECORD(AlphaEnhanceableEnhanceableData, FIELD(value))
COMPONENT(ColorEnhanceable, FIELD(textField), FIELD(maskableGraphic), FIELD(meshRenderer), FIELD(particles),
          FIELD(input), BASE(Enhanceable))
COMPONENT(AlphaEnhanceable, FIELD(canvasGroup), FIELD(textField), FIELD(maskableGraphic), FIELD(inputs),
          BASE(Enhanceable))

Color ColorEnhanceableValue::GetValueAtLevel(double level) const {
  return Mix(minColor, maxColor, float(Clamp(level, 0., 1.)));
}

void ColorEnhanceable::RefreshLevel() {
  const Color color = input.value.GetValueAtLevel(GetLevel());
  textField.Try(&Visual::SetColor, color);
  maskableGraphic.Try(&Visual::SetColor, color);
  meshRenderer.Try(&Mesh::SetColor, color);
  particles.Try(&Particles::SetStartColor, color);
}

void AlphaEnhanceable::RefreshLevel() {
  if (inputs.empty()) return;
  // The straight line can overshoot: ends 0 and 1 at level 1.2 give 1.2, which is cut to 1 here.
  const double alpha = Clamp(inputs.back().value.GetValueAtLevel(GetLevel()), 0., 1.);
  canvasGroup.Try(&Group::SetOpacity, alpha);
  for (const Ref<Visual>& visual : {Ref<Visual>(textField), maskableGraphic})
    if (visual) visual->SetColor(visual->GetColor().WithOpacity(float(alpha)));
}
}  // namespace Corvid
