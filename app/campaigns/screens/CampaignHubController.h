// CampaignHubController: the screen of all campaigns, those that the user has joined first.
#pragma once
#include "app/campaigns/screens/CampaignInfoView.h"
#include "app/ui/utilities/Renewal.h"
#include "engine/base/Latest.h"
#include "engine/scene/TemplateList.h"

namespace Corvid {
class LoadingScreenController;
class PullRefreshPanel;

class CampaignHubController final : public Component {
 public:
  Task<> RefreshCampaignHub();

 private:
  void OnCreated() override;
  // May overlap with the refresh that a canvas switch starts; the later run wins.
  void OnStarted() override { Forget(RefreshCampaignHub()); }
  void OnCanvasSwitched(bool isVisible);
  Task<bool> FetchCampaigns();  // true when they have come
  void ShowCampaigns(const std::vector<CampaignModel>& campaigns);
  void AddCampaigns(const std::vector<CampaignModel>& campaigns, const Ref<SceneObject>& heading,
                    TemplateList<CampaignHubItem>& items);
  void GoToCampaignDetail(const CampaignModel& campaign);
  // Takes a copy, so the coroutine doesn't depend on the item whose event passed the model by
  // reference.
  Task<> UnjoinCampaign(CampaignModel campaign);

  Ref<Canvas> canvas;
  Ref<SceneObject> myEventTextRoot, allEventTextRoot, myEventAttach, allEventAttach, noResultsFoundRoot,
      failureRoot;
  Ref<CampaignHubItem> campaignHubItemTemplate;
  Ref<LoadingScreenController> loadingScreenController;
  Ref<PullRefreshPanel> pullRefreshPanel;

  // Both are made from the same template under different parents, and a campaign goes into exactly
  // one of them.
  TemplateList<CampaignHubItem> myItems, otherItems;
  // Begun by fetches and unjoins alike, so whichever starts last decides what is shown.
  Latest loading;
  Renewal renewal{this};
};
}  // namespace Corvid
