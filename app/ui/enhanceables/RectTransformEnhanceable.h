// RectTransformEnhanceable: shows its level as the size, place, scale or rotation of a rectangle.
#pragma once
#include "app/Corvid.h"
#include "app/ui/enhanceables/RectTransformEnhanceableValue.h"

namespace Corvid {
struct RectTransformEnhanceableData {
  RectProperty property = RectProperty::Width;
  RectTransformEnhanceableValue value;

  void ApplyValue(double level, const Ref<Rectangle>& element) const;
};

class RectTransformEnhanceable : public RectTransformBaseEnhanceable {
 public:
  void RefreshLevel() override;
  void SetMinValues(double value, const std::optional<ReferenceValues>& refValues = {}) override;
  void SetMaxValues(double value, const std::optional<ReferenceValues>& refValues = {}) override;

 private:
  Ref<Rectangle> rectTransform;
  std::vector<RectTransformEnhanceableData> inputs;
};
}  // namespace Corvid
