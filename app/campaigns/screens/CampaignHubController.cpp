/*
 * Fetches all campaigns and splits them into two lists, the joined ones and the others, each under
 * a heading that is hidden while its list is empty. The start, a pull, the canvas coming into view
 * and an unjoin go through RefreshCampaignHub, which clears the screen before it fetches. The
 * renewal calls FetchCampaigns directly, so the lists stay on view while it waits.
 */
#include "app/campaigns/screens/CampaignHubController.h"

#include "app/campaigns/CampaignManager.h"
#include "app/ui/lists/widgets/PullRefreshPanel.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/screens/LoadingScreenController.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/input/Heed.h"

namespace Corvid {
COMPONENT(CampaignHubController, FIELD(canvas), FIELD(myEventTextRoot), FIELD(allEventTextRoot),
          FIELD(myEventAttach), FIELD(allEventAttach), FIELD(noResultsFoundRoot), FIELD(failureRoot),
          FIELD(campaignHubItemTemplate), FIELD(loadingScreenController), FIELD(pullRefreshPanel),
          METHOD(RefreshCampaignHub))

void CampaignHubController::OnCreated() {
  myItems = TemplateList<CampaignHubItem>(campaignHubItemTemplate, myEventAttach);
  otherItems = TemplateList<CampaignHubItem>(campaignHubItemTemplate, allEventAttach);
  Listen(pullRefreshPanel->OnRefresh, &CampaignHubController::RefreshCampaignHub);
  Listen(canvas->Switched, &CampaignHubController::OnCanvasSwitched);
}

void CampaignHubController::OnCanvasSwitched(bool isVisible) {
  if (isVisible) Forget(RefreshCampaignHub());
}

Task<> CampaignHubController::RefreshCampaignHub() {
  loadingScreenController->ShowDefault();
  ShowCampaigns({});
  noResultsFoundRoot.Show(false);
  failureRoot.Show(false);
  co_await FetchCampaigns();
}

Task<bool> CampaignHubController::FetchCampaigns() {
  const auto run = loading.Begin();
  const auto campaigns = co_await CampaignManager::Instance()->FindCampaignHubAsync();
  // A newer step owns the loading screen and the lists by now. Hiding the loading screen here
  // would uncover a hub that is still waiting for its answer.
  if (!run.IsCurrent()) co_return false;
  loadingScreenController->Hide();
  if (!campaigns) {
    if (!Owed::IsSilent()) failureRoot.Show();
    co_return false;
  }
  failureRoot.Show(false);
  ShowCampaigns(*campaigns);
  noResultsFoundRoot.Show(campaigns->empty());
  // The moments of all campaigns, joined or not, go into one renewal, since a single answer brings
  // every campaign anew.
  std::vector<DateTime> moments;
  for (const CampaignModel& campaign : *campaigns)
    std::ranges::copy(campaign.GetMoments(), std::back_inserter(moments));
  renewal.After(moments, loadingScreenController, [this] { return FetchCampaigns(); });
  co_return true;
}

void CampaignHubController::ShowCampaigns(const std::vector<CampaignModel>& campaigns) {
  std::vector<CampaignModel> mine, others;
  // The order of the answer is kept within each list: of A, B and C with B and C joined, `mine`
  // gets B, C and `others` gets A.
  for (const CampaignModel& campaign : campaigns)
    (campaign.HasActiveJourney() ? mine : others).push_back(campaign);
  AddCampaigns(mine, myEventTextRoot, myItems);
  AddCampaigns(others, allEventTextRoot, otherItems);
}

void CampaignHubController::AddCampaigns(const std::vector<CampaignModel>& campaigns,
                                         const Ref<SceneObject>& heading,
                                         TemplateList<CampaignHubItem>& items) {
  items.Resize(int(campaigns.size()), [&](const Ref<CampaignHubItem>& item, int index) {
    item->Init(campaigns[size_t(index)]);
    Listen(item->CampaignSelected, &CampaignHubController::GoToCampaignDetail);
    Listen(item->CampaignUnjoin, &CampaignHubController::UnjoinCampaign);
  });
  heading.Show(!campaigns.empty());
}

void CampaignHubController::GoToCampaignDetail(const CampaignModel& campaign) {
  CampaignManager::Open(campaign);
}

// Leaving a campaign needs no confirmation, and the next campaign moves up under the finger.
Task<> CampaignHubController::UnjoinCampaign(CampaignModel campaign) {
  const LoadingLease lease;
  // An answer requested before the unjoin could still list the campaign as joined. Beginning a run
  // here makes it stale.
  const auto run = loading.Begin();
  co_await CampaignManager::Instance()->UnJoinCampaignAsync(campaign.GetJoinedJourneyId(),
                                                            campaign.GetCampaignId());
  // The hub is fetched anew whether or not the unjoin succeeded, so what is shown comes from the
  // server and isn't guessed here.
  if (run.IsCurrent()) co_await RefreshCampaignHub();
  Pointer::Rest();
}
}  // namespace Corvid
