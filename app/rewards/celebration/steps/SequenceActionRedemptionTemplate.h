// SequenceActionRedemptionTemplate: plays the records of one kind of reward, a step for each. While one
// plays, the next is made and gets ready, hidden.
#pragma once
#include "app/Corvid.h"
#include "app/core/tasks/TaskUtility.h"
#include "app/rewards/celebration/RedemptionCelebrationStepData.h"
#include "app/ui/sequences/SequenceAction.h"

namespace Corvid {
class LayeredScene;
class LoadingScreenController;
class RedemptionSequenceStep;

class SequenceActionRedemptionTemplate final : public SequenceAction {
 public:
  using Records = std::vector<std::shared_ptr<RedemptionCelebrationStepData>>;

  // Raised when the last step begins: time for the next kind to get ready.
  Engine::Event<> OnLastExecute;

  void Init(Records steps, const Ref<LayeredScene>& scene);
  bool HasData() const { return !stepData.empty(); }
  // Lets the records load and makes the first step. Only the first call counts.
  void Preload();

  bool Iterate() override;
  void Cleanup() override;

 protected:
  Task<bool> ExecuteInternal() override;
  void CancelInternal() override;

 private:
  Task<> PreloadFirstAsync();
  // Makes the next step. Records without a template are passed over. False when no record is left.
  bool PreloadNext();
  Task<> AwaitBehindLoadingScreen(AnyTask load);
  static void RemoveStep(Ref<RedemptionSequenceStep>& step);

  RedemptionCelebrationType type = RedemptionCelebrationType::Theme;
  Ref<SceneObject> attach;
  Ref<LoadingScreenController> loadingScreen;  // may be unset

  Records stepData;
  Ref<LayeredScene> layeredScene;
  std::optional<Task<>> firstLoad;
  size_t nextIndex = 0;  // the index of the first record that has no step yet
  Ref<RedemptionSequenceStep> activeStep, nextStep;
  Task<TaskResult> nextStepLoad;
};
}  // namespace Corvid
