// TrophyFactory: puts a trophy on a screen, from pools. Whoever creates one gives it back, once.
//
//   trophy = TrophyFactory::Instance()->CreateTrophy(model, slot, {TrophySizes::FullSize, false});
//   TrophyFactory::Instance().Try(&TrophyFactory::DestroyTrophy, trophy);
#pragma once
#include "app/Corvid.h"
#include "app/rewards/trophies/TrophyController.h"
#include "engine/scene/Component.h"

namespace Corvid {
class TemplateObjectPool;

class TrophyFactory : public SceneSingleton<TrophyFactory> {
 public:
  // The trophy fills its parent.
  Ref<TrophyController> CreateTrophy(std::shared_ptr<TrophyModel> model, const Ref<SceneObject>& parent,
                                     TrophyInitializationData options = {});
  void DestroyTrophy(const Ref<TrophyController>& trophy);

 private:
  Ref<TemplateObjectPool> trophyParentTemplatePool, basicTrophyViewPool;
};
}  // namespace Corvid
