/*
 * Computes an end of a level as a fixed number plus the sum of what its references measure at that
 * moment. GetValueAtLevel takes both ends through GetMin and GetMax and mixes them, so nothing is
 * cached and each call measures again. The reference component, in turn, watches its own placement
 * once a frame and raises an event on a change.
 */
#include "app/ui/enhanceables/RectTransformEnhanceableValue.h"

#include "engine/scene/ComponentTable.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {

RECORD(RectTransformEnhanceableValueData, FIELD(property), FIELD(rectTransform), FIELD(invert))
RECORD(RectTransformEnhanceableValue, FIELD(minData), FIELD(maxData), BASE(EnhanceableValue))
COMPONENT(RectTransformBaseEnhanceable, BASE(Enhanceable))
COMPONENT(RectTransformEnhanceableValueReference, FIELD(baseValue), FIELD(referenceValues))

static double Measure(const Rectangle& element, RectProperty property) {
  const Placement& placement = element.GetObject()->GetPlacement();
  switch (property) {
    case RectProperty::Width:
      return element.GetWidth();
    case RectProperty::Height:
      return element.GetHeight();
    case RectProperty::AnchoredPosX:
      return element.GetPosition().X;
    case RectProperty::AnchoredPosY:
      return element.GetPosition().Y;
    case RectProperty::ScaleX:
      return placement.GetLocalScale().X;
    case RectProperty::ScaleY:
      return placement.GetLocalScale().Y;
    case RectProperty::Rotation:
      return placement.GetLocalRotation().Euler().Z;
  }
  Log(LogLevel::Warning, "Property type not supported!", &element);
  return 0;
}

double RectTransformEnhanceableValueData::GetValue() const {
  // A reference without a rectangle adds nothing to the sum.
  const double value = rectTransform ? Measure(*rectTransform, property) : 0;
  // Inverting subtracts: widths of 300 and, inverted, 80 add up to 220.
  return invert ? -value : value;
}

double RectTransformEnhanceableValue::GetDataValue(const ReferenceValues& data) {
  double sum = 0;
  for (const RectTransformEnhanceableValueData& reference : data) sum += reference.GetValue();
  return sum;
}

double RectTransformEnhanceableValue::GetValueAtLevel(double level) const {
  // Hides the base's method, which isn't virtual: a call through an EnhanceableValue would leave
  // the references out.
  return Mix(GetMin(), GetMax(), level);
}

void RectTransformEnhanceableValue::SetMin(double value, const std::optional<ReferenceValues>& references) {
  SetBaseMin(value);
  // An empty list counts as given and clears the present references; only a missing one keeps
  // them.
  if (references) SetMinData(*references);
}

void RectTransformEnhanceableValue::SetMax(double value, const std::optional<ReferenceValues>& references) {
  SetBaseMax(value);
  if (references) SetMaxData(*references);
}

void RectTransformEnhanceableValueReference::OnFrame() {
  const std::uint64_t now = GetObject()->GetPlacement().GetMoves();
  // Updates the counter before the test below. Inside the ||, a resize would skip it, and the same
  // move would raise the event again a frame later. The flag starts as true, so the first frame
  // raises the event in any case.
  const bool hasMoved = std::exchange(moves, now) != now;
  if (std::exchange(rectTransformHasChanged, false) || hasMoved) ValueModified.Raise();
}
}  // namespace Corvid
