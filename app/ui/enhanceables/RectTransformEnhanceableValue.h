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
  // Without references, those that it has stay.
  void SetMin(double value, const std::optional<ReferenceValues>& references);
  void SetMax(double value, const std::optional<ReferenceValues>& references);

  static double GetDataValue(const ReferenceValues& data);
};

// Base of those whose ends can be given by code. They count from the next refresh.
class RectTransformBaseEnhanceable : public Enhanceable {
 public:
  virtual void SetMinValues(double value, const std::optional<ReferenceValues>& refValues = {}) = 0;
  virtual void SetMaxValues(double value, const std::optional<ReferenceValues>& refValues = {}) = 0;
};

// Such an end for others to take, and word when its own rectangle has moved or has another size.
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
