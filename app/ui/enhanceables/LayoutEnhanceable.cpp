/*
 * Writes values worked out from the level into a size hint, a layout's padding or a grid's cell
 * size. The three RefreshLevel methods share ApplyAll, which hands the target to each input in
 * turn, and each input changes the one property it names. Since the inputs run in order, the later
 * of two with the same property wins.
 */
#include "app/ui/enhanceables/LayoutEnhanceable.h"

#include "engine/scene/ComponentTable.h"
#include "engine/ui/layout/Grid.h"

namespace Corvid {

RECORD(LayoutEnhanceableData, FIELD(property), FIELD(value))
RECORD(LayoutGroupEnhanceableData, FIELD(property), FIELD(value))
RECORD(GridLayoutEnhanceableData, FIELD(property), FIELD(value))
COMPONENT(LayoutEnhanceable, FIELD(layoutElement), FIELD(inputs), BASE(RectTransformBaseEnhanceable))
COMPONENT(LayoutGroupEnhanceable, FIELD(layoutElement), FIELD(inputs), BASE(Enhanceable))
COMPONENT(GridLayoutEnhanceable, FIELD(layoutElement), FIELD(inputs), BASE(Enhanceable))

template <class Data, class Target>
static void ApplyAll(const std::vector<Data>& inputs, double level, const Ref<Target>& target) {
  if (!target) return;
  for (const Data& input : inputs) input.ApplyValue(level, *target);
}

void LayoutEnhanceableData::ApplyValue(double level, SizeHint& target) const {
  const double now = value.GetValueAtLevel(level);
  // Each case returns, and a value outside the enum changes nothing.
  switch (property) {
    case LayoutProperty::MinWidth:
      return target.SetMinimumWidth(now);
    case LayoutProperty::MinHeight:
      return target.SetMinimumHeight(now);
    case LayoutProperty::PreferredWidth:
      return target.SetPreferredWidth(now);
    case LayoutProperty::PreferredHeight:
      return target.SetPreferredHeight(now);
  }
}

void LayoutEnhanceable::RefreshLevel() {
  ApplyAll(inputs, GetLevel(), layoutElement);
}

void LayoutEnhanceable::SetMinValues(double value, const std::optional<ReferenceValues>& refValues) {
  // The same number and references go to each input, whatever its property.
  for (LayoutEnhanceableData& input : inputs) input.value.SetMin(value, refValues);
}

void LayoutEnhanceable::SetMaxValues(double value, const std::optional<ReferenceValues>& refValues) {
  for (LayoutEnhanceableData& input : inputs) input.value.SetMax(value, refValues);
}

void LayoutGroupEnhanceableData::ApplyValue(double level, Layout& target) const {
  // Indexed by the enum's number, so this order must match LayoutProperty: PaddingTop is 2 and
  // picks Top.
  static constexpr std::array SIDES{&Padding::Left, &Padding::Right, &Padding::Top, &Padding::Bottom};
  // Reads the present padding and writes it back with one side changed, so inputs for different
  // sides add up instead of undoing each other.
  Padding padding = target.GetPadding();
  // The cast drops the fraction: ends 0 and 25 at level 0.5 give 12.5, so 12.
  padding.*SIDES.at(size_t(property)) = int(value.GetValueAtLevel(level));
  target.SetPadding(padding);
}

void LayoutGroupEnhanceable::RefreshLevel() {
  ApplyAll(inputs, GetLevel(), layoutElement);
}

void GridLayoutEnhanceableData::ApplyValue(double level, Grid& target) const {
  // The other side of the cell keeps the size that the grid has now.
  Vector2 size = target.GetCellSize();
  (property == LayoutProperty::CellSizeX ? size.X : size.Y) = value.GetValueAtLevel(level);
  target.SetCellSize(size);
}

void GridLayoutEnhanceable::RefreshLevel() {
  ApplyAll(inputs, GetLevel(), layoutElement);
}
}  // namespace Corvid
