// EnhanceableSnapScrollView: gives a container the size that the middle cell of a carousel asks for, and
// blends towards that of the neighbour which is coming in. Ready for carousels of cells of different heights.
#pragma once
#include <unordered_map>

#include "app/Corvid.h"
#include "app/ui/lists/scroll/ScrollCell.h"

namespace Corvid {
class RectTransformBaseEnhanceable;
class RectTransformEnhanceableValueReference;
class SnapScrollView;

class EnhanceableSnapScrollView : public Component {
 public:
  void Refresh(double normalizedPosition);

  void OnCreated() override;

 private:
  using SizeRef = Ref<RectTransformEnhanceableValueReference>;

  SizeRef FindSizeRef(const Ref<ScrollCell>& cell) const;
  void OnCellAdded(const Ref<ScrollCell>& cell, int index);
  void OnCellRemoved(const Ref<ScrollCell>& cell, int index);
  void Follow();

  Ref<SnapScrollView> snapScrollView;
  Ref<RectTransformBaseEnhanceable> enhanceableController;
  std::unordered_map<Ref<ScrollCell>, SizeRef> sizeRefs;
};
}  // namespace Corvid
