/*
 * Plays reward celebrations one at a time. PlayAsync queues each call behind the one before. Play
 * then holds the navigation lock and a back handler while ConvertData builds the step records and
 * PlaySequence creates, initializes and executes the flow. A skip moves the flow on, whereas an
 * exit, the back button, a change of user or a lost session requests a stop on the shared token
 * source, which ends the waits made by UnlessCancelled. Cleanup runs however Play ends.
 */
#include "app/rewards/celebration/RedemptionCelebrationManager.h"

#include "app/account/AuthorizationManager.h"
#include "app/account/UserChanged.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/profile/ProfileManager.h"
#include "app/profile/customization/CustomizationManager.h"
#include "app/rewards/RedemptionEvents.h"
#include "app/rewards/celebration/RedemptionCelebrationCreateData.h"
#include "app/rewards/celebration/RedemptionCelebrationView.h"
#include "app/rewards/celebration/steps/RedemptionSequenceStep.h"
#include "app/rewards/celebration/steps/RedemptionTemplateFactory.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/input/GyroscopeManager.h"
#include "app/ui/layers/LayeredScene.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/navigation/BackButtonManager.h"
#include "app/ui/navigation/NavigationLock.h"
#include "engine/base/OnExit.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/input/Heed.h"
#include "engine/ui/input/Keys.h"

