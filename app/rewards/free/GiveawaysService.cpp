/*
 * Fetches the user's waiting bonuses and claims one by its id. Both methods send a request record
 * through Call and unpack the reply, with the RECORD tables naming the fields. Failures are
 * flattened on the way out: the fetch answers an empty list and the claim nullopt.
 */
#include "app/rewards/free/GiveawaysService.h"

#include "app/net/Call.h"
#include "app/ui/popups/errors/ReportFailure.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
constexpr char FETCH_ALL_GIVEAWAYS_ENDPOINT[] = "giveaways://giveaways/find_all";
constexpr char CLAIM_BONUS_ENDPOINT[] = "giveaways://bonus_instances/claim";

struct FetchAllGiveawaysRequest {};
struct FetchAllGiveawaysResponse {
  std::vector<BonusInstanceData> BonusInstanceDatas;
};
struct ClaimBonusRequest {
  std::string BonusInstanceId;
};
// The redemption is optional, so a call can succeed and still grant nothing. ClaimBonus then
// answers nullopt, just as after a failed call.
struct ClaimBonusResponse {
  std::optional<Corvid::RedemptionResponseData> RedemptionResponseData;
};
RECORD(BonusDefinitionData, FIELD(Id, "id"), FIELD(App, "app"), FIELD(Type, "type"), FIELD(Status, "status"),
       FIELD(InternalTag, "internal_tag"))
RECORD(BonusInstanceData, FIELD(Id, "id"), FIELD(App, "app"), FIELD(ProfileId, "profile_id"),
       FIELD(BonusDefinitionId, "bonus_definition_id"), FIELD(BonusDefinitionData, "bonus_definition"))
RECORD(FetchAllGiveawaysRequest)
RECORD(FetchAllGiveawaysResponse, FIELD(BonusInstanceDatas, "bonus_instances"))
RECORD(ClaimBonusRequest, FIELD(BonusInstanceId, "bonus_instance_id"))
RECORD(ClaimBonusResponse, FIELD(RedemptionResponseData, "redemption_response"))

Task<std::vector<BonusInstanceData>> GiveawaysService::FetchAllGiveaways() {
  // Not const, so that the list can be moved out of the reply.
  auto reply = co_await Call<FetchAllGiveawaysResponse>(Asks(FETCH_ALL_GIVEAWAYS_ENDPOINT),
                                                        FetchAllGiveawaysRequest(), {}, "Fetching giveaways");
  co_return reply ? std::move(reply.Data->BonusInstanceDatas) : std::vector<BonusInstanceData>();
}

Task<std::optional<RedemptionResponseData>> GiveawaysService::ClaimBonus(std::string bonusId) {
  const auto reply = co_await Call<ClaimBonusResponse>(
      Adds(CLAIM_BONUS_ENDPOINT), ClaimBonusRequest{std::move(bonusId)}, {}, "Claiming a bonus");
  // The reply is handed over before it shrinks to an optional, from which the caller can't tell
  // why a claim failed.
  ReportFailure(reply);
  co_return reply ? reply.Data->RedemptionResponseData : std::nullopt;
}
}  // namespace Corvid
