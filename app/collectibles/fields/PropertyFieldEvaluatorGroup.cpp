/*
 * Runs one load of a view from start to clean-up. Evaluate starts the binders that take the whole
 * model, then the keyed evaluators, and waits for them together. The stop source is shared by both
 * ends: Cleanup stops it, and Evaluate replaces it.
 */
#include "app/collectibles/fields/PropertyFieldEvaluatorGroup.h"

#include "app/core/log/AppLog.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {

COMPONENT(EvaluatorGroup, FIELD(modelPropertyFields))

static Task<TaskResult> AtOnce(TaskResult result) {
  co_return result;
}

Task<TaskResult> Evaluator::Skip(const std::type_info& evaluator) const {
  // An unset or disabled binder is no failure, even when the model is null.
  if (!IsWanted()) return AtOnce({true});
  const std::string text = Format("{0} {1} could not setup property field because model is null",
                                  PropertyField->GetObject()->GetName(), FullTypeName(evaluator));
  AppLog::LogWarning(text);
  return AtOnce({false, text});
}

Task<TaskResult> EvaluatorGroup::Evaluate(std::shared_ptr<BoxedModel> model) {
  // A stopped source can't be used again, so each run gets a fresh one. Its token also tells this
  // run from a later one after the wait.
  cancellationTokenSource = {};
  const std::stop_token token = cancellationTokenSource.get_token();
  finishedLoading = false;
  std::vector<Task<TaskResult>> loads;
  for (const Ref<PropertyField>& field : modelPropertyFields)
    if (field) loads.push_back(field->SetValue(model));
  BeginEvaluators(model, loads);
  loadingTasks = std::move(loads);

  const TaskResult result = co_await AwaitLoading();
  // The view may be loading another model by the time that this one is done.
  if (token == cancellationTokenSource.get_token() && !token.stop_requested()) finishedLoading = true;
  co_return result;
}

Task<TaskResult> EvaluatorGroup::AwaitLoading() {
  return TaskUtility::WhenAll(loadingTasks, cancellationTokenSource.get_token());
}

void EvaluatorGroup::Cleanup() {
  // The stop request comes first, so that an Evaluate still waiting can't mark the emptied view as
  // loaded.
  cancellationTokenSource.request_stop();
  loadingTasks.clear();
  for (const Ref<PropertyField>& field : modelPropertyFields) field.Try(&PropertyField::Cleanup);
  CleanEvaluators();
  finishedLoading = false;
}
}  // namespace Corvid
