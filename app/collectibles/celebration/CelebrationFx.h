// CelebrationFx: one effect with which a card is revealed, as content/celebration/fx has them. Its binders
// give it the card's colours, its generators put effects on the card itself, and two steps show and hide it.
#pragma once
#include "app/collectibles/celebration/CelebrationFxView.h"
#include "app/collectibles/effects/ICollectibleVfxHandler.h"
#include "app/core/tasks/TaskUtility.h"
#include "engine/base/Latest.h"

namespace Corvid {
class CollectibleModel;
class CollectibleModelEvaluatorGroup;
class CollectibleVfxGeneratorTrack;
class DirectorSet;
class LayeredScene;
class SceneLayer;
class SequenceAction;

class CelebrationFx : public Component {
 public:
  // Without a scene its layers stay where they are.
  Task<TaskResult> Initialize(std::shared_ptr<CollectibleModel> model, VfxViewData vfxViewData,
                              Ref<LayeredScene> scene);
  // Binds objects of the card to the tracks of their names, until it is cleaned up.
  void SetTracks(const std::vector<CelebrationFxTrackKeyPair>& trackPairs);

  // Once it has loaded, well or not. False when it has no such step, or was cut short.
  Task<bool> Play(bool show);
  // Shows the end of what is playing.
  void Stop();
  // Leaves nothing of the card behind, and nothing on it.
  void Cleanup();

  // False when a scene has gone with its layers still on it.
  bool IsWhole() const;
  // Before it is initialised, and after it is cleaned up.
  bool IsCancelled() const { return !use || !use->IsCurrent(); }

 private:
  void OnDestroyed() override { RemoveLayers(); }
  Task<TaskResult> Load(std::shared_ptr<CollectibleModel> model, VfxViewData vfxViewData, Latest::Run run);
  Task<TaskResult> GenerateCollectibleVfxAsync(const std::shared_ptr<CollectibleModel>& model,
                                               const VfxViewData& vfxViewData, std::stop_token token);
  void Bind(const std::string& trackName, const Ref<SceneObject>& object);
  void RemoveLayers();
  Ref<SequenceAction> GetCurrentAction() const { return isShowing ? showAction : hideAction; }

  std::vector<Ref<DirectorSet>> directorSets;
  std::vector<Ref<CollectibleVfxGeneratorTrack>> collectibleVfxTracks;
  Ref<SequenceAction> showAction, hideAction;
  Ref<CollectibleModelEvaluatorGroup> collectiblePropertyGroup;
  std::vector<Ref<SceneLayer>> layers;

  Ref<LayeredScene> layeredScene;  // while its layers are attached
  std::vector<std::string> boundTracks;
  bool isComplete = true, isShowing = true;
  Task<TaskResult> loading;
  Latest uses, plays;
  std::optional<Latest::Run> use;  // for one card
};
}  // namespace Corvid
