/*
 * Switches a button between its lit and unlit look. The one-argument call picks how the graphics
 * change, by full colour or by opacity alone, and then switches the objects as well; the other
 * call does the work for one aspect.
 */
#include "app/ui/input/HighlightToggle.h"

#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Visual.h"

namespace Corvid {

COMPONENT(HighlightToggle, FIELD(highlightGraphics), FIELD(highlightObjectsOn), FIELD(highlightObjectsOff),
          FIELD(controlHighlightColors), FIELD(onColor), FIELD(offColor))

void HighlightToggle::SetHighlightState(bool highlight) {
  SetHighlightState(highlight, controlHighlightColors ? HighlightField::Color : HighlightField::Alpha);
  SetHighlightState(highlight, HighlightField::Layers);
}

void HighlightToggle::SetHighlightState(bool highlight, HighlightField field) {
  if (field == HighlightField::Layers) {
    for (const Ref<SceneObject>& object : highlightObjectsOn) object.Show(highlight);
    // Runs last, so an object that is in both lists follows this one.
    for (const Ref<SceneObject>& object : highlightObjectsOff) object.Show(!highlight);
    return;
  }
  const Color color = highlight ? onColor : offColor;
  for (const Ref<Visual>& graphic : highlightGraphics)
    if (graphic)
      graphic->SetColor(field == HighlightField::Color ? color
                                                       : graphic->GetColor().WithOpacity(highlight ? 1 : 0));
}
}  // namespace Corvid
