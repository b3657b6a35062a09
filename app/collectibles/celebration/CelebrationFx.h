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
  // Without a scene the effect's layers stay where they are.
  Task<TaskResult> Initialize(std::shared_ptr<CollectibleModel> model, VfxViewData vfxViewData,
                              Ref<LayeredScene> scene);
  // Binds objects of the card to the tracks with their names, until the clean-up.
  void SetTracks(const std::vector<CelebrationFxTrackKeyPair>& trackPairs);

  // Plays once the effect has loaded, well or not. False when the effect has no such step, or was cut short.
  Task<bool> Play(bool show);
  // Shows the end of the step that is playing.
  void Stop();
  // Leaves nothing of the card in the effect, and nothing of the effect on the card.
  void Cleanup();

  // False when a scene was destroyed with the effect's layers still on it.
  bool IsWhole() const;
  // True before Initialize, and after the clean-up.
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

  Ref<LayeredScene> layeredScene;  // set while the effect's layers are attached
  std::vector<std::string> boundTracks;
  bool isComplete = true, isShowing = true;
  Task<TaskResult> loading;
  Latest uses, plays;
  std::optional<Latest::Run> use;  // set while the effect is on a card
};
}  // namespace Corvid
