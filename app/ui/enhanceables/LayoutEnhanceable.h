// Enhanceables that show their level through a layout: as the room a node asks for, as padding, or as the
// size of a grid's cells.
#pragma once
#include <boost/describe/class.hpp>

#include "app/Corvid.h"
#include "app/ui/enhanceables/RectTransformEnhanceableValue.h"

namespace Engine {
// Declarations are enough here, as these types appear only behind references and Ref; code that
// calls them needs their own headers.
class Grid;
class Layout;
class SizeHint;
}  // namespace Engine

namespace Corvid {
// Pairs one property of a size hint with the two ends it moves between.
struct LayoutEnhanceableData {
  enum class LayoutProperty { MinWidth, MinHeight, PreferredWidth, PreferredHeight };
  // Makes the names readable by code. A new enumerator has to be listed here as well, or it has no
  // described name.
  BOOST_DESCRIBE_NESTED_ENUM(LayoutProperty, MinWidth, MinHeight, PreferredWidth, PreferredHeight)

  LayoutProperty property = LayoutProperty::MinWidth;
  // An end may be a number plus measures: a minValue of 10 and a rectangle 200 wide give 210.
  RectTransformEnhanceableValue value;

  void ApplyValue(double level, SizeHint& target) const;
};

class LayoutEnhanceable : public RectTransformBaseEnhanceable {
 public:
  void RefreshLevel() override;
  // Default arguments go by the static type of the caller's pointer, so this one should stay equal
  // to the one in the base.
  void SetMinValues(double value, const std::optional<ReferenceValues>& refValues = {}) override;
  void SetMaxValues(double value, const std::optional<ReferenceValues>& refValues = {}) override;

 private:
  Ref<SizeHint> layoutElement;
  // May hold several properties, all driven by the same level.
  std::vector<LayoutEnhanceableData> inputs;
};

struct LayoutGroupEnhanceableData {
  // The order counts: ApplyValue uses the number of the enumerator as an index into its table of
  // sides.
  enum class LayoutProperty { PaddingLeft, PaddingRight, PaddingTop, PaddingBottom };
  BOOST_DESCRIBE_NESTED_ENUM(LayoutProperty, PaddingLeft, PaddingRight, PaddingTop, PaddingBottom)

  LayoutProperty property = LayoutProperty::PaddingLeft;
  RectTransformEnhanceableValue value;

  void ApplyValue(double level, Layout& target) const;
};

// Derives from Enhanceable directly, so it has no SetMinValues or SetMaxValues, and its ends come
// from its fields.
class LayoutGroupEnhanceable : public Enhanceable {
 public:
  void RefreshLevel() override;

 private:
  Ref<Layout> layoutElement;
  std::vector<LayoutGroupEnhanceableData> inputs;
};

struct GridLayoutEnhanceableData {
  // ApplyValue tests for CellSizeX and takes anything else as the height, so a third enumerator
  // would need a case of its own.
  enum class LayoutProperty { CellSizeX, CellSizeY };
  BOOST_DESCRIBE_NESTED_ENUM(LayoutProperty, CellSizeX, CellSizeY)

  LayoutProperty property = LayoutProperty::CellSizeX;
  RectTransformEnhanceableValue value;

  void ApplyValue(double level, Grid& target) const;
};

class GridLayoutEnhanceable : public Enhanceable {
 public:
  void RefreshLevel() override;

 private:
  Ref<Grid> layoutElement;
  std::vector<GridLayoutEnhanceableData> inputs;
};
}  // namespace Corvid
