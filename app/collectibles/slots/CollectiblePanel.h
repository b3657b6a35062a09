// CollectiblePanel: a row of cards under a title, such as one side of a trade. It holds them only while it is
// shown. Its content is the template "selection/CardRow".
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/binder/CollectibleLists.h"
#include "engine/scene/TemplateList.h"

namespace Corvid {
class CollectibleController;

class CollectiblePanel final : public Component {
 public:
  void SetCollectibles(CollectibleModels collectibles, std::string title = {});
  // Opens one of these cards on its own screen, with what may be done to cards in a trade.
  static void OpenCardDetail(CollectibleModels collectibles, int index);

  void OnCreated() override;
  void OnEnabled() override { GenerateCollectibles(); }
  void OnDisabled() override { DestroyCollectibles(); }

 private:
  void GenerateCollectibles();
  void DestroyCollectibles();

  Ref<Rectangle> collectibleAttach;  // the place of one card: there is a copy for each
  Ref<Text> titleText;

  TemplateList<Rectangle> places;
  CollectibleModels collectibleModels;
  std::vector<Ref<CollectibleController>> collectibleControllers;
};
}  // namespace Corvid
