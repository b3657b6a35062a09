// Slider, Scrollbar: a handle on a track, for a value between two ends.
#pragma once
#include <boost/describe/enum.hpp>

#include "engine/base/Event.h"
#include "engine/ui/controls/Control.h"
#include "engine/ui/layout/Rectangle.h"

namespace Engine {
// The direction in which the value grows.
BOOST_DEFINE_ENUM_CLASS(SliderWay, Right, Left, Up, Down)

class Slider : public Control, public DragHandler {
 public:
  double GetValue() const { return value; }
  void SetValue(double to);
  // Also raised when code sets the value.
  Event<double> Changed;

  double GetLeast() const { return least; }
  double GetMost() const { return most; }
  void SetEnds(double lowest, double highest);
  bool Whole = false;  // whole numbers only

  SliderWay Way = SliderWay::Right;
  // The handle lies on the track, which is its parent. The fill reaches from the beginning to the value.
  Ref<Rectangle> Handle, Fill;
  // The share of the track that the handle takes. 0 leaves the handle as large as it is.
  double GetHandleSize() const { return handleSize; }
  void SetHandleSize(double share);

  void OnPress(PointerEvent& event) override;
  void OnDragReady(PointerEvent& event) override;
  void OnDragMove(PointerEvent& event) override;

 protected:
  void Enlist() override;

 private:
  Axis AxisOf() const { return Way == SliderWay::Right || Way == SliderWay::Left ? Axis::X : Axis::Y; }
  double ShareAt(const PointerEvent& event) const;
  double GetShare() const;
  void SetShare(double share);
  void ShowValue();

  double value = 0, least = 0, most = 1, handleSize = 0;
  double grip = 0;  // how far from the handle's middle the finger holds it, as a share of the track
};
}  // namespace Engine
