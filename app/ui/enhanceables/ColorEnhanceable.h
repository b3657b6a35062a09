// ColorEnhanceable, AlphaEnhanceable: show their level as a colour or an opacity, on each target that is set.
#pragma once
#include "app/Corvid.h"
#include "app/ui/enhanceables/Enhanceable.h"
#include "engine/base/math/Color.h"

namespace Engine {
class Mesh;
class Particles;
class Visual;
}  // namespace Engine

namespace Corvid {
struct ColorEnhanceableValue {
  Color minColor, maxColor;

  void SetMinData(Color color) { minColor = color; }
  void SetMaxData(Color color) { maxColor = color; }
  // Levels outside 0 to 1 count as the nearer end.
  Color GetValueAtLevel(double level) const;
};

struct ColorEnhanceableData {
  ColorEnhanceableValue value;
};

class ColorEnhanceable : public Enhanceable {
 public:
  // A new end shows from the next refresh on.
  void SetMinValue(Color color) { input.value.SetMinData(color); }
  void SetMaxValue(Color color) { input.value.SetMaxData(color); }

  void RefreshLevel() override;

 private:
  Ref<Text> textField;
  Ref<Visual> maskableGraphic;
  Ref<Mesh> meshRenderer;
  Ref<Particles> particles;
  ColorEnhanceableData input;
};

struct AlphaEnhanceableEnhanceableData {
  EnhanceableValue value;
};

class AlphaEnhanceable : public Enhanceable {
 public:
  void RefreshLevel() override;

 private:
  Ref<Group> canvasGroup;
  Ref<Text> textField;
  Ref<Visual> maskableGraphic;
  std::vector<AlphaEnhanceableEnhanceableData> inputs;  // the last one counts
};
}  // namespace Corvid
