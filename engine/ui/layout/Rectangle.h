// Rectangle: where a node of the interface lies within the one above it. Every node below a canvas has one,
// and fills its parent unless told otherwise. Who reads a size or a place gets the settled one; within a
// layout or a size hook, the present one.
#pragma once
#include <array>

#include "engine/base/math/Box.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Part.h"
#include "engine/ui/layout/Needs.h"

namespace Engine {
class Camera;

class Rectangle final : public Component, private Placement::Guide {
 public:
  ~Rectangle() override;

  // The points of the parent to which the lower left and the upper right corner are tied, as shares of the
  // parent's size. Where both are the same along an axis, the rectangle has a size of its own there.
  Vector2 GetAnchorMin() const { return anchorMin; }
  void SetAnchorMin(Vector2 value);
  Vector2 GetAnchorMax() const { return anchorMax; }
  void SetAnchorMax(Vector2 value);
  // The point around which the rectangle turns and grows, as a share of its own size.
  // The object's placement stands there.
  Vector2 GetPivot() const { return pivot; }
  void SetPivot(Vector2 value);

  // Where the pivot lies, counted from its place between the anchors. A rectangle that a layout has placed
  // comes back to its place the next time something is laid out.
  Vector2 GetPosition() const;
  void SetPosition(Vector2 value);
  // How much larger the rectangle is than the span between its anchors.
  Vector2 GetExtraSize() const;
  void SetExtraSize(Vector2 value);
  // How far the lower left and the upper right corner lie from their anchors.
  Vector2 GetOffsetMin() const;
  void SetOffsetMin(Vector2 value);
  Vector2 GetOffsetMax() const;
  void SetOffsetMax(Vector2 value);

  // Setting a size keeps the anchors.
  double GetWidth() const { return GetSize().X; }
  void SetWidth(double value);
  double GetHeight() const { return GetSize().Y; }
  void SetHeight(double value);
  Vector2 GetSize() const;
  void SetSize(Vector2 value);

  // The rectangle in its own units, from its pivot.
  Box GetLocal() const;
  // The corners in the world: lower left, upper left, upper right, lower right.
  std::array<Vector3, 4> GetCorners() const;
  // The smallest box around the rectangle, in pixels of the screen.
  Box GetOnScreen() const;
  // The point under a pixel, in the rectangle's own units, from its pivot. Without a camera the pixel is one
  // of the screen itself.
  Vector2 FromScreen(Vector2 pixel, const Ref<Camera>& camera = {}) const;
  bool Contains(Vector2 pixel, const Ref<Camera>& camera = {}) const;

  // For layouts. GetNeeds is the room that the rectangle asks for along an axis. Arrange puts it somewhere,
  // counted from the parent's lower left corner. GetOwnLength is how long it is by itself, when its layout
  // leaves that to it.
  const Needs& GetNeeds(Axis axis);
  // Whether anybody's size depends on these needs.
  bool WasAsked() const;
  void Arrange(Axis axis, double start, double length);
  double GetOwnLength(Axis axis);
  double GetPresentLength(Axis axis) const { return Along(size, axis); }
  const Parts& GetParts() const { return parts; }
  // Where the rectangle stands now, without settling the layout first.
  const Transform& GetWorld() const { return node->GetPlacement().PresentWorld(); }
  Vector2 FromSpace(Vector2 point) const;

  // Null for an object that is no part of the interface.
  static Rectangle* Of(const SceneObject& object) {
    return static_cast<Rectangle*>(object.GetPlacement().GetGuide());
  }

 private:
  friend class Space;

  void OnHeld() override;
  void Settle() override;
  void OnPlaced() override;
  Vector2 GetExtent() const override { return GetSize(); }
  void SetExtent(Vector2 value) override { SetSize(value); }

  // The values as they were set, whatever a layout made of them.
  Vector2 GetOwnPosition() const { return position; }
  Vector2 GetOwnExtraSize() const { return extraSize; }

  Vector2 GetPresentPosition() const;
  void SettleFirst() const { const_cast<Rectangle*>(this)->Settle(); }
  void FindParts();
  Needs Measure(Axis axis) const;
  Needs MeasureContent(Axis axis) const;
  Needs MeasureOwn(Axis axis) const;
  void SetAround(Axis axis, const Rectangle* parent);
  void ArrangeAlone(Axis axis);
  void Place();
  bool IsLaidOut() const;
  bool TellSize();
  // How long the parent is between the anchors, and from where in it the position counts.
  Vector2 GetSpan() const { return (anchorMax - anchorMin) * around.Size(); }
  Vector2 GetAnchor() const { return anchorMin * around.Size() + GetSpan() * pivot; }

  Vector2 anchorMin, anchorMax{1, 1}, pivot{0.5, 0.5}, position, extraSize;

  // What the layout made of this rectangle.
  bool hasParent = false;
  Box around;            // the parent, from its own pivot
  Vector2 corner, size;  // the lower left one, from that of the parent
  Vector2 toldSize{-1, -1};
  struct Length {
    Needs Wanted;
    int Measured = 0, Arranged = 0;  // the passes in which that was done
    bool IsOwn = true;               // neither the parent nor the content has decided
  } lengths[2];

  SceneObject* node = nullptr;  // held by every component
  Parts parts;
  int partsMakeup = -1;
  int slot = -1;  // among what the space lays out
};
}  // namespace Engine
