// RewardSpotlightItem: a free reward on the home screen: what it is, and the way to claim it or the time
// until then.
#pragma once
#include "app/home/sections/RewardSpotlightData.h"
#include "app/home/sections/spotlight/FeatureSpotlightItem.h"
#include "app/home/sections/spotlight/SpotlightIcon.h"
#include "app/ui/utilities/Countdown.h"

namespace Corvid {
class RewardSpotlightItem final : public SpotlightItemOf<RewardSpotlightData> {
 public:
  RewardSpotlightData::Type GetRewardType() const { return GetData()->RewardType; }
  bool CanViewDetails() const { return GetRewardType() == RewardSpotlightData::Type::MysteryBox; }

 private:
  void OnCreated() override;
  void Fill() override;
  void SetIconBasedOnFeatureState();
  void SetItemValuesBasedOnState(const std::vector<SpotlightIcon>& icons, int kind, bool interactable,
                                 const Sprite& background);
  void SetClaimableState(bool isClaimable, DateTime claimableTime);
  void SetViewDetailsState(bool shown);
  void OnClaimClicked();
  void OnViewClicked();

  Ref<Text> title;
  Ref<Picture> icon, backgroundIcon;
  std::vector<SpotlightIcon> typeIcons, greyTypeIcons;  // the mystery box, then each RedeemableType
  Sprite colorBackground, greyBackground;
  Color headingTextColor;
  Ref<SceneObject> countdownRoot, claimableRoot, infoIcon;
  Ref<Text> countdownTimer;
  bool useCountdownTimerPrefix = false;
  Ref<Button> claimButton, viewDetailsButton;
  Ref<SceneObject> loadingScreen;  // blank shapes

  Countdown countdown{this, Countdown::By::DeviceClock};
};
}  // namespace Corvid
