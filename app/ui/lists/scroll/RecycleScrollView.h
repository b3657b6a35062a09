// RecycleScrollView: a list of rows of any height and of unknown length. It keeps a run of cells around the
// viewport, and asks for the item before or after them when it comes near an end.
#pragma once
#include <deque>

#include "app/Corvid.h"
#include "app/ui/lists/scroll/IBaseScrollView.h"
#include "engine/ui/controls/ScrollArea.h"

namespace Corvid {
class RecycleScrollCell : public ScrollCell {
 public:
  Engine::Event<> CellResized;

  void OnResized() override { CellResized.Raise(); }
};

class RecycleScrollView : public ScrollArea, public IBaseScrollView {
 public:
  // Whoever has that item answers with AddCell, at once or when it has arrived.
  Engine::Event<int> CanAddCell;
  // Off, scrolling neither adds nor removes cells.
  bool ScrollEnabled = true;

  // Begins anew at the top. Cyclically: all cells that are out of reach go at once, not one a frame.
  void Init(bool removesCyclically, bool removesBeforeAdding);
  void Clear();
  // Asks for the items again, and stays where it is.
  void Refresh();
  void AddCell(int index);
  // Asks for what is missing. For those who have more to give than they had.
  void CheckIfCanAddCell();

  void ShowLoading();
  void HideLoading();

  // Brings it to the top. The position counts from the first of the cells.
  void ScrollContentToCell(int position);
  void ScrollContentToCell(const Ref<Rectangle>& cell);

  std::vector<Ref<RecycleScrollCell>> GetVisibleCells() const;
  // Here the last is one past the last item that has a cell.
  std::optional<ItemRange> GetVisibleItemIndices() const { return ItemRange{topIndex, GetEndIndex()}; }
  bool IsDragging() const override { return ScrollArea::IsDragging(); }

  void OnCreated() override;
  void OnFrame() override;

 private:
  struct Live {
    Ref<RecycleScrollCell> Cell;
    double Height = 0;         // as it was stacked
    bool GrowsUpward = false;  // until it was
  };

  int GetEndIndex() const { return topIndex + int(visibleCells.size()); }
  double GetOffset() const { return Content->GetPosition().Y; }
  double GetReach() const;

  void OnScrolled();
  bool AskForCells();
  void CheckIfCanRemoveCell();
  void AddToStart();
  void AddToEnd();
  void Fill(const Ref<RecycleScrollCell>& cell, int index);
  void Adopt(const Ref<RecycleScrollCell>& cell);
  void RemoveFromStart();
  void RemoveFromEnd();
  Ref<RecycleScrollCell> GetCell();
  void ReleaseCell(const Ref<RecycleScrollCell>& cell, int index);
  void Measure();
  void Stack();

  Ref<Rectangle> cellWindow;
  Ref<RecycleScrollCell> cellTemplate;
  Ref<SceneObject> cellTemplateObject;  // in its place
  double spacing = 0, bufferSize = 200;
  Ref<LoadingScreenController> loadingScreen;
  Ref<RecycleScrollCell> loadingCell;
  bool adaptivePositionOnResize = false;  // a cell above the viewport grows upward

  std::deque<Live> visibleCells;
  std::deque<Ref<RecycleScrollCell>> pooledCells;
  int topIndex = 0, cellCount = 0;
  double windowTop = 0;  // how far below the content's top the first cell begins
  double runHeight = 0;  // from there to the end of the last
  bool cyclicallyRemoveCells = false, removeCellBeforeAdd = false;
  bool validated = false, isFilling = false, isChanging = false;
};
}  // namespace Corvid
