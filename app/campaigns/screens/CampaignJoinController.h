// CampaignJoinController: presents a campaign that the user hasn't joined, and lets them join it.
#pragma once
#include "app/campaigns/CampaignModel.h"
#include "app/ui/navigation/IInitializer.h"
#include "app/ui/utilities/Renewal.h"
#include "engine/base/Latest.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CampaignInfoView;
class JourneyRedeemablesView;
class LoadingScreenController;

class CampaignJoinController final : public Component, public ITypedInitializer<std::string> {
 public:
  void Initialize(const std::string& campaignId) override;

 private:
  void OnCreated() override;
  void OnCanvasSwitched(bool isVisible);
  Task<bool> Load();  // true when it has come
  // This and SetRedeemablesView read campaignModel, so it must be set before either is called.
  void SetButtonsForCampaignStatus();
  void SetRedeemablesView();
  Task<> JoinCampaignJourney();
  void FailAndLeave();
  void Leave();

  Ref<Canvas> canvas;
  Ref<CampaignInfoView> campaignInfoView;
  Ref<LoadingScreenController> loadingScreenController;
  Ref<JourneyRedeemablesView> redeemablesView;
  Ref<SceneObject> redeemablesViewRoot, comingSoonRoot, completedRoot;
  Ref<Button> joinJourneyButton;

  // Empty until Initialize has run.
  std::string openedId;
  // Unset until a load has succeeded; a later load that fails keeps the last one.
  std::optional<CampaignJoinModel> campaignModel;
  // Begun by the join as well as by loads, so a join outruns a load and the other way round.
  Latest loading;
  // Set anew after each successful load, from the moments of the campaign just shown.
  Renewal renewal{this};
};
}  // namespace Corvid
