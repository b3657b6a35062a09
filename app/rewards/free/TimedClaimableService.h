// TimedClaimableService: the client of the timed claimables. TimedClaimableManager is its one caller.
#pragma once
#include "app/net/ResponseInfo.h"
#include "app/net/Service.h"
#include "app/net/ServiceResult.h"
#include "app/rewards/RedemptionResponse.h"
#include "app/rewards/free/TimedClaimable.h"

namespace Corvid {
struct TimedClaimableResponse {
  std::vector<TimedClaimableData> TimedClaimables;
  // Claims arrive apart from the claimables, so a reader pairs the two by id and has to allow for
  // an id without an entry.
  OrderedMap<std::string, TimedClaimData> TimedClaims;  // by the claimable's id
};

struct TimedClaimResponse {
  // The type carries its namespace because the field has the same name and hides it inside the
  // struct.
  Corvid::TimedClaimData TimedClaimData;
  // This and the profile may be absent even in a successful claim, so test each before reading it.
  std::optional<RedemptionResponseData> RedemptionData;
  std::optional<ProfileData> UserProfile;
};

class TimedClaimableService : public Service<TimedClaimableService> {
 public:
  enum class ClaimResultCode { SUCCESS, NOT_CLAIMABLE_YET, UNANSWERED, INVALID_REQUEST_DATA, UNKNOWN_ERROR };
  using ClaimResult = ServiceResult<std::optional<TimedClaimResponse>, ClaimResultCode>;

  Task<Reply<TimedClaimableResponse>> FetchTimedClaimablesAsync();
  Task<ClaimResult> ClaimAsync(std::string claimableId);
};
}  // namespace Corvid
