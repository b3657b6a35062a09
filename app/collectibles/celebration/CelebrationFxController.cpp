/*
 * Gets a reveal and perhaps a parallel effect from the factory, and keeps their loading tasks so
 * that a play can wait for them. Initialize starts a use whose token ends with Cleanup, and a play
 * is a run under that token. Showing goes in turn, the reveal and then the parallel effect, while
 * hiding starts both at once. Cleanup hands the effects back to the factory.
 */
#include "app/collectibles/celebration/CelebrationFxController.h"

#include "app/collectibles/celebration/CelebrationFxFactory.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/collectibles/models/ParallelModel.h"
#include "engine/base/Log.h"

namespace Corvid {

// Only the first name counts. With the names "gold" and "blue" and no template for "gold", the
// default is chosen and "blue" isn't tried.
static std::string ChooseReveal(const CelebrationFxFactory& factory, const std::vector<std::string>& named) {
  if (named.empty()) return CelebrationFxFactory::DEFAULT_CELEBRATION_KEY;
  if (factory.HasTemplate(CelebrationFxTemplateType::Reveal, named.front())) return named.front();
  Log(LogLevel::Warning, "Could not find reveal FX [" + named.front() + "], loading default!");
  return CelebrationFxFactory::DEFAULT_CELEBRATION_KEY;
}

Task<TaskResult> CelebrationFxController::Initialize(const std::shared_ptr<CollectibleModel>& model,
                                                     const Ref<CelebrationFxView>& view,
                                                     const VfxViewData& vfxViewData,
                                                     const Ref<LayeredScene>& scene) {
  Cleanup();
  token = uses.Begin().Token();
  const Ref<CelebrationFxFactory> factory = CelebrationFxFactory::Instance();
  // No task has been added yet, so there is no effect to wait for and the card goes without.
  if (!factory) return AwaitLoading();

  const auto create = [&](CelebrationFxTemplateType type, const std::string& id) {
    const Ref<CelebrationFx> effect =
        factory->Create(type, id, view->GetPairingKeyOverride(), view->GetObject());
    if (!effect) return effect;
    // Initialize comes before SetTracks, because on an effect still in use it cleans up, which
    // would take the new bindings off again.
    loadingTasks.push_back(effect->Initialize(model, vfxViewData, scene));
    effect->SetTracks(view->GetTrackPairs());
    return effect;
  };
  const bool isPlain = view->UseDefaultCelebration;
  revealFx = create(CelebrationFxTemplateType::Reveal,
                    isPlain ? CelebrationFxFactory::DEFAULT_CELEBRATION_KEY
                            : ChooseReveal(*factory, model->GetCelebrationEffects()));
  // The parallel's effect has no default to fall back on. Without a template for its name
  // parallelFx stays null, and the reveal plays alone.
  if (const auto parallel = model->GetParallel(); !isPlain && parallel && parallel->PlayCelebrationFx())
    parallelFx = create(CelebrationFxTemplateType::Parallel, parallel->GetName());
  return AwaitLoading();
}

Task<TaskResult> CelebrationFxController::AwaitLoading() const {
  return TaskUtility::WhenAll(loadingTasks, token);
}

// ---- Playing. The effects go back to their pool with the card, so each wait asks whether they are still
// ours.

static Task<bool> ShowInTurn(Ref<CelebrationFx> reveal, Ref<CelebrationFx> parallel, Latest::Run play) {
  const bool played = co_await reveal->Play(true).Or(false);
  // A hide that began during the reveal has replaced this run, so the parallel effect must not
  // start after it. The parallel effect isn't waited for: the answer is that of the reveal.
  if (!play.IsCurrent()) co_return false;
  if (parallel) Forget(parallel->Play(true));
  co_return played;
}

static Task<bool> HideTogether(Ref<CelebrationFx> reveal, Ref<CelebrationFx> parallel, Latest::Run play) {
  std::vector<Task<bool>> hiding{reveal->Play(false)};
  if (parallel) hiding.push_back(parallel->Play(false));
  co_return co_await TaskUtility::WhenAll(std::move(hiding), play.Token()).Or(false);
}

// The effects are held by value, since the controller may empty its fields while this waits for
// the loading.
static Task<bool> PlayWhenLoaded(Task<TaskResult> loading, Ref<CelebrationFx> reveal,
                                 Ref<CelebrationFx> parallel, bool show, Latest::Run play) {
  co_await loading.Or(TaskResult());
  if (!play.IsCurrent() || !reveal) co_return false;
  const Task<bool> playing = show ? ShowInTurn(reveal, parallel, play) : HideTogether(reveal, parallel, play);
  co_return co_await playing;
}

Task<bool> CelebrationFxController::Play(bool show) {
  // Begin replaces the play before it, so a show that is still waiting for the loading gives way
  // to a later hide.
  return PlayWhenLoaded(AwaitLoading(), revealFx, parallelFx, show, plays.Begin(token));
}

void CelebrationFxController::Stop() {
  parallelFx.Try(&CelebrationFx::Stop);  // first, because the end of the reveal begins the parallel effect
  revealFx.Try(&CelebrationFx::Stop);
}

void CelebrationFxController::Cleanup() {
  // The token stops before the effects are handed back, so that a waiting play doesn't go on with
  // an effect that another card may have by then.
  uses.Forget();
  loadingTasks.clear();
  RemoveFx();
}

void CelebrationFxController::RemoveFx() {
  // Both fields are emptied before the first effect is handed back. Without a factory there is no
  // pool to return to, and the effects are destroyed.
  for (const Ref<CelebrationFx>& effect :
       {std::exchange(revealFx, nullptr), std::exchange(parallelFx, nullptr)})
    if (const Ref<CelebrationFxFactory> factory = CelebrationFxFactory::Instance())
      factory->Destroy(effect);
    else
      effect.Destroy();
}
}  // namespace Corvid
