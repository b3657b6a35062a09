// JourneyController: the screen of the journey that the user has joined: its campaign, its tiers, and one of
// those in full.
#pragma once
#include "app/campaigns/JourneyModel.h"
#include "app/net/Owed.h"
#include "app/ui/navigation/IInitializer.h"
#include "app/ui/utilities/Renewal.h"
#include "engine/base/Latest.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CampaignHubItem;
class LoadingScreenController;
class TierButtonController;
class TierController;

class JourneyController final : public Component, public ITypedInitializer<std::string> {
 public:
  void Initialize(const std::string& journeyId) override;
  void Retry() { Forget(FetchJourney(openedId)); }

 private:
  void OnCreated() override;
  void OnCanvasSwitched(bool isVisible);
  Task<bool> FetchJourney(std::string journeyId);  // true when it has come
  Task<> RefreshCurrentTier();
  void OnTierClaimed(const JourneyModel& journey);
  void RefreshJourney();
  Task<> RestartJourney();

  void ShowJourney(const JourneyModel& journey);
  void AwaitNext();
  JourneyModel::Tier FindTierToShow(const JourneyModel& journey) const;
  void ShowTier(const JourneyModel::Tier& tier);
  void OnTierButtonSelected(int index);
  void ObjectiveSelected(const ObjectiveModel& objective);

  Ref<Canvas> canvas;
  Ref<TierButtonController> tierButtonController;
  Ref<TierController> tierController;
  Ref<CampaignHubItem> campaignInfoView;
  Ref<LoadingScreenController> loadingScreenController;
  Ref<Button> restartJourneyButton;
  Ref<SceneObject> journeyCompleteText, content, failure;
  Ref<ScrollArea> scrollRect;

  std::string openedId;
  std::optional<JourneyModel> journeyModel;
  JourneyModel::Tier activeTierModel;
  Latest loading;
  Owed missingTier;  // of the journey that is shown
  Renewal renewal{this};
  bool initialized = false;  // the first fetch has been answered
};
}  // namespace Corvid
