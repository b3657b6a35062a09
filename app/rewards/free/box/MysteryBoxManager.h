// MysteryBoxManager: the user's mystery box, from its countdown to the celebration of what was in it.
#pragma once
#include "app/core/startup/IStartupSystemAsync.h"
#include "app/net/Owed.h"
#include "app/rewards/Claim.h"
#include "app/rewards/free/box/MysteryBoxService.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class MysteryBoxManager : public StartupSingleton<MysteryBoxManager>, public IStartupSystemAsync {
 public:
  using MysteryBoxClaimedEvent = Corvid::MysteryBoxClaimedEvent;
  using MysteryBoxReadyEvent = Corvid::MysteryBoxReadyEvent;
  using ClaimResult = MysteryBoxService::ClaimResult;

  MysteryBoxManager();
  Task<bool> StartupAsync() override;

  // When the call fails, the box that was known stays, and the new one follows as soon as it can.
  Task<std::optional<MysteryBoxInfoModel>> FetchMysteryBoxAsync();
  Engine::Event<> BoxFetched;
  const std::optional<MysteryBoxInfoModel>& GetCurrentMysteryBox() const { return currentMysteryBox; }
  // Claims under the loading overlay, and ends with the celebration. The caller tells the user of a failure.
  Task<ClaimResult> ClaimMysteryBoxAsync();

  // The caller tells the user of a failure.
  Task<Reply<MysteryBoxDetailModel>> FetchMysteryBoxDetailsAsync();
  const std::optional<MysteryBoxDetailModel>& GetNextMysteryBoxDetails() const {
    return nextMysteryBoxDetails;
  }

 private:
  Task<bool> FetchBox();
  Task<std::optional<ClaimedReward>> TakeReward(Task<ClaimResult> claim);
  void OnUserChanged();

  std::optional<MysteryBoxInfoModel> currentMysteryBox;
  Owed box;
  std::optional<MysteryBoxDetailModel> nextMysteryBoxDetails;
};
}  // namespace Corvid
