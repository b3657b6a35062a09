/*
 * Joins a model, its main view, the overlays and an optional selection into one card, and passes
 * their events on as its own. Initialize wires them up and starts AwaitLoadingInternal, which
 * publishes the result through flags, an event and a completion. Actions go straight to the main
 * view. Cleanup undoes all this, after which the same object can be initialized for another card.
 */
#include "app/collectibles/cards/CollectibleController.h"

#include "app/collectibles/cards/overlays/CollectibleLayerController.h"
#include "app/collectibles/cards/views/MainCollectibleView.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/collectibles/slots/CollectibleSelectionController.h"
#include "app/core/log/AppLog.h"
#include "engine/base/Crypto.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {

COMPONENT(CollectibleController, FIELD(layerController), FIELD(viewRoot), FIELD(loadingRoot))
COMPONENT(UICollectibleController, BASE(CollectibleController))
COMPONENT(MeshCollectibleController, BASE(CollectibleController))

void CollectibleController::OnCreated() {
  // Cleanup leaves this id alone, so it names the object and not the model it shows at the moment.
  uuid = NewGuid();
}

void CollectibleController::OnDestroyed() {
  // False only between Initialize and Cleanup, so past this line there is a model to name in the
  // log.
  if (hasCleaned) return;
  AppLog::LogWarning(Format("CollectibleController: Destroyed before running Cleanup(). go={0}, modelId={1}",
                            GetObject()->GetName(), model->ToString()));
  Cleanup();
}

void CollectibleController::Initialize(std::shared_ptr<CollectibleModel> card,
                                       const Ref<MainCollectibleView>& view,
                                       const CollectibleCreationData& data,
                                       std::shared_ptr<CollectibleSelectionController> selection) {
  SetupSelectionController(nullptr);  // while this still knows the card that it was registered with
  hasCleaned = false;
  model = std::move(card);
  GetObject()->StandFor(model->GetId());
  mainView = view;
  collectibleCreationData = data;

  layerController->Initialize(*model, data);
  // Drops what an earlier Initialize subscribed to, or one tap could be raised twice.
  parts.Clear();
  parts.Listen(mainView->OnViewTapped, this, &CollectibleController::Tapped);
  parts.Listen(layerController->OnSelectionChanged, this, &CollectibleController::SelectionChanged);
  parts.Listen(layerController->OnRemove, this, &CollectibleController::Removed);
  // Registers only now, when the new model and view are in place for the selection to look at.
  SetupSelectionController(std::move(selection));
  Forget(AwaitLoadingInternal(load.Begin()));
}

Task<> CollectibleController::AwaitLoadingInternal(Latest::Run run) {
  finishedLoading = successLoading = false;
  loading = Completion<CardLoadResult>(this, CardLoadResult::Cancelled());
  const Task<CardLoadResult> view = mainView->AwaitLoading();
  // The view's task is started first, so a view that is ready at once never shows the loading
  // sign.
  loadingRoot.Show(!view.IsDone());
  const CardLoadResult result = co_await view.Or(CardLoadResult::Cancelled());
  // A later Initialize or a Cleanup has taken over, and the flags and the loading sign are no
  // longer this run's to change.
  if (!run.IsCurrent()) co_return;

  successLoading = result.Success;
  finishedLoading = true;
  loadingRoot.Show(false);
  onLoadComplete.Raise(result.Success, this);
  // Checked again because a handler of the event may have cleaned up or reused the card, and then
  // the completion belongs to someone else.
  if (run.IsCurrent()) loading.Complete(result);
}

// The handler is kept even when it is called at once, so it also hears of later loads until
// Cleanup clears the event.
void CollectibleController::OnLoadComplete(const Handler<void(bool, Ref<CollectibleController>)>& handler) {
  onLoadComplete.Add(this, handler);
  if (finishedLoading) handler(successLoading, this);
}

void CollectibleController::Cleanup() {
  // Makes a running load out of date first, so that it can't report on a card that is being taken
  // apart.
  load.Forget();
  parts.Clear();
  // The member is emptied before the view cleans up, so calls that come back in the meantime find
  // no view.
  std::exchange(mainView, nullptr).Try(&MainCollectibleView::Cleanup);
  // Must precede the clearing of the model, by which the selection knows this card.
  SetupSelectionController(nullptr);
  layerController.Try(&CollectibleLayerController::Cleanup);
  model = nullptr;
  collectibleCreationData = {};
  OnTap.Clear();
  OnSelectionChanged.Clear();
  OnRemove.Clear();
  onLoadComplete.Clear();
  hasCleaned = true;
  // Comes last, so that whoever waits for the load resumes with a card that is fully cleaned.
  loading.Complete(CardLoadResult::Cancelled());
}

void CollectibleController::SetupSelectionController(
    std::shared_ptr<CollectibleSelectionController> selection) {
  if (collectibleSelectionController) collectibleSelectionController->Unregister(this);
  collectibleSelectionController = std::move(selection);
  if (collectibleSelectionController) collectibleSelectionController->Register(this);
}

Ref<ISceneDisplay> CollectibleController::GetSceneDisplay() const {
  return mainView;
}

TemplateEffectType CollectibleController::GetTemplateType() const {
  return model ? GetTemplateEffect(model->GetPrimaryTemplateId()) : TemplateEffectType::None;
}

void CollectibleController::EnableInteraction(bool enable) {
  mainView.Try(&MainCollectibleView::EnableInteraction, enable);
}

// Id and parameters are taken by value, so they live on in the coroutine while the view works.
Task<bool> CollectibleController::ExecuteAction(std::string id, CollectibleActionParams parameters) {
  if (!mainView) co_return false;
  co_return co_await mainView->ExecuteAction(id, parameters).Or(false);
}

void CollectibleController::CancelAction(const std::string& id) {
  mainView.Try(&MainCollectibleView::CancelAction, id);
}

// The parameters are reused between calls and are immediate. Both keys are written each time, so
// nothing stale remains: SetFocus(true) sends 1 with update on, SetFocus(0.4f) sends 0.4 with
// update off.
void CollectibleController::Focus(float value, bool update) {
  focusActionParams.SetParam(CollectibleActionParams::FOCUS_VALUE, value);
  focusActionParams.SetParam(CollectibleActionParams::FOCUS_UPDATE, update);
  Forget(ExecuteAction(CollectibleAction::FOCUS, focusActionParams));
}
}  // namespace Corvid
