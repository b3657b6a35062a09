/*
 * Prepares a step for its turn and undoes that afterwards. Init with a scene attaches the step's
 * layers and then goes on to the plain Init, which sets the locked objects and starts the
 * evaluation of the record. Cleanup takes the layers off the same scene, which is why the step
 * remembers it. The flow step also starts preloading its templates before its own evaluation has
 * ended.
 */
#include "app/rewards/celebration/steps/RedemptionSequenceStep.h"

#include "app/rewards/celebration/RedemptionCelebrationManager.h"
#include "app/rewards/celebration/steps/SequenceActionRedemptionTemplateChain.h"
#include "app/ui/layers/LayeredScene.h"
#include "app/ui/layers/SceneLayer.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {

COMPONENT(RedemptionSequenceStep, FIELD(layers), FIELD(hideIfSequenceLocked),
          BASE(SequenceActionPropertyFieldEvaluator))
COMPONENT(FlowRedemptionSequence, FIELD(templateChain), BASE(RedemptionSequenceStep))
COMPONENT(SummaryRedemptionSequence, METHOD(CallIterate), BASE(RedemptionSequenceStep))
COMPONENT(CurrencyRedemptionSequence, BASE(RedemptionSequenceStep))
COMPONENT(ContainerRedemptionSequence, BASE(RedemptionSequenceStep))
COMPONENT(AvatarRedemptionSequence, BASE(RedemptionSequenceStep))
COMPONENT(TrophyRedemptionSequence, BASE(RedemptionSequenceStep))
COMPONENT(ProgressModelRedemptionStep, BASE(RedemptionSequenceStep))

Task<TaskResult> RedemptionSequenceStep::Init(std::shared_ptr<BoxedModel> model, Ref<LayeredScene> scene) {
  layeredScene = scene;
  for (const Ref<SceneLayer>& layer : layers) layeredScene.Try(&LayeredScene::AttachLayer, layer);
  // A virtual call to the other overload. Steps filled through that one directly have no scene,
  // and their layers aren't attached here.
  return Init(std::move(model));
}

Task<TaskResult> RedemptionSequenceStep::Init(std::shared_ptr<BoxedModel> model) {
  // The lock is read at this moment only; a change after Init doesn't show or hide these objects.
  for (const Ref<SceneObject>& object : hideIfSequenceLocked)
    object.Show(!RedemptionCelebrationManager::LockSequenceFlow);
  return SequenceActionPropertyFieldEvaluator::Init(std::move(model));
}

void RedemptionSequenceStep::SetVisibility(bool visible) {
  Show(visible);
  for (const Ref<SceneLayer>& layer : layers) layer.Show(visible);
}

void RedemptionSequenceStep::Cleanup() {
  SequenceActionPropertyFieldEvaluator::Cleanup();
  // Forgetting the scene first means that a second Cleanup has none left to take the layers from.
  const Ref<LayeredScene> scene = std::exchange(layeredScene, nullptr);
  for (const Ref<SceneLayer>& layer : layers) scene.Try(&LayeredScene::RemoveLayer, layer);
}

// Each kind of reward has its records as soon as the evaluation has begun, so the first steps can load
// meanwhile.
Task<TaskResult> FlowRedemptionSequence::Init(std::shared_ptr<BoxedModel> model, Ref<LayeredScene> scene) {
  const Task<TaskResult> evaluation = RedemptionSequenceStep::Init(std::move(model), scene);
  // Must come after Init: an action's Preload works once, with the records it holds at that time.
  // The evaluation is returned without being awaited here, so the caller still learns how it
  // ended.
  templateChain->Preload();
  return evaluation;
}
}  // namespace Corvid
