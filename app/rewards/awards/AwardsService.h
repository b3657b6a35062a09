// AwardsService: the client of set awards. Only AwardsManager calls it.
#pragma once
#include "app/Corvid.h"
#include "app/net/Request.h"
#include "app/net/Service.h"
#include "app/net/UntypedReply.h"
#include "app/rewards/RedemptionResponse.h"
#include "app/rewards/awards/AwardModel.h"
#include "app/ui/lists/paged/CountedPage.h"

namespace Corvid {
struct GrantedAwardData {
  std::string SetId, WaveId, VariantId;
};

struct ClaimAwardResponseData {
  std::optional<SetAwardInstance> AwardData;
  std::optional<Corvid::RedemptionResponseData> RedemptionResponseData;
};

// Asks for the awards that a profile can claim, the earliest first.
struct ClaimableAwardRequest : PagedRequestOf<ClaimableAwardRequest> {
  ClaimableAwardRequest() = default;
  explicit ClaimableAwardRequest(const std::string& profileId);
};

// Asks for the awards that the user is collecting for. A search narrows them by their titles.
struct AwardProgressRequest : PagedRequestOf<AwardProgressRequest> {
  AwardProgressRequest() = default;
  explicit AwardProgressRequest(const std::string& search);
};

// A failure answers nothing, and the user is told of it. For a page of the progress, its list tells them.
class AwardsService : public Service<AwardsService> {
 public:
  // The caller deals with a refusal too.
  Task<Reply<ClaimAwardResponseData>> ClaimAward(std::string instanceId);
  // Finds an award whatever has become of it. Nobody is told of a failure.
  Task<std::optional<SetAwardInstance>> FindAward(std::string instanceId);
  Task<std::optional<std::vector<GrantedAwardData>>> GetGrantedAwards();
  Task<std::optional<std::vector<SetAwardInstance>>> GetClaimableAwards(ClaimableAwardRequest request);
  Task<std::optional<CountedPage<AwardProgressData>>> GetAwardsProgress(AwardProgressRequest request);
  Task<std::optional<int>> GetNumClaimableAwardsCountOnly();
};
}  // namespace Corvid
