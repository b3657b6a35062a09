/*
 * Shows two free rewards, a mystery box and some coins, each with a claim button and a countdown
 * to the time when it can be claimed. Refresh fetches both and fills their views; it runs at the
 * start and again after each claim, whatever the claim's result, so that the views follow what the
 * managers report. ViewBox takes a path of its own, which fetches the details of the box and opens
 * a popup.
 */
#include "app/samples/FreeRewardsSample.h"

#include "app/core/text/TermLookup.h"
#include "app/home/sections/RewardSpotlightData.h"
#include "app/rewards/free/MysteryBoxManager.h"
#include "app/rewards/free/TimedClaimableManager.h"
#include "app/rewards/free/box/ClaimItemView.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/PopupPanel.h"
#include "app/ui/popups/ReportFailure.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(FreeRewardsSample, FIELD(boxView), FIELD(coinsView), METHOD(ViewBox))

template <class ResultCode>
static void ReportClaim(ResultCode code, const char* notYetTerm) {
  // A template, because the two managers answer with result types of their own; each must have
  // both names used here. A claim that came too early gets its own text, other failures share the
  // server error, and success shows nothing.
  if (code == ResultCode::NOT_CLAIMABLE_YET)
    PopupManager::Instance()->Instantiate(TermLookup::Get(notYetTerm), TermLookup::Get("Common/Error"));
  else if (code != ResultCode::SUCCESS)
    PopupManager::Instance()->DisplayServerErrorPopup();
}

void FreeRewardsSample::OnStarted() {
  boxView->ShowMysteryBoxIcon();
  coinsView->ShowFreeCoinsIcon();
  Listen(boxView->ClaimButtonClicked, &FreeRewardsSample::ClaimBox);
  Listen(coinsView->ClaimButtonClicked, &FreeRewardsSample::ClaimCoins);
  Forget(Refresh());
}

// The two fetches run one after the other, so the box is already shown while the coins are
// awaited. A reward that isn't there hides its view.
Task<> FreeRewardsSample::Refresh() {
  const auto box = co_await MysteryBoxManager::Instance()->FetchMysteryBoxAsync();
  boxView.Show(box.has_value());
  if (box) ShowReward(boxView, untilBox, MysteryBoxRewardSpotlightData(*box->NextClaimableTime));
  coins = co_await TimedClaimableManager::Instance()->FetchCurrentTimedClaimableAsync();
  coinsView.Show(coins.has_value());
  if (coins) ShowReward(coinsView, untilCoins, *coins);
}

void FreeRewardsSample::ShowReward(const Ref<ClaimItemView>& view, Countdown& countdown,
                                   const IRewardSpotlightData& reward) {
  view->SetTitle(reward.GetSpotlightTitle());
  // Stopped before the claimable case returns, as a countdown left from an earlier Refresh would
  // otherwise go on writing over the 0.
  countdown.Stop();
  if (reward.GetSpotlightIsClaimable()) return view->SetCountDownForMysteryBox(0);
  // The lambda holds its own copy of the Ref, since it is called after this method has returned.
  // The cast drops fractions: 59.9 seconds are shown as 59.
  countdown.Until(reward.GetSpotlightClaimableTime(),
                  [view](TimeSpan left) { view->SetCountDownForMysteryBox(int(left.TotalSeconds())); });
}

Task<> FreeRewardsSample::ClaimBox() {
  const auto result = co_await MysteryBoxManager::Instance()->ClaimMysteryBoxAsync();
  ReportClaim(result.Code, "Error/ALREADY_CLAIMED_MYSTERY_BOX");
  co_await Refresh();
}

Task<> FreeRewardsSample::ClaimCoins() {
  // The id is that of the claimable which Refresh stored last.
  const auto result = co_await TimedClaimableManager::Instance()->ClaimAsync(coins->Data.Id);
  ReportClaim(result.Code, "Error/ALREADY_CLAIMED_REWARDS");
  co_await Refresh();
}

Task<> FreeRewardsSample::OpenBoxDetails() {
  LoadingLease loading;
  const auto reply = co_await MysteryBoxManager::Instance()->FetchMysteryBoxDetailsAsync();
  // Given back before a popup, of failure or of the box, is put up, not only at the end of the
  // scope.
  loading.Release();
  const auto& box = MysteryBoxManager::Instance()->GetCurrentMysteryBox();
  if (!reply || !box) co_return ReportFailure(reply);
  PopupManager::Instance()->InstantiateMysteryBoxPopup(
      MysteryBoxRewardSpotlightData(*box->NextClaimableTime));
}
}  // namespace Corvid
