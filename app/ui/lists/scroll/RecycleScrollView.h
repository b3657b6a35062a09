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
  // Asks for a cell for this item. Whoever has the item answers with AddCell, at once or when it has arrived.
  Engine::Event<int> CanAddCell;
  // When this is off, scrolling neither adds nor removes cells.
  bool ScrollEnabled = true;

  // Begins anew at the top. `removesCyclically`: all cells that are out of reach go at once, not one a frame.
  void Init(bool removesCyclically, bool removesBeforeAdding);
  void Clear();
  // Asks for all items again, and stays where it is.
  void Refresh();
  void AddCell(int index);
  // Asks for missing items. To be called when there is more to show than there was.
  void CheckIfCanAddCell();

  void ShowLoading();
  void HideLoading();

  // Brings a cell to the top. The position counts from the first cell that is there, not from the first item.
  void ScrollContentToCell(int position);
  void ScrollContentToCell(const Ref<Rectangle>& cell);

  std::vector<Ref<RecycleScrollCell>> GetVisibleCells() const;
  // Unlike elsewhere, Last is one past the last item that has a cell.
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
  Ref<SceneObject> cellTemplateObject;  // used in place of cellTemplate
  double spacing = 0, bufferSize = 200;
  Ref<LoadingScreenController> loadingScreen;
  Ref<RecycleScrollCell> loadingCell;
  bool adaptivePositionOnResize = false;  // a cell above the viewport grows upward

  std::deque<Live> visibleCells;
  std::deque<Ref<RecycleScrollCell>> pooledCells;
  int topIndex = 0, cellCount = 0;
  double windowTop = 0;  // how far the first cell begins below the top of the content
  double runHeight = 0;  // from the top of the first cell to the end of the last
  bool cyclicallyRemoveCells = false, removeCellBeforeAdd = false;
  bool validated = false, isFilling = false, isChanging = false;
};
}  // namespace Corvid
