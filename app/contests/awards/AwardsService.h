// AwardsService: the client of set awards. Only AwardsManager calls it.
#pragma once
#include "app/Corvid.h"
#include "app/contests/awards/AwardModel.h"
#include "app/net/Request.h"
#include "app/net/Service.h"
#include "app/net/UntypedReply.h"
#include "app/rewards/RedemptionResponse.h"
#include "app/ui/lists/paged/CountedPage.h"

namespace Corvid {
struct GrantedAwardData {
  std::string SetId, WaveId, VariantId;
};

struct ClaimAwardResponseData {
  std::optional<SetAwardInstance> AwardData;
  std::optional<Corvid::RedemptionResponseData> RedemptionResponseData;
};

// Those that a profile can claim, the earliest first.
struct ClaimableAwardRequest : PagedRequestOf<ClaimableAwardRequest> {
  ClaimableAwardRequest() = default;
  explicit ClaimableAwardRequest(const std::string& profileId);
};

// Those that the user is collecting for, by their titles.
struct AwardProgressRequest : PagedRequestOf<AwardProgressRequest> {
  AwardProgressRequest() = default;
  explicit AwardProgressRequest(const std::string& search);
};

// A failure answers nothing. The user is told of it, but for a page of the progress: its list says so.
class AwardsService : public Service<AwardsService> {
 public:
  // The refusal too is for who asked.
  Task<Reply<ClaimAwardResponseData>> ClaimAward(std::string instanceId);
  // Whatever has become of it. A failure is told to nobody.
  Task<std::optional<SetAwardInstance>> FindAward(std::string instanceId);
  Task<std::optional<std::vector<GrantedAwardData>>> GetGrantedAwards();
  Task<std::optional<std::vector<SetAwardInstance>>> GetClaimableAwards(ClaimableAwardRequest request);
  Task<std::optional<CountedPage<AwardProgressData>>> GetAwardsProgress(AwardProgressRequest request);
  Task<std::optional<int>> GetNumClaimableAwardsCountOnly();
};
}  // namespace Corvid
