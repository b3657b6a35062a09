// RedemptionSequenceStep: the root of every template of a celebration. It lends its layers to the
// celebration's scene, fills its view from its record, and then plays its action.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/fields/SequenceActionPropertyFieldEvaluator.h"

namespace Corvid {
class LayeredScene;
class SceneLayer;
class SequenceActionRedemptionTemplateChain;

class RedemptionSequenceStep : public SequenceActionPropertyFieldEvaluator {
 public:
  Task<TaskResult> Init(std::shared_ptr<BoxedModel> model) override;
  // Fills the step, and puts its layers on this scene.
  virtual Task<TaskResult> Init(std::shared_ptr<BoxedModel> model, Ref<LayeredScene> scene);
  // Shows or hides the step, and its layers too.
  void SetVisibility(bool visible);

  void Cleanup() override;

 private:
  std::vector<Ref<SceneLayer>> layers;
  std::vector<Ref<SceneObject>> hideIfSequenceLocked;
  Ref<LayeredScene> layeredScene;
};

// The step that carries all others.
class FlowRedemptionSequence final : public RedemptionSequenceStep {
 public:
  using RedemptionSequenceStep::Init;
  Task<TaskResult> Init(std::shared_ptr<BoxedModel> model, Ref<LayeredScene> scene) override;

 private:
  Ref<SequenceActionRedemptionTemplateChain> templateChain;
};

class SummaryRedemptionSequence final : public RedemptionSequenceStep {
 public:
  // For controls of the step: does the same as the skip button.
  void CallIterate() { Iterate(); }
};

// These mark the templates of their kind.
class CurrencyRedemptionSequence final : public RedemptionSequenceStep {};
class ContainerRedemptionSequence final : public RedemptionSequenceStep {};
class AvatarRedemptionSequence final : public RedemptionSequenceStep {};
class TrophyRedemptionSequence final : public RedemptionSequenceStep {};
class ProgressModelRedemptionStep final : public RedemptionSequenceStep {};
}  // namespace Corvid
