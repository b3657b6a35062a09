/*
 * Holds what all views of cards share: filling the fields from a model, collecting loading tasks,
 * and running actions by their id. Build registers the actions and starts the loading,
 * AwaitLoading gathers the results, and presses on the trigger come back as actions through
 * SetPressedState. Cleanup stops what runs and empties the lists. It must come between two Builds,
 * because actions and loading tasks are added and would otherwise pile up.
 */
#include "app/collectibles/cards/views/CollectibleView.h"

#include "app/collectibles/cards/views/TemplateAction.h"
#include "app/collectibles/fields/CollectibleModelEvaluatorGroup.h"
#include "app/collectibles/fields/KeyMap.h"
#include "app/core/config/ConfigManager.h"
#include "app/ui/input/InteractableTrigger.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Group.h"

namespace Corvid {

COMPONENT(CollectibleView, FIELD(interactableTrigger), FIELD(controls), FIELD(propertyGroup),
          FIELD(templateActions))

void CollectibleView::Build(const std::shared_ptr<CollectibleModel>& model,
                            const CollectibleCreationData& data) {
  // A stopped source can't be started again, so each Build needs a new one. Work that still holds
  // the old token is told to stop.
  std::exchange(cancellationTokenSource, {}).request_stop();
  isOwned = model && model->GetMyOwnedCount() > 0;
  // Marked are cards that the caller wants marked, of which the user has none, and while the
  // setting allows it.
  isDisabled = model && data.ShowNotOwned && !isOwned &&
               ConfigManager::Get(ConfigSection::UI, "MarkNotOwnedCollectibles", true);
  if (model) {
    ApplyKeyMaps(*model);
    InitializePropertyFields(model, data);
  }
  EnableInteraction(data.CanInteract);

  // The member pointers name virtual methods, so the override of a derived view is what runs.
  RegisterAction({CollectibleAction::INTERACTION_NORMAL, {this, &CollectibleView::SetInteractionNormal}});
  RegisterAction({CollectibleAction::INTERACTION_PRESSED, {this, &CollectibleView::SetInteractionPressed}});
  // Brings a pooled view out of a pressed look. It has to follow the two registrations above, as
  // ExecuteAction does nothing for an id that it doesn't know.
  SetPressedState(false);
  RegisterAction({CollectibleAction::ACTIVATE, {this, &CollectibleView::Activate}});
  RegisterAction({CollectibleAction::DEACTIVATE, {this, &CollectibleView::Deactivate}});
  for (const Ref<TemplateAction>& action : templateActions)
    if (action) RegisterAction({action->GetActionId(), {action, &TemplateAction::ExecuteAction}});

  if (interactableTrigger) {
    touches.Listen(interactableTrigger->OnClicked, this, &CollectibleView::Clicked);
    touches.Listen(interactableTrigger->OnPressedStateChanged, this, &CollectibleView::SetPressedState);
  }
  // With this the view counts as loaded only after the giver of the completion source has answered
  // as well.
  if (data.TaskCompletionSource) loadingTasks.push_back(data.TaskCompletionSource->Answer());
}

void CollectibleView::ApplyKeyMaps(const CollectibleModel& model) {
  // An empty find is kept too, so a template without key maps is searched just once. Maps that are
  // added later aren't seen.
  if (!keyMaps) keyMaps = GetObject()->GetAllBelow<KeyMap>(Inactive::Too);
  for (const Ref<KeyMap>& map : *keyMaps) map.Try(&KeyMap::Apply, model);
}

void CollectibleView::InitializePropertyFields(const std::shared_ptr<CollectibleModel>& model,
                                               const CollectibleCreationData&) {
  if (propertyGroup) loadingTasks.push_back(propertyGroup->Evaluate(model));
}

Task<CardLoadResult> CollectibleView::AwaitLoading() {
  CardLoadResult all;
  // Works on a copy, since Cleanup may clear the list during a wait. A failure doesn't end the
  // loop, so the errors of later tasks are collected as well.
  for (const Task<TaskResult>& task : std::vector(loadingTasks)) {
    const TaskResult result = co_await task.Or(TaskResult{false, "Cancelled"});
    all.Success &= result.Success;
    if (!result.Error.empty()) all.Errors.push_back(result.Error);
  }
  co_return all;
}

void CollectibleView::Cleanup() {
  cancellationTokenSource.request_stop();
  isOwned = false;
  loadingTasks.clear();
  propertyGroup.Try(&EvaluatorGroup::Cleanup);
  // The map is emptied before any run is stopped, so code that reacts to the stop finds no old
  // actions in it.
  for (auto& [id, data] : std::exchange(actionMap, {})) data.LatestRun.request_stop();
  for (const Ref<TemplateAction>& action : templateActions) action.Try(&TemplateAction::Reset);
  touches.Clear();
}

void CollectibleView::EnableInteraction(bool enable) {
  interactableTrigger.Try(&InteractableTrigger::SetInteractable, enable);
  controls.Try(&Group::SetInteractable, enable);
}

void CollectibleView::RegisterAction(CollectibleAction action) {
  actionMap[action.Id].Actions.push_back(std::move(action.OnExecute));
}

// The id comes by value, because a coroutine may outlive its caller's string.
Task<bool> CollectibleView::ExecuteAction(std::string id, CollectibleActionParams parameters) {
  const auto known = actionMap.find(id);
  if (known == actionMap.end()) co_return false;
  // Each run has its own source, so an earlier cancelling doesn't stop a later run.
  const std::stop_token token = (known->second.LatestRun = {}).get_token();
  std::vector<Task<bool>> runs;
  // Runs over a copy, as an action may register others or clean the view up. Past this loop's
  // start the map isn't read again.
  for (const auto& action : std::vector(known->second.Actions))
    if (action) runs.push_back(action(parameters, token));
  co_return co_await TaskUtility::WhenAll(std::move(runs));
}

void CollectibleView::CancelAction(const std::string& id) {
  // Before the first run LatestRun has no stop state, and the request does nothing.
  if (const auto known = actionMap.find(id); known != actionMap.end()) known->second.LatestRun.request_stop();
}

void CollectibleView::SetPressedState(bool pressed) {
  Forget(ExecuteAction(pressed ? CollectibleAction::INTERACTION_PRESSED
                               : CollectibleAction::INTERACTION_NORMAL));
}

Task<bool> CollectibleView::Activate(CollectibleActionParams, std::stop_token) {
  co_return true;
}

Task<bool> CollectibleView::Deactivate(CollectibleActionParams, std::stop_token) {
  co_return true;
}

Task<bool> CollectibleView::SetInteractionNormal(CollectibleActionParams, std::stop_token) {
  co_return true;
}

Task<bool> CollectibleView::SetInteractionPressed(CollectibleActionParams, std::stop_token) {
  co_return true;
}
}  // namespace Corvid
