// RectTransformEnhanceableValue: the two ends of a level, each a number plus what other rectangles measure
// just now. So a panel opens as far as its content reaches.
#pragma once
#include <boost/describe/enum.hpp>

#include "app/Corvid.h"
#include "app/ui/enhanceables/Enhanceable.h"

namespace Corvid {
BOOST_DEFINE_ENUM_CLASS(RectProperty, Width, Height, AnchoredPosX, AnchoredPosY, ScaleX, ScaleY, Rotation)

struct RectTransformEnhanceableValueData {
  RectProperty property = RectProperty::Width;
  Ref<Rectangle> rectTransform;
  bool invert = false;

  double GetValue() const;
};
using ReferenceValues = std::vector<RectTransformEnhanceableValueData>;

struct RectTransformEnhanceableValue : EnhanceableValue {
  using Property = RectProperty;

  ReferenceValues minData, maxData;

  double GetMin() const { return minValue + GetDataValue(minData); }
  double GetMax() const { return maxValue + GetDataValue(maxData); }
  double GetValueAtLevel(double level) const;
  void SetMinData(ReferenceValues data) { minData = std::move(data); }
  void SetMaxData(ReferenceValues data) { maxData = std::move(data); }
  // Without `references` the present ones stay.
  void SetMin(double value, const std::optional<ReferenceValues>& references);
  void SetMax(double value, const std::optional<ReferenceValues>& references);

  static double GetDataValue(const ReferenceValues& data);
};

// Base of the enhanceables whose ends code can set. A new end shows from the next refresh on.
class RectTransformBaseEnhanceable : public Enhanceable {
 public:
  virtual void SetMinValues(double value, const std::optional<ReferenceValues>& refValues = {}) = 0;
  virtual void SetMaxValues(double value, const std::optional<ReferenceValues>& refValues = {}) = 0;
};

// One end of a level, for other enhanceables to take.
// Tells them when its rectangle has moved or changed size.
class RectTransformEnhanceableValueReference : public Component {
 public:
  double GetBaseValue() const { return baseValue; }
  const ReferenceValues& GetReferenceValues() const { return referenceValues; }
  Engine::Event<> ValueModified;

  void OnResized() override { rectTransformHasChanged = true; }
  void OnFrame() override;

 private:
  double baseValue = 0;
  ReferenceValues referenceValues;
  bool rectTransformHasChanged = true;
  std::uint64_t moves = 0;
};
}  // namespace Corvid
