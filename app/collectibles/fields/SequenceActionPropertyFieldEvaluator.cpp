/*
 * Joins a loading view to a step of a sequence. Init either starts the evaluator at once or, with
 * evaluateOnExecute, just keeps the model; ExecuteInternal then waits for the loading or starts
 * it, and plays the action afterwards.
 */
#include "app/collectibles/fields/SequenceActionPropertyFieldEvaluator.h"

#include "app/collectibles/fields/PropertyFieldEvaluatorGroup.h"
#include "app/ui/screens/LoadingScreenController.h"
#include "engine/base/OnExit.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {

COMPONENT(SequenceActionPropertyFieldEvaluator, FIELD(action), FIELD(propertyEvaluator),
          FIELD(evaluateOnExecute), FIELD(loadingScreen), BASE(SequenceAction))

Task<TaskResult> SequenceActionPropertyFieldEvaluator::Init(std::shared_ptr<BoxedModel> data) {
  if (evaluateOnExecute) propertyFieldData = data;
  if (evaluateOnExecute || !propertyEvaluator) co_return TaskResult{true};
  if (loadingScreen) loadingScreen->ShowDefault(true);
  // Hides the screen when the coroutine ends, by whichever way, so it must outlive the co_await
  // below.
  const OnExit hide([screen = loadingScreen] { screen.Try(&LoadingScreenController::Hide); });
  co_return co_await propertyEvaluator->Evaluate(data);
}

Task<bool> SequenceActionPropertyFieldEvaluator::ExecuteInternal() {
  if (IsCancelled()) co_return true;
  if (propertyEvaluator)
    co_await (evaluateOnExecute ? propertyEvaluator->Evaluate(propertyFieldData)
                                : propertyEvaluator->AwaitLoading());
  // Asked again because the step may have been cancelled while the view was loading.
  if (IsCancelled() || !action) co_return true;
  co_return co_await ExecuteMember(action);
}

bool SequenceActionPropertyFieldEvaluator::Iterate() {
  // While loading goes on, neither the action nor the base class is asked to iterate.
  if (propertyEvaluator && !propertyEvaluator->IsFinishedLoading()) return true;
  return (action && action->Iterate()) || SequenceAction::Iterate();
}

void SequenceActionPropertyFieldEvaluator::Cleanup() {
  // The action itself ends first: a run that waits for the view would go on to its step when the loading is
  // called off.
  SequenceAction::Cleanup();
  propertyEvaluator.Try(&EvaluatorGroup::Cleanup);
  action.Try(&SequenceAction::Cleanup);
  propertyFieldData = nullptr;
}
}  // namespace Corvid
