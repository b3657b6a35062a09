// StripWhenLow: makes a grid a strip that scrolls sideways, as long as it is too low for more than a row.
#pragma once
#include "app/Corvid.h"
#include "engine/base/math/Vector.h"
#include "engine/scene/Component.h"

namespace Corvid {
class AutoScrollView;

class StripWhenLow final : public Component {
 public:
  void OnCreated() override { Fit(); }
  void OnResized() override { Fit(); }

 private:
  void Fit();

  Ref<AutoScrollView> list;
  double lowHeight = 0;  // a list that is lower than this becomes a strip
  Vector2 cellSize, stripCellSize;
};
}  // namespace Corvid
