// RectTransformAttach: how an element is put at a place of another rectangle, as tooltips and scrims are.
#pragma once
#include "app/Corvid.h"
#include "engine/base/math/Align.h"
#include "engine/base/math/Box.h"

namespace Corvid {
struct RectTransformAttach {
  Ref<Rectangle> RectTransform;             // the element that is placed
  Align AttachLocation = Align::UpperLeft;  // of the other rectangle
  Align OffsetLocation = Align::UpperLeft;  // of the element: becomes its pivot
  Vector2 Offset;
  bool MatchWidth = false, MatchHeight = false;

  // Both boxes are in the units of the element's parent.
  void Attach(const Box& attachTo) const;
  void Attach(const Box& attachTo, const Box& bounds) const;
};
}  // namespace Corvid
