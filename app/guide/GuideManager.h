// GuideManager: runs the guided tutorials, step by step. The server says which there are for the user, and
// their steps ship with the app. Home starts the first-time tutorial; others start when the user reaches a
// screen, or presses an element, that they are about.
//
// A guide ends after its last step, when a step fails or what it waits for comes to nothing, when the user
// skips it, with any popup that tells of a server error, and when the session ends or the app is closed.
// While it runs the back key is off, and no link is followed.
#pragma once
#include "app/core/startup/IStartupSystemAsync.h"
#include "app/guide/GuideBlueprintSO.h"
#include "app/guide/GuideModel.h"
#include "app/net/Owed.h"
#include "engine/base/Latest.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class GuideManager final : public StartupSingleton<GuideManager>, public IStartupSystemAsync {
 public:
  GuideManager();
  Task<bool> StartupAsync() override;

  // True when the first-time tutorial will start as soon as home asks for it.
  bool HasFTUEGuide() const { return AppHasFTUEGuide && FindFTUEGuide(); }
  // To be called each time home is shown.
  // A guest in an edition without the tutorial is invited to sign up, once a run.
  void StartFTUEGuide();
  // Tells the server before the guide ends.
  Task<> SkipGuide();
  void CompleteCurrentGuideStep() { stepCompleted.Complete(true); }
  void FinishGuide();

  bool IsRunning() const { return currentGuide.has_value(); }

  // The steps of the running guide, or of the last one.
  std::vector<std::shared_ptr<GuideBlueprintSO>> GuideSteps;
  int currentStep = 0;

 private:
  using Step = std::shared_ptr<GuideBlueprintSO>;

  Task<bool> FetchGuides();
  Task<bool> GetAvailableGuides();
  void OnUserChanged();
  const GuideDefinitionModel* FindFTUEGuide() const;
  Task<> StartWhenKnown();
  void ShowGuestUserPrompt();

  void StartGuide(GuideDefinitionModel guide);
  static std::vector<Step> PopulateGuideSteps(const GuideDefinitionModel& guide);
  void EndGuide();
  bool CompleteGuide();
  Task<> OnServerError();
  Task<> RunGuide();
  Task<> Watch();
  bool IsFTUE() const { return currentGuide && currentGuide->GuideType == GuideTypes::FTUE; }
  void LoadSkipScene() const;
  void UnloadSkipScene() const;

  Task<> WaitForScreen(double delay);
  Task<bool> BeginCurrentGuideStep(Step step);
  Task<bool> WaitForItem(Step step);
  Task<> HandleStepFailure(GuideInteractionType kind);
  Task<bool> ProcessCurrentGuideStep(Step step);
  Task<bool> WaitForCompletion();
  Task<bool> WaitForTooltip();
  Task<bool> WaitForCelebration();
  Task<bool> WaitForNavigation();
  void SendGuideAnalyticsUpdate(const std::string& action, bool completed);

  void PrepareDiscoverableGuides();
  void OnFinishedNavigating();
  Task<> DiscoverGuideByNavigation();
  void DiscoverGuideByClick(const GuideInteractionEvent& event);

  bool AppHasFTUEGuide = false;
  std::vector<GuideDefinitionModel> AvailableGuides;                 // without those that have finished
  OrderedMap<std::string, GuideDefinitionModel> DiscoverableGuides;  // by type
  Task<bool> fetching;  // the first try: who waits for the guides waits no longer
  Owed guides;
  Latest latestFetch;
  Task<> discovering;

  std::optional<GuideDefinitionModel> currentGuide;
  Task<> running, watching;
  Completion<bool> stepCompleted{this, false};
  int analyticsReportingStep = 0;  // reports sent for the running guide
  bool allowSkipGuide = false, guestPopupShown = false;
};
}  // namespace Corvid
