// CollectionListView: a grid of places for cards. A blank shape stands in each until its card has come.
#pragma once
#include <map>

#include "app/Corvid.h"
#include "app/ui/lists/scroll/ItemRange.h"
#include "engine/scene/Component.h"

namespace Corvid {
class AutoScrollView;
class ReleaseScrollbar;
class ScrollCell;

class CollectionListView final : public Component {
 public:
  Engine::Event<const Ref<SceneObject>&, int> CellAdded, CellRemoved;  // the place, and its item's index
  Engine::Event<double> ScrolledEvent;

  // Without a position the grid begins at the top.
  void Init(int numItems, std::optional<double> normalizedPosition);
  // The rows stay where they are.
  void SetItemCount(int numItems);
  // Tells of each cell again, as if it had just come.
  void RepeatCells();
  void Clear();
  static void ShowPlaceholder(const Ref<SceneObject>& place, bool on);

  int GetMaxVisibleItemCount() const;
  std::optional<ItemRange> GetVisibleItemIndices() const;
  int GetColumnCount() const;
  double GetNormalizedPosition() const;

  void ScrollToTop();
  void ScrollToIndex(int index);
  void ScrollEndToIndex(int index);
  void SetScrollbar(const Ref<ReleaseScrollbar>& scrollbar);
  void RemoveScrollbar(const Ref<ReleaseScrollbar>& scrollbar);

  void OnCreated() override;

 private:
  void OnCellAdded(const Ref<ScrollCell>& cell, int index);
  void OnCellRemoved(const Ref<ScrollCell>& cell, int index);
  void OnScrolled(double position) { ScrolledEvent.Raise(position); }

  Ref<AutoScrollView> scrollView;
  std::string noCollectiblesMessageTerm;  // empty or "-": the text stays as it was written
  Ref<Text> noCollectiblesText;
  Ref<SceneObject> noCollectiblesRoot;  // shown along with that text; unset: the text shows alone

  std::map<int, Ref<SceneObject>> places;  // by the item's index
};
}  // namespace Corvid
