// RectTransformExtensions, RectTransformUtility: where rectangles lie, seen from the world, the screen and
// each other, and how one is put beside another. No camera means the main one.
#pragma once
#include "app/Corvid.h"
#include "engine/base/math/Align.h"
#include "engine/base/math/Box.h"
#include "engine/ui/layout/Needs.h"

namespace Engine {
class Component;
}

namespace Corvid {
class RectTransformExtensions {
 public:
  static Ref<Rectangle> RectTransform(const Ref<SceneObject>& object);
  static Ref<Rectangle> RectTransform(const Ref<Component>& component);

  static Box GetWorldRect(const Ref<Rectangle>& element);
  // Rectangles whose edges only touch don't overlap.
  static bool Overlaps(const Ref<Rectangle>& us, const Ref<Rectangle>& them);
  // Whether `us` contains at least one corner of `them`.
  static bool Contains(const Ref<Rectangle>& us, const Ref<Rectangle>& them);
  // The box around `us`, in the units of `them` and from their pivot.
  static Box GetRectInRectTransform(const Ref<Rectangle>& us, const Ref<Rectangle>& them);
  // The position at which the pivot of `to` would lie on that of `from`.
  static Vector2 AnchoredPositionInRectTransform(const Ref<Rectangle>& from, const Ref<Rectangle>& to);
  static Box GetScreenRect(const Ref<Rectangle>& element);
  static Box ConvertToLocalRect(const Ref<Rectangle>& element, const Box& onScreen,
                                const Ref<Camera>& camera = {});
  static Box GetLocalCorners(const Ref<Rectangle>& element, const Ref<Rectangle>& other,
                             const Ref<Camera>& camera = {});

  static void SetAnchorLocation(const Ref<Rectangle>& element, Align location);
  static void SetPivotLocation(const Ref<Rectangle>& element, Align location);
  // The box is in the units of the element's parent. The offset leads away from the box's edges, and from its
  // middle to the upper right.
  static void SnapToLocalRect(const Ref<Rectangle>& element, const Box& box, Align snapPoint, Vector2 offset);
  // Moves the element inside by the shortest way. When it is too large, its left and lower edges stay inside.
  static void FitInsideLocalRect(const Ref<Rectangle>& element, const Box& box);
  // Whether both are in the same column (X), or in the same row (Y).
  static bool HasSameLocationAxis(Axis axis, Align location, Align otherLocation);

  static void Stretch(const Ref<Rectangle>& element);
  static void ResetRect(const Ref<Rectangle>& element);
  static bool IsMoving(Vector3 previousPosition, Vector3 currentPosition);
};

class RectTransformUtility {
 public:
  // Whether the size has changed since this was last asked. False the first time.
  static bool HasSizeDeltaChanged(const Ref<Rectangle>& element);
  // Every canvas fills the screen, whichever camera draws that canvas.
  static int CountCornersVisibleFrom(const Ref<Rectangle>& element);
  static bool IsFullyVisibleFrom(const Ref<Rectangle>& element) {
    return CountCornersVisibleFrom(element) == 4;
  }
  static bool IsVisible(const Ref<Rectangle>& element) { return CountCornersVisibleFrom(element) > 0; }
};
}  // namespace Corvid
