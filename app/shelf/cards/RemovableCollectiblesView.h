// RemovableCollectiblesView: a list of removable cards that are all at hand. Ready for short lists that need
// no server.
#pragma once
#include "app/collectibles/removable/RemovableCollectiblesViewBase.h"

namespace Corvid {
class RemovableCollectiblesView final
    : public RemovableCollectiblesViewBase<PooledScrollViewBase<IRemovableCollectibleView>,
                                           IRemovableCollectiblesView> {
 public:
  using RemovableCollectiblesViewBase::Show;
  void Show(const CollectibleModels& models, const CollectibleCreationData& data) override;
  void Hide() override;

 private:
  void OnViewAdded(const Ref<Cell>& cell, int index) override;
  void OnViewUpdated(const Ref<Cell>& cell, int index) override;
  void OnViewRemoved(const Ref<Cell>& cell, int index) override;

  CollectibleModels collectibleModels;
};
}  // namespace Corvid
