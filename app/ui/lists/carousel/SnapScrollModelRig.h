// SnapScrollModelRig: follows a carousel in space. Each item that has a cell gets a point on an arc, which
// bends away from the viewer, for a model to hang on.
#pragma once
#include <map>

#include "app/Corvid.h"
#include "app/ui/lists/scroll/SnapScrollView.h"

namespace Corvid {
class TemplateObjectPool;

class SnapScrollModelRig : public Component {
 public:
  using PointEvent = Engine::Event<const Ref<SceneObject>&, int>;  // with the index of its item

  PointEvent AttachPointAdded, AttachPointRemoved, AttachPointSelected, AttachPointDeselected;
  Engine::Event<double, int> ScrolledEvent;

  Ref<SceneObject> GetAttachObjectAtIndex(int index) const;
  int GetMaxVisibleItemCount() const { return 2 * std::max(0, snapScrollView->GetOutsideCellCount()) + 1; }

  void OnCreated() override;

 private:
  struct Point {
    Ref<SceneObject> Object;
    int Cells = 0;  // on its item: several, where few items wrap
  };

  void OnCellAdded(const Ref<ScrollCell>& cell, int index);
  void OnCellRemoved(const Ref<ScrollCell>& cell, int index);
  void OnCellSelected(const Ref<SnapScrollCell>& cell, int index, int displayIndex);
  void OnCellDeselected(const Ref<SnapScrollCell>& cell, int index, int displayIndex);
  void OnScrolled(double position, int index, SnapScrollView::TransitionType transition);
  int GetOffsetOf(int index) const;
  void UpdatePositions();

  Ref<SnapScrollView> snapScrollView;
  Ref<TemplateObjectPool> attachPointPool;
  Ref<SceneObject> root;
  double spacing = 0, backstep = 0, rotateAngle = 0;  // of a neighbour: aside, back, and turned in degrees
  std::map<int, Point> attachObjects;
};
}  // namespace Corvid
