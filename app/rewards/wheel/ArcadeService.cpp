/*
 * Sends the arcade's three requests and turns the replies into records. The methods differ in how
 * much of a failure they pass on: the two fetches reduce it to none, while a play returns the
 * whole reply.
 */
#include "app/rewards/wheel/ArcadeService.h"

#include "app/net/Call.h"
#include "app/net/Request.h"
#include "app/ui/popups/errors/ReportFailure.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
static constexpr char FIND_AVAILABLE_ENDPOINT[] = "arcade://arcade_instances/find_available";
static constexpr char PLAY_ENDPOINT[] = "arcade://arcade_instances/play";
static constexpr char GET_TICKETS_ENDPOINT[] = "arcade://tbr/get_wallet";

struct ArcadeProfRequest {
  std::string ProfileId;
};
// Unlike the plain request above, this one also sends the fields of Request, which BASE adds to
// its record.
struct ArcadeProfInstRequest : Request {
  std::string ProfileId, InstanceId;
};
RECORD(ArcadeProfRequest, FIELD(ProfileId, "profile_id"))
RECORD(ArcadeProfInstRequest, FIELD(ProfileId, "profile_id"), FIELD(InstanceId, "instance_id"), BASE(Request))

Task<std::optional<ArcadeFindResponse>> ArcadeService::FindAvailableAsync(std::string profileId) {
  auto reply = co_await Call<ArcadeFindResponse>(Asks(FIND_AVAILABLE_ENDPOINT), ArcadeProfRequest{profileId},
                                                 {}, "Finding the prize wheel");
  // The reason for a failure is dropped here, so the caller can tell only that no answer came.
  co_return std::move(reply.Data);
}

Task<std::optional<TicketWalletResponse>> ArcadeService::GetTicketWallet(std::string profileId) {
  auto reply = co_await Call<TicketWalletResponse>(Asks(GET_TICKETS_ENDPOINT), ArcadeProfRequest{profileId},
                                                   {}, "ArcadeService failed to get ticket wallet");
  // Reported here because the error doesn't leave this method: ArcadeManager sees just an empty
  // result.
  if (!reply) ReportFailure(reply);
  co_return std::move(reply.Data);
}

Task<Reply<ArcadePlayResponse>> ArcadeService::PlayAsync(std::string profileId, std::string instanceId) {
  ArcadeProfInstRequest request;
  request.ProfileId = std::move(profileId);
  request.InstanceId = std::move(instanceId);
  // Handed on whole, since ArcadeManager tells cancellation, too little energy and other errors
  // apart by it.
  return Call<ArcadePlayResponse>(Adds(PLAY_ENDPOINT), request);
}
}  // namespace Corvid
