/*
 * Plays the records of one kind in turn, each through a step made by the factory. While one step
 * plays, the next is already created, hidden and loading, so at most two are held at a time. Init
 * must come before Preload, which starts its work once and isn't reset by new records. If a load
 * isn't ready when its turn comes, the wait is covered by the loading screen.
 */
#include "app/rewards/celebration/steps/SequenceActionRedemptionTemplate.h"

#include "app/core/log/AppLog.h"
#include "app/rewards/celebration/steps/RedemptionSequenceStep.h"
#include "app/rewards/celebration/steps/RedemptionTemplateFactory.h"
#include "app/ui/layers/LayeredScene.h"
#include "app/ui/screens/LoadingScreenController.h"
#include "engine/base/OnExit.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {

COMPONENT(SequenceActionRedemptionTemplate, FIELD(type), FIELD(attach), FIELD(loadingScreen),
          BASE(SequenceAction))

void SequenceActionRedemptionTemplate::Init(Records steps, const Ref<LayeredScene>& scene) {
  stepData = std::move(steps);
  layeredScene = scene;
}

void SequenceActionRedemptionTemplate::Preload() {
  if (!firstLoad) firstLoad = PreloadFirstAsync();
}

Task<> SequenceActionRedemptionTemplate::PreloadFirstAsync() {
  // Goes through a copy, as an Init during one of the waits would replace the vector under the
  // loop.
  for (const auto& record : Records(stepData)) {
    co_await Outcome{record->AwaitLoading()};
    if (IsCancelled()) co_return;
  }
  // Done before PreloadNext first moves `nextIndex`, so no index shifts.
  std::erase_if(stepData, [](const auto& record) { return !record->HasData(); });
  PreloadNext();
}

bool SequenceActionRedemptionTemplate::PreloadNext() {
  // The index moves on even when no template is found. If the second of three records has none,
  // the calls prepare the first, then the third, then return false.
  while (nextIndex < stepData.size()) {
    const auto record = stepData[nextIndex++];
    nextStep = RedemptionTemplateFactory::Instance()->Create(type, *record, attach);
    if (!nextStep) continue;
    nextStepLoad = nextStep->Init(record, layeredScene);
    nextStep->SetVisibility(false);
    return true;
  }
  return false;
}

Task<> SequenceActionRedemptionTemplate::AwaitBehindLoadingScreen(AnyTask load) {
  if (!load.IsDone()) loadingScreen.Try(&LoadingScreenController::ShowLoading, true);
  // Hides the screen however the wait is left, also when the coroutine is destroyed in the middle
  // of it.
  const OnExit hide([screen = loadingScreen] { screen.Try(&LoadingScreenController::Hide); });
  co_await Outcome{load};
}

Task<bool> SequenceActionRedemptionTemplate::ExecuteInternal() {
  if (!firstLoad) AppLog::LogWarning("Did not preload!");
  Preload();
  co_await AwaitBehindLoadingScreen(*firstLoad);
  co_await *firstLoad;

  while (nextStep && !IsCancelled()) {
    nextStep->SetVisibility(true);
    co_await AwaitBehindLoadingScreen(nextStepLoad);
    if (IsCancelled()) break;
    co_await nextStepLoad.Or(TaskResult());  // a view that isn't complete is shown all the same
    // Empties `nextStep` so that PreloadNext can fill it again; if it stays null, the loop ends
    // after this step.
    activeStep = std::exchange(nextStep, nullptr);
    // Raised before the last step plays, not after it.
    if (!PreloadNext()) OnLastExecute.Raise();
    co_await ExecuteMember(activeStep);
    RemoveStep(activeStep);
  }
  co_return true;
}

bool SequenceActionRedemptionTemplate::Iterate() {
  // Between two steps there is none to pass the call to, so the base class answers.
  if (!activeStep) return SequenceAction::Iterate();
  activeStep->Iterate();
  return true;
}

// Removes only the step that plays. One that is prepared but not yet shown stays until Cleanup.
void SequenceActionRedemptionTemplate::CancelInternal() {
  activeStep.Try(&SequenceAction::Cancel);
  RemoveStep(activeStep);
}

void SequenceActionRedemptionTemplate::Cleanup() {
  SequenceAction::Cleanup();
  loadingScreen.Try(&LoadingScreenController::Hide);
  RemoveStep(activeStep);
  RemoveStep(nextStep);
}

// The step is forgotten first: its clean-up lets the run go on.
void SequenceActionRedemptionTemplate::RemoveStep(Ref<RedemptionSequenceStep>& step) {
  const Ref<RedemptionSequenceStep> removed = std::exchange(step, nullptr);
  removed.Try(&RedemptionSequenceStep::Cleanup);
  removed.Destroy();
}
}  // namespace Corvid
