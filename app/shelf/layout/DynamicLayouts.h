// Sizes for a layout that follow what is measured elsewhere. Ready for pages whose parts grow with each
// other.
#pragma once
#include <boost/describe/enum.hpp>

#include "app/Corvid.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
// Stands beside a Grid with a fixed number of columns or rows, whose cells then share a window's room.
class DynamicGridLayout : public Component {
 public:
  Ref<Rectangle> GetGridWindow() const;
  void ResizeGrid();
  void PrintLayoutInfo() const;  // for whoever debugs a layout

  void OnCreated() override;
  void OnResized() override { ResizeGrid(); }

 private:
  Ref<Rectangle> gridWindow;  // its own rectangle, if unset
};

// Asks its layout for as much room as the largest of some rectangles takes.
class DynamicLayoutElement : public Component {
 public:
  enum class LayoutProperty { MinWidth, MinHeight, PreferredWidth, PreferredHeight };
  BOOST_DESCRIBE_NESTED_ENUM(LayoutProperty, MinWidth, MinHeight, PreferredWidth, PreferredHeight)

  void OnFrame() override;

 private:
  double GetMax(Axis axis) const;

  LayoutProperty property = LayoutProperty::MinWidth;
  double padding = 0;
  std::vector<Ref<Rectangle>> watched;
};
}  // namespace Corvid
