// DynamicGraph: values as bars above and below a zero line.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class DynamicGraphBar : public Component {
 public:
  // The bar rises from the position. With a size below 0 it hangs down.
  void Configure(double size, double position);
  void SetSelected(bool selected);
  Engine::Event<> OnClick;

  void OnCreated() override;

 private:
  void TellClick() { OnClick.Raise(); }

  Ref<Rectangle> bar;
  Ref<Button> button;
  Ref<SceneObject> defaultRoot, selectedRoot;
};

class DynamicGraph : public Component {
 public:
  // The first value's bar becomes the last child, so that the newest value stands on the right.
  void Generate(const std::vector<double>& values);
  void SelectBar(int index);
  void Reset();
  Engine::Event<int> OnBarClick;

  void OnCreated() override { barTemplate.Show(false); }

 private:
  Ref<Rectangle> graphWindow, xAxis;
  Ref<DynamicGraphBar> barTemplate;
  std::vector<Ref<DynamicGraphBar>> bars;
};
}  // namespace Corvid
