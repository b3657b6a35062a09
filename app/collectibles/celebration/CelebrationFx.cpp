/*
 * Puts one effect on a card, plays its two steps and takes it off again. Initialize attaches the
 * layers and starts Load, which evaluates the card's properties and then runs the generators. Play
 * waits for that load before it runs a step. Two run counters guard the waits: one lasts from
 * Initialize to Cleanup, the other for a single play. A play hangs on the token of the use, so a
 * clean-up ends it too.
 */
#include "app/collectibles/celebration/CelebrationFx.h"

#include "app/collectibles/effects/CollectibleVfxGeneratorTrack.h"
#include "app/collectibles/fields/CollectibleModelEvaluatorGroup.h"
#include "app/ui/director/DirectorSet.h"
#include "app/ui/layers/LayeredScene.h"
#include "app/ui/layers/SceneLayer.h"
#include "app/ui/sequences/SequenceAction.h"
#include "engine/draw/space/Particles.h"
#include "engine/motion/TimelinePlayer.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {

COMPONENT(CelebrationFx, FIELD(directorSets), FIELD(collectibleVfxTracks), FIELD(showAction),
          FIELD(hideAction), FIELD(collectiblePropertyGroup), FIELD(layers))

Task<TaskResult> CelebrationFx::Initialize(std::shared_ptr<CollectibleModel> model, VfxViewData vfxViewData,
                                           Ref<LayeredScene> scene) {
  EnsureCreated();
  // An effect that is still on a card lets go of it first, so that the old layers and bindings
  // don't mix with the new ones.
  if (!IsCancelled()) Cleanup();
  layeredScene = scene;
  for (const Ref<SceneLayer>& layer : layers) layeredScene.Try(&LayeredScene::AttachLayer, layer);
  use = uses.Begin();
  return loading = Load(std::move(model), std::move(vfxViewData), *use);
}

// The model and the view data come by value, because the coroutine outlives the call that began it
// and hands out references to them.
Task<TaskResult> CelebrationFx::Load(std::shared_ptr<CollectibleModel> model, VfxViewData vfxViewData,
                                     Latest::Run run) {
  // A card without a colour of its own is celebrated in that of the template.
  if (collectiblePropertyGroup) co_await collectiblePropertyGroup->Evaluate(model);
  // A clean-up or another Initialize may have come during the evaluation. Going on would generate
  // effects for a card that has been left.
  if (!run.IsCurrent()) co_return TaskResult{false, "Canceled"};
  const TaskResult result = co_await GenerateCollectibleVfxAsync(model, vfxViewData, run.Token());
  // The generated effects wait in the state that the first frame of their timelines gives them.
  for (const Ref<DirectorSet>& set : directorSets)
    if (set && run.IsCurrent() && !collectibleVfxTracks.empty()) set->Reset();
  co_return result;
}

Task<TaskResult> CelebrationFx::GenerateCollectibleVfxAsync(const std::shared_ptr<CollectibleModel>& model,
                                                            const VfxViewData& vfxViewData,
                                                            std::stop_token token) {
  std::vector<Task<TaskResult>> tasks;
  for (const Ref<CollectibleVfxGeneratorTrack>& track : collectibleVfxTracks)
    if (track) tasks.push_back(track->Initialize(model, vfxViewData));
  return TaskUtility::WhenAll(std::move(tasks), std::move(token));
}

void CelebrationFx::SetTracks(const std::vector<CelebrationFxTrackKeyPair>& trackPairs) {
  for (const CelebrationFxTrackKeyPair& pair : trackPairs) {
    Bind(pair.key, pair.trackObject);
    boundTracks.push_back(pair.key);
  }
}

void CelebrationFx::Bind(const std::string& trackName, const Ref<SceneObject>& object) {
  for (const Ref<DirectorSet>& set : directorSets)
    if (set && set->GetDirector()) set->GetDirector()->SetBinding(trackName, object);
}

// ---- Playing

Task<bool> CelebrationFx::Play(bool show) {
  // Stop cancels the step that isShowing names, so it must come before the field changes. A hide
  // during a show thus cancels showAction, not hideAction.
  if (isShowing != show) Stop();
  isShowing = show;
  const Ref<SequenceAction> action = GetCurrentAction();
  if (!action || IsCancelled()) co_return false;
  isComplete = false;
  const Latest::Run play = plays.Begin(use->Token());
  co_await loading.Or(TaskResult());
  if (!play.IsCurrent()) co_return false;
  const bool played = co_await action->Execute().Or(false);
  // A newer play has set isComplete to false for itself, so a play that was replaced must leave
  // before it writes the field.
  if (!play.IsCurrent()) co_return false;
  isComplete = true;
  co_return played;
}

void CelebrationFx::Stop() {
  // With nothing playing the flag is already true, so a second Stop cancels nothing.
  if (std::exchange(isComplete, true)) return;
  plays.Forget();
  GetCurrentAction().Try(&SequenceAction::Cancel);
}

// ---- Giving back

void CelebrationFx::Cleanup() {
  isComplete = true;
  loading = {};
  uses.Forget();
  RemoveLayers();
  collectiblePropertyGroup.Try(&CollectibleModelEvaluatorGroup::Cleanup);
  // Both actions are cleaned up, since the timeline of either may outlast its step. Showing comes last, so
  // that the effect waits on its first frame.
  hideAction.Try(&SequenceAction::Cleanup);
  showAction.Try(&SequenceAction::Cleanup);
  for (const std::string& trackName : std::exchange(boundTracks, {})) Bind(trackName, nullptr);
  for (const Ref<CollectibleVfxGeneratorTrack>& track : collectibleVfxTracks)
    track.Try(&CollectibleVfxGeneratorTrack::Cleanup);
  for (const Ref<Particles>& particles : GetObject()->GetAllBelow<Particles>(Inactive::Too))
    particles->Clear();
}

void CelebrationFx::RemoveLayers() {
  // The field is emptied first, so that OnDestroyed after a clean-up finds no scene to take the
  // layers from again.
  const Ref<LayeredScene> scene = std::exchange(layeredScene, nullptr);
  for (const Ref<SceneLayer>& layer : layers) scene.Try(&LayeredScene::RemoveLayer, layer);
}

// A layer that was destroyed along with its scene leaves an empty reference in the list. The
// factory asks this before it pools the effect.
bool CelebrationFx::IsWhole() const {
  return std::ranges::all_of(layers, [](const Ref<SceneLayer>& layer) { return bool(layer); });
}
}  // namespace Corvid
