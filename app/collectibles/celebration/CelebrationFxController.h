// CelebrationFxController: puts the celebration effects on one card, plays them, and takes them away again:
// the reveal that the card names or the default one, and after it that of its parallel, if that asks for one.
#pragma once
#include "app/collectibles/celebration/CelebrationFxView.h"
#include "app/core/tasks/TaskUtility.h"
#include "engine/base/Latest.h"

namespace Corvid {
class CelebrationFx;
class CollectibleModel;
class LayeredScene;
struct VfxViewData;

class CelebrationFxController {
 public:
  // Replaces the card's former effects.
  // A card for which there is no reveal goes without, which is no failure.
  Task<TaskResult> Initialize(const std::shared_ptr<CollectibleModel>& model,
                              const Ref<CelebrationFxView>& view, const VfxViewData& vfxViewData,
                              const Ref<LayeredScene>& scene);
  Task<TaskResult> AwaitLoading() const;
  // Plays once the effects have loaded. Showing answers at the end of the reveal, and hiding when both
  // effects are gone. False without a reveal, or when it was cut short.
  Task<bool> Play(bool show);
  void Stop();
  void Cleanup();

 private:
  void RemoveFx();

  Ref<CelebrationFx> revealFx, parallelFx;
  std::vector<Task<TaskResult>> loadingTasks;
  Latest uses, plays;
  std::stop_token token;  // lasts as long as the effects are on this card
};
}  // namespace Corvid
