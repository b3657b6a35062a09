// MysteryBoxPopup: what the next mystery box may hold, and when it comes. A tap on a set leads to it.
#pragma once
#include "app/rewards/free/box/MysteryBoxModels.h"
#include "app/ui/popups/Popup.h"
#include "app/ui/utilities/Countdown.h"
#include "engine/scene/TemplateList.h"

namespace Corvid {
class MysteryBoxDetailController;
class MysteryBoxRewardSpotlightData;

class MysteryBoxPopup final : public CancellablePopup {
 public:
  void Initialize(const MysteryBoxRewardSpotlightData& mysteryData);

 private:
  void CountdownToClaimable(DateTime claimableTime);
  void OpenSet(const MysteryBoxDetailSummaryModel& summary);

  Ref<Text> countdownTimer, title, description, disclaimerText;
  Ref<MysteryBoxDetailController> setDetailEntry;
  Ref<SceneObject> countdownRoot, noSetsFound;

  TemplateList<MysteryBoxDetailController> entries;
  Countdown countdown{this, Countdown::By::DeviceClock};
};
}  // namespace Corvid
