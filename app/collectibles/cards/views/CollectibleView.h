// CollectibleView: shows a card, or one face of it, on a template. Views are pooled: Build and Cleanup take
// turns.
#pragma once
#include <map>

#include "app/Corvid.h"
#include "app/collectibles/cards/CollectibleAction.h"
#include "app/collectibles/cards/CollectibleCreationData.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CollectibleModel;
class CollectibleModelEvaluatorGroup;
class InteractableTrigger;
class KeyMap;
class TemplateAction;

class CollectibleView : public Component {
 public:
  Engine::Event<Ref<CollectibleView>> OnViewTapped;

  virtual void Build(const std::shared_ptr<CollectibleModel>& model, const CollectibleCreationData& data);
  // Answers when all has loaded that has begun to load by now.
  virtual Task<CardLoadResult> AwaitLoading();
  // Views may be cleaned up more than once.
  virtual void Cleanup();
  virtual void EnableInteraction(bool enable);

  // Several actions may have the same id: all of them run.
  // True when all did their work, and false for an unknown id.
  Task<bool> ExecuteAction(std::string id, CollectibleActionParams parameters = {});
  // Cancels the latest run of the actions with this id.
  void CancelAction(const std::string& id);
  void RegisterAction(CollectibleAction action);

  bool IsOwned() const { return isOwned; }
  // Whether the card is shown as one that the user doesn't own.
  bool IsMarked() const { return isDisabled; }

 protected:
  virtual void InitializePropertyFields(const std::shared_ptr<CollectibleModel>& model,
                                        const CollectibleCreationData& data);
  virtual Task<bool> Activate(CollectibleActionParams parameters, std::stop_token token);
  virtual Task<bool> Deactivate(CollectibleActionParams parameters, std::stop_token token);
  virtual Task<bool> SetInteractionNormal(CollectibleActionParams parameters, std::stop_token token);
  virtual Task<bool> SetInteractionPressed(CollectibleActionParams parameters, std::stop_token token);

  void AddLoadingTask(Task<TaskResult> task) { loadingTasks.push_back(std::move(task)); }
  // The token stops with the clean-up.
  std::stop_token GetCancellationToken() const { return cancellationTokenSource.get_token(); }

 private:
  struct ActionData {
    std::vector<CollectibleAction::ExecuteDelegate> Actions;
    std::stop_source LatestRun{std::nostopstate};
  };

  void ApplyKeyMaps(const CollectibleModel& model);
  void Clicked() { OnViewTapped.Raise(this); }
  void SetPressedState(bool pressed);

  Ref<InteractableTrigger> interactableTrigger;
  Ref<Group> controls;  // holds a face's own buttons
  Ref<CollectibleModelEvaluatorGroup> propertyGroup;
  std::vector<Ref<TemplateAction>> templateActions;

  std::optional<std::vector<Ref<KeyMap>>> keyMaps;  // looked for once, and then kept
  std::map<std::string, ActionData> actionMap;
  std::vector<Task<TaskResult>> loadingTasks;
  std::stop_source cancellationTokenSource;
  Subscriptions touches;
  bool isOwned = false, isDisabled = false;
};
}  // namespace Corvid
