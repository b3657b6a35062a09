// AwardsManager: which sets, waves and variants hold an award that the user has earned and not claimed yet.
#pragma once
#include "app/Corvid.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "engine/base/Singleton.h"

namespace Corvid {
struct GrantedAwardData {
  std::string SetId, WaveId, VariantId;
};

class AwardsManager : public StartupSingleton<AwardsManager>, public IStartupSystemAsync {
 public:
  AwardsManager();
  Task<bool> StartupAsync() override;

  static inline Engine::Event<> AwardsFetched;

  // False until the awards were fetched.
  static bool DoesSetHaveClaimableAward(const std::string& id) { return Has(&GrantedAwardData::SetId, id); }
  static bool DoesWaveHaveClaimableAward(const std::string& id) { return Has(&GrantedAwardData::WaveId, id); }
  static bool DoesVariantHaveClaimableAward(const std::string& id) {
    return Has(&GrantedAwardData::VariantId, id);
  }

  // The number of such variants; none until they were fetched. A failure keeps what was known.
  Task<std::optional<int>> RefreshVariantsAndGetNumClaimableAwards(bool forceRefresh);

 private:
  static bool Has(std::string GrantedAwardData::* level, const std::string& id);
  Task<> GetGrantedAwards();
  void OnUserChanged();

  std::vector<GrantedAwardData> currentGrantedAwards;
  std::optional<int> numClaimableAwards;
  std::stop_source ofThisUser;
};
}  // namespace Corvid
