// The heads of campaigns: name, description, picture, and how long until it starts or ends.
#pragma once
#include "app/campaigns/CampaignModel.h"
#include "engine/scene/Component.h"

namespace Corvid {
class ComplexMeter;
class TextureFetchAsync;
class TimerView;

class CampaignInfoViewBase : public Component {
 public:
  virtual void Init(const CampaignModel& campaign);

 private:
  void ShowTime(const CampaignModel& campaign);
  void CountToEnd(DateTime end);

  // All may be unset.
  Ref<Text> campaignName, campaignDescription;
  Ref<TimerView> timerView;
  Ref<TextureFetchAsync> textureFetchAsync;
};

class CampaignInfoView final : public CampaignInfoViewBase {};

// A campaign with the user's journey: as an entry of the hub, and above the journey itself.
class CampaignHubItem final : public CampaignInfoViewBase {
 public:
  Engine::Event<const CampaignModel&> CampaignSelected, CampaignUnjoin;

  void Init(const CampaignModel& campaign) override;
  void InitProgressMeter(int currentCount, int totalCount);
  void OnCampaignSelected();
  void OnCampaignUnjoin();

 private:
  Ref<ComplexMeter> progressMeter;
  Ref<SceneObject> campaignActivityRooster, leaveButton;

  std::optional<CampaignModel> campaignModel;
};
}  // namespace Corvid
