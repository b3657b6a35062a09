// SequenceActionPropertyFieldEvaluator: a step that fills a view from a model, waits until that has loaded,
// and only then plays its own step.
#pragma once
#include "app/Corvid.h"
#include "app/core/tasks/TaskUtility.h"
#include "app/ui/sequences/SequenceAction.h"

namespace Corvid {
class BoxedModel;
class EvaluatorGroup;
class LoadingScreenController;

class SequenceActionPropertyFieldEvaluator : public SequenceAction {
 public:
  // Fills the view now, while earlier steps still play, unless it is to be
  // filled when this step's turn comes.
  virtual Task<TaskResult> Init(std::shared_ptr<BoxedModel> data);

  // Loading can't be skipped.
  bool Iterate() override;
  void Cleanup() override;

 protected:
  Task<bool> ExecuteInternal() override;
  void CancelInternal() override { action.Try(&SequenceAction::Cancel); }

 private:
  Ref<SequenceAction> action;
  Ref<EvaluatorGroup> propertyEvaluator;
  bool evaluateOnExecute = false;
  Ref<LoadingScreenController> loadingScreen;
  std::shared_ptr<BoxedModel> propertyFieldData;
};
}  // namespace Corvid
