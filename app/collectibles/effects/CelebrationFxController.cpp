/*
 * Chooses a reveal effect from the view's templates, clones it for the view's object and loads it
 * with the card's model. The loading task is both returned and kept, so Play may be called at once
 * and waits for it. A controller holds one effect at a time: Initialize clears the former one
 * first.
 */
#include "app/collectibles/effects/CelebrationFxController.h"

#include "app/collectibles/effects/CelebrationFx.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/core/log/AppLog.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {

RECORD(CelebrationFxTemplate, FIELD(templateId), FIELD(celebrationFx))
COMPONENT(CelebrationFxView, FIELD(revealFxTemplates))

Ref<CelebrationFx> CelebrationFxView::ChooseReveal(const CollectibleModel& model) const {
  const std::vector<std::string>& named = model.GetCelebrationEffects();
  // Only the first name counts: if a card names "a" and "b" and there is a template for "b" alone,
  // the default is taken, with a warning.
  if (UseDefaultCelebration || named.empty()) return FindReveal(DEFAULT_CELEBRATION_KEY);
  if (const Ref<CelebrationFx> own = FindReveal(named.front())) return own;
  AppLog::LogWarning("Could not find reveal FX [" + named.front() + "], loading default!");
  return FindReveal(DEFAULT_CELEBRATION_KEY);
}

Ref<CelebrationFx> CelebrationFxView::FindReveal(const std::string& id) const {
  const auto found = std::ranges::find(revealFxTemplates, id, &CelebrationFxTemplate::templateId);
  return found == revealFxTemplates.end() ? nullptr : found->celebrationFx;
}

static Task<TaskResult> Load(Ref<CelebrationFx> effect, std::shared_ptr<CollectibleModel> model) {
  if (!effect) co_return TaskResult{false, "The card's template has no default reveal effect"};
  co_return co_await effect->Initialize(model).Or(TaskResult{false, "Cancelled"});
}

static Task<bool> PlayWhenLoaded(Ref<CelebrationFx> effect, Task<TaskResult> loading, bool show) {
  // Waits for loading to end, not to succeed: after a failed or cancelled load the effect is still
  // played.
  if (effect) co_await loading.Or(TaskResult());
  // Tested again, because the effect may have been destroyed during the wait.
  if (!effect) co_return false;
  co_return co_await effect->Play(show).Or(false);
}

Task<TaskResult> CelebrationFxController::Initialize(const std::shared_ptr<CollectibleModel>& model,
                                                     const Ref<CelebrationFxView>& view, const VfxViewData&,
                                                     const Ref<LayeredScene>&) {
  Cleanup();
  if (const Ref<CelebrationFx> original = view->ChooseReveal(*model))
    revealFx = Clone(original, view->GetObject());
  return loading = Load(revealFx, model);
}

Task<bool> CelebrationFxController::Play(bool show) {
  return PlayWhenLoaded(revealFx, loading, show);
}

void CelebrationFxController::Stop() {
  revealFx.Try(&CelebrationFx::Stop);
}

void CelebrationFxController::Cleanup() {
  loading = {};
  // Empties the field before destroying the clone, so a later Play finds no effect and gives
  // false.
  std::exchange(revealFx, nullptr).Destroy();
}
}  // namespace Corvid
