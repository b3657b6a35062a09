/*
 * Fetches the current profile's timed rewards and claims one by its id. The fetch passes its reply
 * on whole, since the manager needs to know whether it is old. The claim turns its reply into a
 * ClaimResult, whose code tells a claim made too early from one that went unanswered.
 */
#include "app/rewards/free/TimedClaimableService.h"

#include "app/net/Call.h"
#include "app/net/ErrorCodes.h"
#include "app/profile/ProfileManager.h"
#include "app/rewards/free/ClaimFailure.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
constexpr char FetchTimedClaimableEndpoint[] = "minigames://timed_claimables/find_available";
constexpr char ClaimEndpoint[] = "minigames://timed_claimables/claim";

// The default is read anew for each request that is made, so it carries the profile of that
// moment. TimedClaimRequest inherits it.
struct TimedClaimablesRequest {
  std::string ProfileId = ProfileManager::GetCurrentId();
};
struct TimedClaimRequest : TimedClaimablesRequest {
  std::string TimedClaimableId;
};
RECORD(TimedClaimablesRequest, FIELD(ProfileId, "profile_id"))
RECORD(TimedClaimRequest, BASE(TimedClaimablesRequest), FIELD(TimedClaimableId, "timed_claimable_id"))
RECORD(TimedClaimableResponse, FIELD(TimedClaimables, "timed_claimables"),
       FIELD(TimedClaims, "timed_claims_dict"))
RECORD(TimedClaimResponse, FIELD(TimedClaimData, "timed_claim"), FIELD(RedemptionData, "redemption_response"),
       FIELD(UserProfile, "user_profile"))

Task<Reply<TimedClaimableResponse>> TimedClaimableService::FetchTimedClaimablesAsync() {
  return Call<TimedClaimableResponse>(Asks(FetchTimedClaimableEndpoint), TimedClaimablesRequest(), {},
                                      "Fetching the timed claimables");
}

Task<TimedClaimableService::ClaimResult> TimedClaimableService::ClaimAsync(std::string claimableId) {
  // An empty id is refused before any request is sent.
  if (claimableId.empty())
    co_return ClaimResult{.Code = ClaimResultCode::INVALID_REQUEST_DATA,
                          .Message = "TimedClaimService.Claim() Attempting to claim invalid claimable!"};
  TimedClaimRequest request;
  request.TimedClaimableId = std::move(claimableId);
  auto reply = co_await Call<TimedClaimResponse>(Adds(ClaimEndpoint), request);
  // A reply without redemption data counts as failed even if the call went well, because
  // TakeReward relies on that data.
  if (reply && reply.Data->RedemptionData)
    co_return ClaimResult{std::move(reply.Data), ClaimResultCode::SUCCESS};
  // A reply with this error code becomes NOT_CLAIMABLE_YET.
  co_return ClaimFailure<ClaimResult>(reply, "TimedClaimableService",
                                      ErrorCodes::MINIGAMES_CLAIMABLE_PERIOD_EXCEPTION);
}
}  // namespace Corvid
