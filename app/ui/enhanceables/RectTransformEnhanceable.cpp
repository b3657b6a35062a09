/*
 * Moves one rectangle by a list of inputs, each of which sets a single property to the value for
 * the present level. Size and position go through the rectangle, scale and rotation through the
 * placement of its object. Each input reads the present state before it writes, so inputs for
 * different axes work together on the same rectangle.
 */
#include "app/ui/enhanceables/RectTransformEnhanceable.h"

#include "engine/scene/ComponentTable.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {

RECORD(RectTransformEnhanceableData, FIELD(property), FIELD(value))
COMPONENT(RectTransformEnhanceable, FIELD(rectTransform), FIELD(inputs), BASE(RectTransformBaseEnhanceable))

void RectTransformEnhanceableData::ApplyValue(double level, const Ref<Rectangle>& element) const {
  if (!element) return;
  // Worked out anew on each refresh, so an end that depends on other rectangles follows their
  // present size.
  const double now = value.GetValueAtLevel(level);
  Placement& placement = element->GetObject()->GetPlacement();
  // Taken before the change so that the axes that aren't driven can be written back as they were.
  const Vector3 scale = placement.GetLocalScale();
  switch (property) {
    case RectProperty::Width:
      return element->SetWidth(now);
    case RectProperty::Height:
      return element->SetHeight(now);
    case RectProperty::AnchoredPosX:
      return element->SetPosition({now, element->GetPosition().Y});
    case RectProperty::AnchoredPosY:
      return element->SetPosition({element->GetPosition().X, now});
    case RectProperty::ScaleX:
      return placement.SetLocalScale({now, scale.Y, scale.Z});
    case RectProperty::ScaleY:
      return placement.SetLocalScale({scale.X, now, scale.Z});
    // Turns about Z alone: the X and Y angles are read out and put back.
    case RectProperty::Rotation: {
      const Vector3 angles = placement.GetLocalRotation().Euler();
      return placement.SetLocalRotation(Quaternion::FromEuler({angles.X, angles.Y, now}));
    }
  }
  // Reached only by a value outside the enum, since each case above returns.
  Log(LogLevel::Warning, "Property type not supported!", &*element);
}

void RectTransformEnhanceable::RefreshLevel() {
  for (const RectTransformEnhanceableData& input : inputs) input.ApplyValue(GetLevel(), rectTransform);
}

void RectTransformEnhanceable::SetMinValues(double value, const std::optional<ReferenceValues>& refValues) {
  for (RectTransformEnhanceableData& input : inputs) input.value.SetMin(value, refValues);
}

void RectTransformEnhanceable::SetMaxValues(double value, const std::optional<ReferenceValues>& refValues) {
  for (RectTransformEnhanceableData& input : inputs) input.value.SetMax(value, refValues);
}
}  // namespace Corvid
