// SnapScrollView: a carousel. One item stands in the middle, a drag brings its neighbour, and a ring of a few
// cells shows them all.
#pragma once
#include <boost/describe/enum.hpp>

#include "app/Corvid.h"
#include "app/ui/lists/scroll/IBaseScrollView.h"
#include "engine/ui/input/PointerEvent.h"

namespace Corvid {
class NotchedScrollbar;

class SnapScrollCell : public LoadableScrollCell {
 public:
  std::optional<int> GetIndex() const { return index; }
  std::optional<int> GetDisplayIndex() const { return displayIndex; }
  bool IsSelected() const { return selected; }
  void SetVisible(bool visible);

 private:
  friend class SnapScrollView;

  Ref<Canvas> canvas;  // switched on and off in place of the object
  std::optional<int> index, displayIndex;
  bool selected = false;
};

class SnapScrollView : public Component, public IBaseScrollView, public DragHandler {
 public:
  enum class ScrollDirection { Horizontal, Vertical };
  BOOST_DESCRIBE_NESTED_ENUM(ScrollDirection, Horizontal, Vertical)
  enum class TransitionType { Initialization, DimensionsChange, Jump, Move, Snapping };

  // Both tell the item's index, and the index to display.
  Engine::Event<const Ref<SnapScrollCell>&, int, int> CellSelected, CellDeselected;
  // Tells the normalised position, and the item in the middle.
  Engine::Event<double, int, TransitionType> ScrolledEvent;

  // A carousel of fewer than two items never wraps.
  void Init(int numItems, int startIndex = 0, bool wrap = false, bool maintainPos = false);
  // A wrapping carousel counts each item twice, so that an item which stands on two cells has two indices.
  void InitWithDisplayInfo(int numItems, int startIndex, bool wrap, bool maintainPos = false);
  void Clear();
  void JumpToIndex(int index);
  // Makes the neighbour the middle, and glides there. False when there is no further item.
  bool IncrementIndex() { return StepAndSnap(1); }
  bool DecrementIndex() { return StepAndSnap(-1); }

  int GetItemIndex() const { return itemIndex; }
  int GetItemCount() const { return itemCount; }
  int GetOutsideCellCount() const { return outsideCellCount; }
  int GetCellCount() const { return int(cells.size()); }
  bool IsDragging() const override { return dragState == DragState::Dragging; }
  // 0 at rest. Goes towards 1 as the next item comes in, and towards -1 for the one before.
  double GetCurrentNormalizedPosition() const;

  const std::vector<Ref<SnapScrollCell>>& GetCells() const { return cells; }
  Ref<SnapScrollCell> GetCell(int slot) const;
  Ref<SnapScrollCell> GetCellByOffset(int offset) const { return GetCell(GetCellIndexByOffset(offset)); }
  Ref<SnapScrollCell> GetCurrentCell() const { return GetCellByOffset(0); }
  Ref<SnapScrollCell> GetNextCell() const { return GetCellByOffset(1); }
  Ref<SnapScrollCell> GetPreviousCell() const { return GetCellByOffset(-1); }
  Ref<SnapScrollCell> GetCellByCellIndex(int index) const;  // the one on this item

  int GetCellIndexByOffset(int offset) const;
  int GetItemIndexByOffset(int offset) const { return GetItemIndexByOffset(itemIndex, offset); }
  int GetItemIndexByOffset(int index, int offset) const;
  bool CanShowItemAtIndex(int index) const;
  // How many steps lead from one item to the other when going this way (1 or -1). 0 when none do.
  int GetOffsetBetweenIndexes(int startIndex, int endIndex, int way) const;

  void OnCreated() override;
  void OnFrame() override;
  void OnResized() override;
  void OnDisabled() override;
  void OnDragReady(PointerEvent& event) override;
  void OnDragBegin(PointerEvent& event) override;
  void OnDragMove(PointerEvent& event) override;
  void OnDragEnd(PointerEvent& event) override;

 private:
  enum class DragState { Idle, Dragging, Released, Snapping };

  bool IsHorizontal() const { return direction == ScrollDirection::Horizontal; }
  int DisplayIndexOf(int index) const { return preDisplayCount > 0 ? index % preDisplayCount : index; }
  Ref<SceneObject> FindOuter() const;

  void Begin(int numItems, int startIndex, bool wrap, bool maintainPos);
  void GenerateCells();
  void InitScrollbar();
  void UpdateCells(TransitionType transition);
  void SetState(const Ref<SnapScrollCell>& cell, bool isSelected, std::optional<int> index);
  bool Step(int way);
  bool StepAndSnap(int way);
  bool MoveCells(double distance);
  void Drag(const PointerEvent& event);
  void RunOn();
  void Snap();

  ScrollDirection direction = ScrollDirection::Horizontal;
  Ref<Rectangle> viewport;  // as long as one step; its own rectangle, if unset
  Ref<SnapScrollCell> cellTemplate;
  Ref<SceneObject> cellTemplateObject;  // used in place of cellTemplate
  int outsideCellCount = 2;             // on each side
  bool hideOutsideCells = false, allowWrapping = true, useInertia = false;
  double snapTime = 0.2, inertiaRate = 0.8;
  double momentumThreshold = 500;  // units a second that make a flick
  Ref<NotchedScrollbar> scrollbar;
  bool autoHideScrollbar = false;

  std::vector<Ref<SnapScrollCell>> cells;
  int cellIndex = 0, itemIndex = 0;  // of the middle
  int itemCount = -1, preDisplayCount = 0;
  double cellSpacing = 0;
  double travel = 0;    // how far the middle has moved towards the next item
  double momentum = 0;  // of travel, a second
  Vector2 finger;       // in the viewport
  double fingerTime = 0;
  Ref<SceneObject> outer;  // takes drags across the carousel's own direction
  DragState dragState = DragState::Idle;
  bool initialization = false;
};
}  // namespace Corvid
