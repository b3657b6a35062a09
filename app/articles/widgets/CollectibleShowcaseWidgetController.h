// CollectibleShowcaseWidgetController: cards in an article, side by side. A tap opens one.
#pragma once
#include "app/articles/widgets/WidgetController.h"
#include "app/collectibles/binder/CollectibleLists.h"
#include "app/net/Owed.h"

namespace Corvid {
class AutoScrollView;
class DragHandlerMediator;
class ICollectibleSlotView;
class ScrollCell;

struct WidgetCollectibleData {
  std::vector<std::string> Collectibles;  // by the ids of their definitions, in this order
};

class CollectibleShowcaseWidgetController final : public WidgetControllerOf<WidgetCollectibleData> {
 public:
  void SetVerticalScrollView(const Ref<SceneObject>& verticalScrollView) override;

  void OnCreated() override;

 private:
  void ShowData(const WidgetCollectibleData& data) override;
  Task<bool> Load(std::vector<std::string> ids);
  void OnCellAdded(const Ref<ScrollCell>& cell, int index);
  void HandleOnTap(const std::shared_ptr<CollectibleModel>& card);

  Ref<DragHandlerMediator> dragHandlerMediator;
  Ref<AutoScrollView> scrollView;

  CollectibleModels collectibleModels;
  Owed cards;
};
}  // namespace Corvid
