// AutoScrollView: a list or grid of cells of one size. As many cells as cover the viewport show any number of
// items. A row is the line of cells across the way it scrolls.
#pragma once
#include <boost/describe/enum.hpp>

#include "app/Corvid.h"
#include "app/ui/lists/scroll/IBaseScrollView.h"
#include "engine/ui/controls/ScrollArea.h"

namespace Corvid {
class ReleaseScrollbar;

class AutoScrollCell : public LoadableScrollCell {
 public:
  IBaseScrollView::CellEvent CellAdded, CellRemoved;

  std::optional<int> GetIndex() const { return index; }
  // A cell without an item is hidden.
  void SetState(std::optional<int> itemIndex);

 private:
  std::optional<int> index;
};

class AutoScrollView : public ScrollArea, public IBaseScrollView {
 public:
  enum class Layout { HorizontalList, VerticalList, HorizontalGrid, VerticalGrid };
  BOOST_DESCRIBE_NESTED_ENUM(Layout, HorizontalList, VerticalList, HorizontalGrid, VerticalGrid)

  // Positions go from 0 to 1 along the way that the view scrolls: 1 is the top, and the right end.
  Engine::Event<double> ScrolledEvent;
  bool ForceRepositionOnDirty = true;

  // Without a start position the view begins with the first item.
  void Init(int numItems, std::optional<double> startPos = {}, bool maintainPos = false);
  void Clear() { Init(0); }

  // Makes all cells anew, and begins at the top.
  void SetLayout(Layout value, Vector2 cellSize);

  void ScrollToTop();
  void ScrollToPosition(double position);
  void ScrollToIndex(int index);     // its row comes first
  void ScrollEndToIndex(int index);  // its row comes last
  double GetScrollPosition() const;

  void SetScrollbar(const Ref<ReleaseScrollbar>& scrollbar);
  void RemoveScrollbar(const Ref<ReleaseScrollbar>& scrollbar);

  // The places that have cells. The last place may lie beyond the items.
  std::optional<ItemRange> GetVisibleItemIndices() const;
  int GetMaxVisibleItemCount() const { return visibleRowCount * columnCount; }
  int GetPersistentColumnCount() const { return columnCount; }
  int GetItemCount() const { return itemCount; }
  bool IsDragging() const override { return ScrollArea::IsDragging(); }

  void OnCreated() override;
  void OnFrame() override;
  void OnResized() override { dirty = !cells.empty(); }

 private:
  Axis GetAxis() const;
  void SetDirection();
  bool IsGrid() const { return layout == Layout::HorizontalGrid || layout == Layout::VerticalGrid; }
  double GetPitch() const { return Along(totalSpacing, GetAxis()); }
  double GetMostOffset() const;

  void Rebuild();
  void InitLayout();
  void InitContent();
  void InitCells();
  void InitScrollbar();
  void AddCell();
  void CheckForReposition(bool force);
  void PositionCells();
  void ScrollToOffset(double offset);
  void OnScrolled();
  void TriggerScrolledEvent();

  Ref<AutoScrollCell> cellTemplate;
  Ref<SceneObject> cellTemplateObject;  // used in place of cellTemplate
  Layout layout = Layout::VerticalList;
  Vector2 spacing;
  double buffer = 0;  // how far cells reach beyond the viewport
  bool centerContent = false, keepPivot = false;
  Ref<ReleaseScrollbar> verticalReleaseScrollbar;
  bool permanentReleaseScrollbar = true;

  std::vector<Ref<AutoScrollCell>> cells;
  Vector2 totalSpacing{1, 1};
  int itemCount = 0, columnCount = 1, firstVisibleRowIndex = 0, visibleRowCount = 0;
  bool dirty = false;
};
}  // namespace Corvid
