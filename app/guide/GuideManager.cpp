#include "app/guide/GuideManager.h"

#include "app/account/AuthorizationManager.h"
#include "app/account/UserChanged.h"
#include "app/account/login/LoginUtils.h"
#include "app/core/config/ConfigManager.h"
#include "app/core/config/GameConfig.h"
#include "app/core/config/SceneNames.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/text/TermLookup.h"
#include "app/guide/GuideService.h"
#include "app/notifications/PushNotificationEvents.h"
#include "app/profile/ProfileManager.h"
#include "app/rewards/RedemptionEvents.h"
#include "app/rewards/celebration/RedemptionCelebrationManager.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/loading/LoadingManager.h"
#include "app/ui/navigation/BackButtonManager.h"
#include "app/ui/navigation/NavigationLock.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/navigation/UrlBuilder.h"
#include "app/ui/popups/Ask.h"
#include "app/ui/popups/Popup.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/errors/ServerErrorType.h"
#include "app/ui/tooltips/TooltipManager.h"
#include "app/ui/widgets/SkipButtonController.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Scenes.h"

namespace Corvid {
using CloseMode = TooltipDisplaySettings::CloseMode;
using enum GuideInteractionType;

static constexpr double ARRIVAL_DELAY = 0.6, DISCOVERY_DELAY = 0.7, LONGEST_WAIT_FOR_ITEM = 1.2,
                        LONGEST_IDLENESS = 1.5;
// An unseen overlay holds touches, links and the back key, and shows nothing.
static const LoadingRequest UNSEEN{.ShowOverlay = false, .ShowAnimation = false};

// While a lock is held, a celebration offers no way elsewhere.
class CelebrationLock {
 public:
  CelebrationLock() { RedemptionCelebrationManager::LockSequenceFlow = true; }
  CelebrationLock(const CelebrationLock&) = delete;
  ~CelebrationLock() { RedemptionCelebrationManager::LockSequenceFlow = false; }
};

// ---- Which guides there are

GuideManager::GuideManager() {
  Listen(GlobalEventDispatcher::Of<UserChanged>(), &GuideManager::OnUserChanged);
  Listen(GlobalEventDispatcher::Of<GuideSkipRequestedEvent>(), &GuideManager::SkipGuide);
  Listen(GlobalEventDispatcher::Of<GuideInteractionEvent>(), &GuideManager::DiscoverGuideByClick);
  Listen(NavigationManager::FinishedNavigatingEvent, &GuideManager::OnFinishedNavigating);
}

Task<bool> GuideManager::StartupAsync() {
  return FetchGuides();
}

// A tutorial that comes late begins when home is next shown.
Task<bool> GuideManager::FetchGuides() {
  return fetching = guides.Fetch([this] { return GetAvailableGuides(); });
}

Task<bool> GuideManager::GetAvailableGuides() {
  AppHasFTUEGuide = ConfigManager::Get(ConfigSection::Guide, "ShowFTUEGuide", false);
  const Latest::Run run = latestFetch.Begin();
  const GuideAnswer<GuideModel> answer = co_await GuideService::Instance()->GetGuideDefinitions();
  if (!run.IsCurrent()) co_return true;  // another user's are on their way
  if (answer.Value) {
    AvailableGuides = answer.Value->GuideDefinitions;
    std::erase_if(AvailableGuides, [](const GuideDefinitionModel& guide) { return !guide.Active(); });
    PrepareDiscoverableGuides();
  }
  GlobalEventDispatcher::Dispatch(PushNotificationInitEvent{.Init = !FindFTUEGuide()});
  co_return answer.Value.has_value();
}

void GuideManager::OnUserChanged() {
  if (IsRunning()) EndGuide();
  AvailableGuides.clear();
  PrepareDiscoverableGuides();
  Forget(FetchGuides());
}

const GuideDefinitionModel* GuideManager::FindFTUEGuide() const {
  const auto found = std::ranges::find(AvailableGuides, GuideTypes::FTUE, &GuideDefinitionModel::GuideType);
  return found == AvailableGuides.end() ? nullptr : &*found;
}

// ---- The first-time tutorial

void GuideManager::StartFTUEGuide() {
  if (IsRunning()) return;  // its end brings the invitation
  if (!AppHasFTUEGuide) return ShowGuestUserPrompt();
  Forget(StartWhenKnown());
}

static bool IsHomeShown() {
  const Ref<NavigationManager> navigation = NavigationManager::Instance();
  return !navigation->IsNavigating() &&
         navigation->GetMostRecentlyViewedSceneName() == SceneNames::HomeMenu.Get();
}

// The list of guides may still be on its way after a change of the user, and a link may have led elsewhere.
// What is asked or told just then comes first: beneath a tutorial nobody could go back from it.
Task<> GuideManager::StartWhenKnown() {
  LoadingLease loading;
  co_await Outcome{fetching};
  loading.Release();
  co_await Until([] { return !PopupManager::Instance()->GetObject()->GetBelow<Popup>(); });
  const GuideDefinitionModel* const guide = FindFTUEGuide();
  if (!guide || IsRunning() || !IsHomeShown()) co_return;
  allowSkipGuide = ConfigManager::Get(ConfigSection::FTUE, "allowSkipGuide", true);
  StartGuide(*guide);
}

void GuideManager::ShowGuestUserPrompt() {
  const auto profile = ProfileManager::GetCurrent();
  if (guestPopupShown || !AuthorizationManager::IsAdmitted() || !profile->IsGuest()) return;
  guestPopupShown = true;
  LoginUtils::ShowContinueAsGuestPopup();
}

void GuideManager::LoadSkipScene() const {
  if (allowSkipGuide) Forget(Scenes::Load(SceneNames::SkipButton));
}

void GuideManager::UnloadSkipScene() const {
  if (allowSkipGuide) Forget(Scenes::Unload(SceneNames::SkipButton));
}

Task<> GuideManager::SkipGuide() {
  if (!IsRunning()) co_return;
  const std::string id = currentGuide->Id();
  LoadingLease loading;
  const auto answer = co_await GuideService::Instance()->SkipGuide({currentGuide->GuideType});
  loading.Release();
  const bool isStillRunning = IsRunning() && currentGuide->Id() == id;
  if (!isStillRunning) co_return;
  const bool isRefused = answer.Value && answer.Value->error;
  if (isRefused) co_return PopupManager::Instance()->DisplayServerErrorPopup();  // this ends it
  FinishGuide();  // unheard by the server it comes back at the next start
}

// ---- A guide from its start to its end

void GuideManager::StartGuide(GuideDefinitionModel guide) {
  GuideSteps = PopulateGuideSteps(guide);
  currentGuide = std::move(guide);
  currentStep = analyticsReportingStep = 0;
  if (GuideSteps.empty()) return FinishGuide();
  watching = Watch();
  if (IsRunning()) running = RunGuide();
}

std::vector<GuideManager::Step> GuideManager::PopulateGuideSteps(const GuideDefinitionModel& guide) {
  const bool isForTesters =
      guide.GuideType == GuideTypes::FTUE && GameConfig::GetEnv() == GameConfig::Environment::QA;
  const std::string path =
      "Guides/" + GameConfig::GetAppString() + guide.GuideType + (isForTesters ? "QA" : "");
  const auto script = HasAsset(path) ? Asset<GuideScriptSO>(path) : nullptr;
  if (!script) return {};
  if (script->Version >= guide.Version()) return script->Substeps;
  PopupManager::Instance()->Instantiate(TermLookup::Get("FTUE/UPDATE_FOR_TUTORIAL"));
  return {};
}

// True when the step leaves the user where they were.
static bool StaysOnScreen(const GuideBlueprintSO& step) {
  return step.InteractionType != NAV && step.InteractionType != STORE;
}

// A running guide holds the back key, links and the dimmed screen, and gives them back however it ends.
Task<> GuideManager::RunGuide() {
  const BackKeyOff backKeyOff;
  const NavigationLock noLinks;  // none opens a screen beneath it
  const Subscription onError =
      GlobalEventDispatcher::Of<ErrorPopupEvent>().Add(this, &GuideManager::OnServerError);
  Subscription dim;  // from one step to the next
  for (const int last = int(GuideSteps.size()) - 1;; ++currentStep) {
    const Step step = GuideSteps[size_t(currentStep)];
    const bool isLast = currentStep == last;
    if (IsFTUE() && currentStep == 1)
      LoadSkipScene();
    else if (IsFTUE() && isLast)
      UnloadSkipScene();

    if (!co_await BeginCurrentGuideStep(step)) {
      co_await HandleStepFailure(step->InteractionType);
      break;
    }
    dim.Drop();
    if (!co_await ProcessCurrentGuideStep(step)) break;
    if (isLast || !step->AnalyticsActionEvent.empty())
      SendGuideAnalyticsUpdate(step->AnalyticsActionEvent, isLast);
    if (isLast) break;
    if (StaysOnScreen(*step)) dim = TooltipManager::Instance()->KeepDim();
  }
  FinishGuide();
}

// Behind the login, or what closes the app, nobody can go on with a guide.
static bool IsShutOut() {
  return !AuthorizationManager::IsAdmitted() || PopupManager::IsAppCovered();
}

// A step in progress shows a tooltip. What follows its tap waits under the overlay, leads to a screen or is
// celebrated, and asks and tells by popups.
static bool IsSomethingGoingOn() {
  const Ref<RedemptionCelebrationManager> celebrations = RedemptionCelebrationManager::Instance();
  return TooltipManager::Instance()->GetMode() != TooltipManager::Mode::None ||
         LoadingManager::Instance()->IsFullScreenLoadingScreenDisplayed() ||
         NavigationManager::Instance()->IsNavigating() || (celebrations && celebrations->IsPlaying()) ||
         PopupManager::Instance()->GetObject()->GetBelow<Popup>();
}

// When nothing goes on any more, what the step waits for has failed, been refused or been given up.
Task<> GuideManager::Watch() {
  for (double busyAt = RealTime(); !IsShutOut(); co_await NextFrame()) {
    if (IsSomethingGoingOn()) busyAt = RealTime();
    if (RealTime() - busyAt > LONGEST_IDLENESS) stepCompleted.Complete(false);
  }
  CompleteGuide();
}

void GuideManager::EndGuide() {
  running.Stop();
  watching.Stop();
  TooltipManager::Instance().Try(&TooltipManager::HideTooltips);
  if (IsFTUE()) UnloadSkipScene();
  currentGuide.reset();
}

void GuideManager::FinishGuide() {
  if (CompleteGuide()) ShowGuestUserPrompt();
}

// What a page beneath tells in place has no popup any more at the frame's end. The invitation waits until the
// error has been read.
Task<> GuideManager::OnServerError() {
  co_await FrameEnd();
  const Ref<PopupManager> popups = PopupManager::Instance();
  if (popups->IsServerErrorShown() && CompleteGuide())
    popups->DisplayServerErrorPopup([this] { ShowGuestUserPrompt(); });
}

// True when the guide that ends here was the first-time tutorial.
bool GuideManager::CompleteGuide() {
  const std::optional<GuideDefinitionModel> finished = currentGuide;
  EndGuide();
  if (!finished) return false;
  std::erase_if(AvailableGuides,
                [&](const GuideDefinitionModel& guide) { return guide.Id() == finished->Id(); });
  PrepareDiscoverableGuides();
  if (finished->GuideType != GuideTypes::FTUE) return false;
  AnalyticsManager::TrackFTUECompleted();
  return true;
}

// ---- A step

static void ShowFullScreenTooltip(GuideBlueprintSO& step) {
  TooltipDisplaySettings settings = step.GetTooltipDisplaySettings();
  TooltipManager::Instance()->ShowGuideTooltip(step.GetData(), &settings, step.GetTooltipTitle(),
                                               step.GetTooltipSubtitle(), step.HasTemplateHeader());
  step.closeMode = settings.CloseModes;  // the tooltip may have added one
}

// False when no anchor on screen takes part in the step.
static bool ShowAtElement(GuideBlueprintSO& step) {
  const Ref<TooltipManager> tooltips = TooltipManager::Instance();
  tooltips->HideTooltips();
  step.TriggerTooltip.Raise(step);
  return tooltips->GetMode() != TooltipManager::Mode::None;
}

// The button that was pressed may still be loading what the next step points at.
Task<> GuideManager::WaitForScreen(double delay) {
  const auto isLoading = [] { return LoadingManager::Instance()->IsFullScreenLoadingScreenDisplayed(); };
  for (;;) {
    LoadingLease loading(UNSEEN);
    co_await Delay(delay, Clock::Real);
    loading.Release();
    if (!isLoading()) co_return;
    co_await Until([isLoading] { return !isLoading(); });
  }
}

// False when the element that the step points at never came up.
Task<bool> GuideManager::BeginCurrentGuideStep(Step step) {
  co_await WaitForScreen(step->DelayInMS / 1000.);
  if (step->FullScreen && step->InteractionType == MYSTERYBOX) co_return true;
  if (!step->FullScreen) {
    if (ShowAtElement(*step)) co_return true;
    if (step->InteractionType == AWARD || step->InteractionType == STORE)
      co_return co_await WaitForItem(step);
  }
  ShowFullScreenTooltip(*step);
  co_return true;
}

Task<bool> GuideManager::WaitForItem(Step step) {
  const LoadingLease loading({.ShowAnimation = false});
  const auto shown = std::make_shared<Completion<>>(this);
  const Subscription listening =
      GlobalEventDispatcher::Of<ItemReadyEvent>().Add(this, [step, shown](const ItemReadyEvent& event) {
        if (event.Item == step->ProductId && ShowAtElement(*step)) shown->Complete();
      });
  co_await FirstOf({shown->Answer(), Delay(LONGEST_WAIT_FOR_ITEM, Clock::Real)});
  co_return !shown->IsOpen();
}

Task<> GuideManager::HandleStepFailure(GuideInteractionType kind) {
  const char* const term = kind == STORE   ? "Store/NO_PRODUCT_FOUND"
                           : kind == AWARD ? "Awards/No Awards"
                                           : "Common/Cannot Connect";
  co_await Ask({.message = TermLookup::Get(term), .confirmText = TermLookup::Get("Common/Ok")});
}

// False when the step came to nothing.
Task<bool> GuideManager::ProcessCurrentGuideStep(Step step) {
  switch (step->InteractionType) {
    case CLAIM:
    case PURCHASE:
    case AWARD:
      // The element to press can't be pressed: the tooltip was given another way to close.
      if (std::ranges::count(step->closeMode, CloseMode::ForceInteraction) > 0 &&
          std::erase(step->closeMode, CloseMode::TapAnywhere) > 0)
        co_return co_await WaitForTooltip();
      co_return co_await WaitForCelebration();
    case STORE:
    case NAV:
      co_return co_await WaitForNavigation();
    case TIP:
    case MYSTERYBOX:
      co_return co_await WaitForTooltip();
    case NONE:
      break;
  }
  co_return true;
}

Task<bool> GuideManager::WaitForCompletion() {
  stepCompleted = Completion<bool>(this, false);
  return stepCompleted.Answer();
}

Task<bool> GuideManager::WaitForTooltip() {
  const Subscription listening =
      TooltipManager::Instance()->OnHide.Add(this, &GuideManager::CompleteCurrentGuideStep);
  co_return co_await WaitForCompletion();
}

Task<bool> GuideManager::WaitForCelebration() {
  const CelebrationLock lock;
  const Subscription listening = GlobalEventDispatcher::Of<RedemptionCelebrationCompletedEvent>().Add(
      this, &GuideManager::CompleteCurrentGuideStep);
  co_return co_await WaitForCompletion();
}

// Any way to another screen will do, wherever it leads.
Task<bool> GuideManager::WaitForNavigation() {
  Subscription listening =
      NavigationManager::BeginNavigatingEvent.Add(this, &GuideManager::CompleteCurrentGuideStep);
  if (!co_await WaitForCompletion()) co_return false;
  const LoadingLease loading(UNSEEN);
  listening = NavigationManager::FinishedNavigatingEvent.Add(this, &GuideManager::CompleteCurrentGuideStep);
  if (!co_await WaitForCompletion()) co_return false;
  co_await Delay(ARRIVAL_DELAY, Clock::Real);
  co_return true;
}

void GuideManager::SendGuideAnalyticsUpdate(const std::string& action, bool completed) {
  ++analyticsReportingStep;
  if (!action.empty()) AnalyticsManager::TrackEvent(action);
  if (currentGuide->Id().empty()) return;
  Forget(GuideService::Instance()->CompleteGuideStep(
      {currentGuide->Id(), analyticsReportingStep, action, completed}));
}

// ---- Guides that the user comes upon

// The first-time tutorial is home's to start: its name is also that of the first-run screen.
void GuideManager::PrepareDiscoverableGuides() {
  DiscoverableGuides.clear();
  for (const GuideDefinitionModel& guide : AvailableGuides) {
    const bool isOfEdition =
        guide.App() == GameConfig::GetAppString() || guide.App() == GameConfig::GetAppStringLower();
    if (isOfEdition && guide.GuideType != GuideTypes::FTUE)
      DiscoverableGuides.insert({guide.GuideType, guide});
  }
}

void GuideManager::OnFinishedNavigating() {
  if (!IsRunning() && discovering.IsDone()) discovering = DiscoverGuideByNavigation();
}

// A screen of tabs goes by the name of its tab only when that is there.
Task<> GuideManager::DiscoverGuideByNavigation() {
  co_await Delay(DISCOVERY_DELAY, Clock::Real);
  co_await NavigationManager::Instance()->WhenSettled();
  const std::string scene = NavigationManager::Instance()->GetMostRecentlyViewedSceneName();
  const auto found = std::ranges::find_if(
      DiscoverableGuides, [&](const auto& entry) { return scene.find(entry.first) != scene.npos; });
  if (!IsRunning() && found != DiscoverableGuides.end()) StartGuide(found->second);
}

void GuideManager::DiscoverGuideByClick(const GuideInteractionEvent& event) {
  if (IsRunning() || !event.Guide) return;
  const auto found = DiscoverableGuides.find(event.Guide->Type);
  if (found != DiscoverableGuides.end()) StartGuide(found->second);
}
}  // namespace Corvid
