// TierView: what a tier says of itself, its time, and whether its reward waits or is claimed.
#pragma once
#include "app/campaigns/JourneyModel.h"
#include "engine/scene/Component.h"

namespace Corvid {
class TextureFetchAsync;
class TimerView;

class TierView final : public Component {
 public:
  Engine::Event<> ClaimButtonClicked;

  void ShowTexts(const TierModel& tier);
  // Without an end there is no countdown.
  void SetFailTimer(std::optional<TimeSpan> remaining);
  void SetClaimState(bool isClaimed, bool isClaimable);

 private:
  void OnCreated() override;
  void OnClaimButtonClicked() { ClaimButtonClicked.Raise(); }
  void ShowPicture(const std::string& name);

  Ref<Text> titleText, tierDescriptionText, requirementDescriptionText;
  Ref<TextureFetchAsync> tierImage;
  Ref<TimerView> tierExpirationTimer;
  Ref<SceneObject> rewardClaimedRoot;
  Ref<Button> claimObjectiveRewardsButton;
  std::vector<Ref<Group>> tierPanelCanvasGroups;  // dimmed while the tier is locked
};
}  // namespace Corvid
