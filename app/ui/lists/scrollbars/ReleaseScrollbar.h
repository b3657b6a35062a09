// ReleaseScrollbar: a handle that follows the finger, and tells where it is only when the finger is lifted.
#pragma once
#include <boost/describe/enum.hpp>

#include "app/Corvid.h"
#include "engine/ui/input/PointerEvent.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
class ReleaseScrollbar : public Component, public PressHandler, public DragHandler {
 public:
  enum class Direction { Horizontal, Vertical };
  BOOST_DESCRIBE_NESTED_ENUM(Direction, Horizontal, Vertical)

  Engine::Event<double> OnValueChanged;  // 1 is the upper or the right end

  void SetDragHandleSize(double share);
  double GetNormalizedPosition() const { return normalizedPosition; }
  // Has no effect while the user holds the handle.
  void SetNormalizedPosition(double position);

  void OnCreated() override;
  void OnResized() override { RefreshDragHandleSize(); }
  void OnDisabled() override;
  void OnPress(PointerEvent& event) override;
  void OnRelease(PointerEvent& event) override;
  void OnDragReady(PointerEvent& event) override;
  void OnDragBegin(PointerEvent& event) override { Follow(event); }
  void OnDragMove(PointerEvent& event) override { Follow(event); }

 private:
  Axis GetDragAxis() const { return direction == Direction::Vertical ? Axis::Y : Axis::X; }
  double GetWay() const;
  void RefreshDragHandleSize();
  void PositionHandle(double position);
  void Follow(const PointerEvent& event);
  void SetMarkerVisible(bool visible);

  Direction direction = Direction::Vertical;
  Ref<Rectangle> dragWindow;
  Ref<Rectangle> dragHandle;  // anchored at the window's centre
  Ref<Rectangle> dragMarker;  // where the handle was before the press
  double minDragIndicatorSize = 0, dragIndicatorScale = 1, normalizedPosition = 1;
  bool dragging = false;
};
}  // namespace Corvid
