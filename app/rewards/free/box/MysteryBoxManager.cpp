/*
 * Keeps the signed-in user's mystery box and announces when it can next be claimed. Startup and a
 * change of user both fetch it, and a claim replaces it with the time from the answer. Whenever
 * currentMysteryBox is set it has a NextClaimableTime, and the events here dereference that
 * without a test, so new code that sets it must keep to this.
 */
#include "app/rewards/free/box/MysteryBoxManager.h"

#include "app/account/UserChanged.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/rewards/celebration/RedemptionThemeModel.h"

namespace Corvid {
MysteryBoxManager::MysteryBoxManager() {
  Listen(GlobalEventDispatcher::Of<UserChanged>(), &MysteryBoxManager::OnUserChanged);
}

// Without a box the app starts all the same.
Task<bool> MysteryBoxManager::StartupAsync() {
  co_await FetchMysteryBoxAsync();
  co_return true;
}

void MysteryBoxManager::OnUserChanged() {
  // Both are dropped before the fetch, so the previous user's box can't be read while the new one
  // is on its way.
  currentMysteryBox.reset();
  nextMysteryBoxDetails.reset();
  Forget(FetchMysteryBoxAsync());
}

Task<std::optional<MysteryBoxInfoModel>> MysteryBoxManager::FetchMysteryBoxAsync() {
  co_await box.Fetch([this] { return FetchBox(); });
  co_return currentMysteryBox;
}

Task<bool> MysteryBoxManager::FetchBox() {
  const auto reply = co_await MysteryBoxService::Instance()->FetchMysteryBoxAsync();
  // An old reply is good enough when no box is known, but it mustn't replace one that is.
  if (!reply || (reply.IsOld && currentMysteryBox)) co_return false;
  currentMysteryBox = reply.Data;
  // A date that can't be read can't be counted down to.
  if (!currentMysteryBox->NextClaimableTime) currentMysteryBox.reset();
  if (currentMysteryBox)
    GlobalEventDispatcher::Dispatch(MysteryBoxReadyEvent{*currentMysteryBox->NextClaimableTime});
  // Raised even when the box was dropped for want of a date, so listeners must expect
  // GetCurrentMysteryBox to be empty.
  BoxFetched.Raise();
  co_return true;
}

Task<MysteryBoxManager::ClaimResult> MysteryBoxManager::ClaimMysteryBoxAsync() {
  // One request, awaited twice: TakeReward turns its result into the reward, and the code below
  // reads the same result for the caller.
  const Task<ClaimResult> claim = MysteryBoxService::Instance()->ClaimAsync();
  co_await Claim(TakeReward(claim));
  const ClaimResult result = co_await claim;
  if (result.Value && currentMysteryBox)  // another user's, if one has signed in during the celebration
    GlobalEventDispatcher::Dispatch(MysteryBoxReadyEvent{*currentMysteryBox->NextClaimableTime});
  co_return result;
}

Task<std::optional<ClaimedReward>> MysteryBoxManager::TakeReward(Task<ClaimResult> claim) {
  const ClaimResult result = co_await claim;
  if (!result.Value) {
    co_await FetchMysteryBoxAsync();  // the box may have been given, and only the answer was lost
    co_return std::nullopt;
  }
  // An answer without a time leaves the known box in place, which keeps the date there for the
  // event after the claim.
  if (result.Value->NextClaimableTime) currentMysteryBox = {result.Value->NextClaimableTime};
  if (!result.Value->RedemptionResponse) co_return std::nullopt;
  // Goes out before the ready event that ClaimMysteryBoxAsync sends. The other way round, it would
  // end the reminder just asked for.
  GlobalEventDispatcher::Dispatch(MysteryBoxClaimedEvent{});
  co_return ClaimedReward{*result.Value->RedemptionResponse, std::make_shared<MysteryBoxThemeModel>()};
}

Task<Reply<MysteryBoxDetailModel>> MysteryBoxManager::FetchMysteryBoxDetailsAsync() {
  const auto reply = co_await MysteryBoxService::Instance()->FetchMysteryBoxDetailAsync();
  // After a failed call the details from before remain.
  if (reply) nextMysteryBoxDetails = reply.Data;
  co_return reply;
}
}  // namespace Corvid
