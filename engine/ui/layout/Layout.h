// Layout: places the active children of its rectangle, in order. Own ones override Measure and Arrange:
// widths are settled for everybody before the first height is asked for.
#pragma once
#include "engine/base/math/Align.h"
#include "engine/ui/layout/Padding.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/layout/SizeHint.h"
#include "engine/ui/layout/Space.h"

namespace Engine {
class Layout : public Part {
 public:
  const Engine::Padding& GetPadding() const { return padding; }
  void SetPadding(const Engine::Padding& value) { Set(padding, value); }
  // Where the children stand when they don't need all the room.
  Engine::Align GetAlign() const { return align; }
  void SetAlign(Engine::Align value) { Set(align, value); }

 protected:
  // The room that the layout needs for all children.
  virtual Needs Measure(Axis axis) = 0;
  // Puts the children into the room there is.
  virtual void Arrange(Axis axis) = 0;

  // Visits all children that take part in the layout.
  template <class Visit>
  void EachChild(Visit visit) const {
    Space::EachChild(*rectangle, [&visit](Rectangle& child) {
      const SizeHint* hint = child.GetParts().Hint;
      if (!hint || !hint->IsEnabled() || !hint->IsIgnored()) visit(child);
    });
  }
  int CountChildren() const;
  // The length of the layout's own rectangle, without the padding.
  double GetRoom(Axis axis) const;
  // Which share of the room that isn't needed lies before the first child: from the left, or from the top.
  double GetShareBefore(Axis axis) const;
  // `start` counts from the left or the upper padding.
  void Put(Rectangle& child, Axis axis, double start, double length) const;

 private:
  friend class Rectangle;
  friend class Space;
  void Join(Parts& parts) final;

  Engine::Padding padding;
  Engine::Align align = Engine::Align::UpperLeft;
  Rectangle* rectangle = nullptr;  // its node's, whenever it is asked
};
}  // namespace Engine
