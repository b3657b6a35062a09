// ScrollViewController: shows a number of items in whichever of the three scroll views it was given.
#pragma once
#include "app/Corvid.h"
#include "app/ui/lists/scroll/IBaseScrollView.h"

namespace Corvid {
class AutoScrollView;
class RecycleScrollView;
class SnapScrollView;

class ScrollViewController : public Component {
 public:
  IBaseScrollView::CellEvent CellAdded, CellRemoved;

  void Init(int count);
  void Clear();

  void OnCreated() override;

 private:
  enum class Mode { Auto, Recycle, Snap };

  Mode GetMode() const;
  void OnCanAddCell(int index);

  Ref<AutoScrollView> autoScrollView;
  Ref<RecycleScrollView> recycleScrollView;
  Ref<SnapScrollView> snapScrollView;
  int numItems = 0;
};
}  // namespace Corvid
