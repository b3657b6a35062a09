// CelebrationFxController: puts a reveal effect on one card, plays it, and takes it away again.
// CelebrationFxView: the place for it in the card's template, and the effects that fit there.
#pragma once
#include "app/Corvid.h"
#include "app/core/tasks/TaskUtility.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CelebrationFx;
class CollectibleModel;
class LayeredScene;
struct VfxViewData;

struct CelebrationFxTemplate {
  std::string templateId;
  Ref<CelebrationFx> celebrationFx;
};

class CelebrationFxView final : public Component {
 public:
  static constexpr const char* DEFAULT_CELEBRATION_KEY = "default";

  // The first effect that the card names, else the default one.
  Ref<CelebrationFx> ChooseReveal(const CollectibleModel& model) const;

  bool UseDefaultCelebration = false;  // whatever the card names

 private:
  Ref<CelebrationFx> FindReveal(const std::string& id) const;

  std::vector<CelebrationFxTemplate> revealFxTemplates;
};

class CelebrationFxController {
 public:
  // Replaces the effect that it had. Effects lie on the card alone: none needs its channels or the scene.
  Task<TaskResult> Initialize(const std::shared_ptr<CollectibleModel>& model,
                              const Ref<CelebrationFxView>& view, const VfxViewData& vfxViewData,
                              const Ref<LayeredScene>& scene);
  // Once the effect has loaded. True at its end; false without one, or when it was cut short.
  Task<bool> Play(bool show);
  void Stop();
  void Cleanup();

 private:
  Ref<CelebrationFx> revealFx;
  Task<TaskResult> loading;
};
}  // namespace Corvid
