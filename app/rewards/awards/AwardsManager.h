// AwardsManager: claims awards, lists them, and knows which sets, waves and variants hold one that the user
// has earned and not claimed yet.
#pragma once
#include <set>

#include "app/Corvid.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "app/net/Owed.h"
#include "app/rewards/Claim.h"
#include "app/rewards/awards/AwardsService.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class GrantedAwardsModel {
 public:
  GrantedAwardsModel() = default;
  explicit GrantedAwardsModel(const std::vector<GrantedAwardData>& awards);

  int GetNumVariantsWithClaimableAwards() const { return int(VariantIds.size()); }

  std::set<std::string> SetIds, WaveIds, VariantIds;
};

class AwardsManager : public StartupSingleton<AwardsManager>, public IStartupSystemAsync {
 public:
  AwardsManager();
  // Fetches nothing: the screens that show awards do so.
  Task<bool> StartupAsync() override { co_return true; }

  static inline Engine::Event<> AwardsFetched;

  // Fetches the awards anew. False when the call failed; then they follow as soon as they can.
  Task<bool> GetGrantedAwards();
  // Fetches the awards unless they are known.
  // For screens that mark sets with awards, and can be reached without passing one that fetches them.
  void FetchMarks();
  // False until the awards were fetched.
  static bool DoesSetHaveClaimableAward(const std::string& id) {
    return Has(&GrantedAwardsModel::SetIds, id);
  }
  static bool DoesWaveHaveClaimableAward(const std::string& id) {
    return Has(&GrantedAwardsModel::WaveIds, id);
  }
  static bool DoesVariantHaveClaimableAward(const std::string& id) {
    return Has(&GrantedAwardsModel::VariantIds, id);
  }

  // To be handed to Claim. The model counts as claimed as soon as the server says so, and marks and badge
  // follow. None when the claim failed, of which the user has been told.
  Task<std::optional<ClaimedReward>> ClaimAward(std::shared_ptr<AwardModel> award);

  // With force both ask the server, the first for the awards themselves and the second for their number.
  // After a failure the first answers what was known before, if anything was.
  Task<std::optional<int>> RefreshVariantsAndGetNumClaimableAwards(bool forceRefresh);
  Task<std::optional<int>> FetchNumClaimableCountOnly(bool forceRefresh);

  // Both are none when the call failed. Without `maxCount` the answer is a whole page.
  Task<std::optional<AwardModels>> GetClaimableAwards(int maxCount = 0);
  Task<std::optional<CountedPage<AwardProgressModel>>> GetAwardProgressAsync(AwardProgressRequest request);

 private:
  static bool Has(std::set<std::string> GrantedAwardsModel::* ids, const std::string& id);
  Task<bool> WasClaimed(std::shared_ptr<AwardModel> award);
  Task<bool> FetchGrantedAwards();
  void ForgetUser();

  std::optional<GrantedAwardsModel> currentGrantedAwards;
  Owed grantedAwards;
  Task<bool> fetching;
  std::optional<int> numClaimableAwards;
};
}  // namespace Corvid