namespace Corvid {

COMPONENT(RedemptionCelebrationManager, FIELD(layeredScene), FIELD(view))

void RedemptionCelebrationManager::OnCreated() {
  Listen(view->OnSkip, &RedemptionCelebrationManager::OnIterate);
  Listen(view->OnExit, &RedemptionCelebrationManager::OnExit);
  Listen(GlobalEventDispatcher::Of<UserChanged>(), &RedemptionCelebrationManager::ForceComplete);
  ResetView();
}

Task<bool> RedemptionCelebrationManager::PlayAsync(RedemptionCelebrationData data) {
  const std::string receiver = ProfileManager::GetCurrentId();
  const Completion<> turn(this);
  // The exchange happens before the first suspension, so calls line up in the order they were
  // made: with A, B and C asked for in a row, C waits for B and B for A. The local turn lasts
  // until this coroutine ends, which is what holds back the next call.
  co_await Outcome{std::exchange(lastTurn, turn.Answer())};
  // The wait may be long, so the profile is compared with the one noted before it. A reward queued
  // for one profile is not played to another.
  if (!AuthorizationManager::IsAdmitted() || ProfileManager::GetCurrentId() != receiver) co_return false;

  const auto played = std::make_shared<const RedemptionCelebrationData>(std::move(data));
  willReturn = true;
  // A stop source cannot be reset once stopped. Without a fresh one, a stop requested for the last
  // celebration would end this one at once.
  cancellationTokenSource = {};
  GlobalEventDispatcher::Dispatch(RedemptionCelebrationStartedEvent{played});
  // Created after the started event is sent, so it reports completion for each celebration that
  // was announced, also when that is stopped early.
  const Engine::OnExit completed([played] {
    GlobalEventDispatcher::Dispatch(RedemptionCelebrationCompletedEvent{played});
    AnalyticsManager::TrackEvent(AnalyticsConstants::END_OF_REDEMPTION_CELEBRATION);
  });
  co_await Play(played);
  co_return willReturn;
}

Task<> RedemptionCelebrationManager::Play(Celebration data) {
  const NavigationLock lock;
  const BackButtonManager::BackHandler back{this, &RedemptionCelebrationManager::BackButtonTriggered};
  BackButtonManager::Instance().Try(&BackButtonManager::AddHandler, back);
  // Locals end in reverse order, so the view is cleaned up and the back handler removed before the
  // navigation lock is released.
  const Engine::OnExit cleanup([self = Ref(this), back] {
    self.Try(&RedemptionCelebrationManager::Cleanup);
    BackButtonManager::Instance().Try(&BackButtonManager::RemoveHandler, back);
  });
  if (const CreateData createData = co_await ConvertData(data)) co_await PlaySequence(createData);
}

Task<RedemptionCelebrationManager::CreateData> RedemptionCelebrationManager::ConvertData(Celebration data) {
  CustomizationManager::Options options;
  if (data->HasCustomizationData()) {
    const LoadingLease loading;
    isConverting = true;
    const auto fetch = CustomizationManager::Instance()->FetchOptionsAsync(data->CustomizationUnlocks);
    // The result is read only if the fetch finished before a stop. If the fetch failed, the
    // options are null: avatars get no steps, but the other rewards still play.
    if (co_await UnlessCancelled(fetch)) options = co_await fetch.Or(nullptr);
    isConverting = false;
  }
  if (cancellationTokenSource.stop_requested()) co_return nullptr;
  co_return std::make_shared<RedemptionCelebrationCreateData>(*data, options.get(), layeredScene);
}

Task<> RedemptionCelebrationManager::PlaySequence(CreateData createData) {
  flowSequence = RedemptionTemplateFactory::Instance()->Create(RedemptionCelebrationType::Theme, *createData,
                                                               GetObject());
  if (!flowSequence) co_return;
  layeredScene.Show(true);
  layeredScene->SetVisible(true);
  view->SetVisible(true);

  view->ShowLoading(true);
  const Task<TaskResult> init = flowSequence->Init(createData, layeredScene);
  if (co_await UnlessCancelled(init)) co_await init.Or(TaskResult());
  // Returning here leaves the loading overlay up, and ResetView, called from Cleanup, takes it
  // down.
  if (cancellationTokenSource.stop_requested()) co_return;
  view->ShowLoading(false);

  view->EnableSkip(true);
  GyroscopeManager::Instance().Try(&GyroscopeManager::EnableGyro, true);
  const Engine::OnExit rest([] { GyroscopeManager::Instance().Try(&GyroscopeManager::EnableGyro, false); });
  const Task<bool> run = flowSequence->Execute();
  if (co_await UnlessCancelled(run)) co_await run.Or(true);
}

Pause RedemptionCelebrationManager::UnlessCancelled(const AnyTask& work) const {
  // The lambda holds its own copy of the task handle, because the pause outlives this call.
  return Until([work] { return work.IsDone(); }, cancellationTokenSource.get_token());
}

void RedemptionCelebrationManager::Cleanup() {
  isConverting = false;
  flowSequence.Try(&RedemptionSequenceStep::Cleanup);
  // The member is emptied before the object is destroyed, so a later skip or exit finds no flow to
  // act on.
  std::exchange(flowSequence, nullptr).Destroy();
  ResetView();
  Pointer::Rest();
}

void RedemptionCelebrationManager::ResetView() {
  view->EnableSkip(false);
  view->ShowLoading(false);
  view->SetVisible(false);
  layeredScene->SetVisible(false);
  layeredScene.Show(false);
}

// ---- What the user does

void RedemptionCelebrationManager::OnIterate() {
  flowSequence.Try(&RedemptionSequenceStep::Iterate);
}

void RedemptionCelebrationManager::OnExit() {
  // The stop comes first, so whatever the step's Cancel sets going already sees it requested.
  cancellationTokenSource.request_stop();
  flowSequence.Try(&RedemptionSequenceStep::Cancel);
}

void RedemptionCelebrationManager::ForceComplete() {
  // PlayAsync returns this flag. A plain exit leaves it true, so closing the celebration answers
  // true and a forced end answers false.
  willReturn = false;
  OnExit();
}

bool RedemptionCelebrationManager::BackButtonTriggered() {
  OnExit();
  return true;
}

void RedemptionCelebrationManager::OnFrame() {
  // Under the loading overlay the back key reaches no handler.
  if (isConverting && Keys::WentDown(Key::Back)) OnExit();
  // A celebration ends with the session: the login would open beneath it.
  if (flowSequence && !AuthorizationManager::IsAdmitted()) ForceComplete();
}
}  // namespace Corvid
