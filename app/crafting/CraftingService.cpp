/*
 * Sends the crafting requests and maps their fields to the names the server uses. Start, skip and
 * claim hand back the reply as it came, failures included, and are tracked for analytics only when
 * they succeed. None of the calls shows an error by itself: the caller decides whether to pass the
 * reply to CheckForCraftingErrors, so it can first find out if the thing was done after all.
 */
#include "app/crafting/CraftingService.h"

#include "app/net/Call.h"
#include "app/net/Request.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/popups/errors/ReportFailure.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
constexpr char CRAFTING_FIND_ENDPOINT[] = "crafting://v2/crafting_hub_instance/find_my_hub";
constexpr char CRAFTING_START_ENDPOINT[] = "crafting://v2/crafting_hub_instance/start";
constexpr char CRAFTING_SKIP_ENDPOINT[] = "crafting://v2/crafting_hub_instance/skip";
constexpr char CRAFTING_CLAIM_ENDPOINT[] = "crafting://v2/crafting_hub_instance/claim";
constexpr char CRAFTING_COUNT_ENDPOINT[] = "crafting://crafting_hub_instance/claimable_count";
// These refusals have a text of their own in CheckForCraftingErrors. CRAFT_NOT_READY is public in
// the header instead, because CraftingManager compares replies with it.
constexpr int CRAFTING_LOCKED_CARDS = 13008, CRAFT_NOT_ENOUGH_COLLECTIBLES = 13009;

// A claim sends this as it is, while skip and start add their own fields.
struct CraftRequest : Request {
  std::string CraftId;
};
struct CraftingSkipRequest : CraftRequest {
  CurrencyCostData Cost;
};
struct CraftingStartRequest : CraftRequest {
  CountsById Inputs;
};

// The quoted names belong to the server's format, so a member can be renamed but its string can't.
// BASE brings in the fields of the base, which is how the craft's id gets into skip and start
// requests.
RECORD(CraftRequest, FIELD(CraftId, "craft_id"), BASE(Request))
RECORD(CraftingSkipRequest, FIELD(Cost, "cost"), BASE(CraftRequest))
RECORD(CraftingStartRequest, FIELD(Inputs, "inputs"), BASE(CraftRequest))
RECORD(CraftingHubGetResponse, FIELD(CraftingHubInstanceData, "crafting_hub_instance"),
       FIELD(CraftingProgressData, "ownership_information"))
RECORD(CraftingStartResponse, FIELD(CurrentCraft, "craft"),
       FIELD(CraftingProgressData, "ownership_information"))
RECORD(CraftingSkipResponse, FIELD(Craft, "craft"))
RECORD(CraftingClaimResponse, FIELD(Craft, "craft"), FIELD(RedemptionResult, "redemption_result"),
       FIELD(CraftingProgressData, "ownership_information"))

Task<Reply<CraftingHubGetResponse>> CraftingService::FetchCraftingHubAsync(std::stop_token token) {
  // Of these calls only this one takes a token. It changes nothing, so it can be dropped at any
  // time.
  return Call<CraftingHubGetResponse>(Asks(CRAFTING_FIND_ENDPOINT), Request(), std::move(token),
                                      "Crafting Hub returned null or error!");
}

Task<Reply<CraftingStartResponse>> CraftingService::StartCraftAsync(std::string craftId, CountsById inputs) {
  CraftingStartRequest request;
  // Copied, not moved, because the id is needed for tracking after the call.
  request.CraftId = craftId;
  request.Inputs = std::move(inputs);
  // The empty token means that a caller who goes away doesn't cancel the start. Skip and claim do
  // the same.
  auto reply = co_await Call<CraftingStartResponse>(Adds(CRAFTING_START_ENDPOINT), request, {},
                                                    "Crafting Start returned null or error!");
  if (reply) AnalyticsManager::TrackCraftingEvent(AnalyticsConstants::CRAFTING_STARTED_CRAFT, craftId);
  co_return reply;
}

Task<Reply<CraftingSkipResponse>> CraftingService::SkipCraftAsync(std::string craftId, int cost) {
  CraftingSkipRequest request;
  request.CraftId = craftId;
  // Only the gems are set. The rest of the cost keeps its defaults.
  request.Cost.Gems = cost;
  auto reply = co_await Call<CraftingSkipResponse>(Adds(CRAFTING_SKIP_ENDPOINT), request, {},
                                                   "Crafting Skip returned null or error!");
  if (reply) AnalyticsManager::TrackCraftingEvent(AnalyticsConstants::CRAFTING_SKIPPED, craftId);
  co_return reply;
}

Task<Reply<CraftingClaimResponse>> CraftingService::ClaimCraftAsync(std::string craftId) {
  CraftRequest request;
  request.CraftId = craftId;
  auto reply = co_await Call<CraftingClaimResponse>(Adds(CRAFTING_CLAIM_ENDPOINT), request, {},
                                                    "Crafting Claim returned null or error!");
  // The prize is read from the result, so a reply without one isn't tracked. It still goes back to
  // the caller, who doesn't take it for a claim.
  if (reply && reply.Data->RedemptionResult)
    AnalyticsManager::TrackCraftingEvent(
        AnalyticsConstants::CRAFTING_CLAIMED, craftId,
        {{AnalyticsConstants::CRAFT_PRIZE, reply.Data->RedemptionResult->ToString()}});
  co_return reply;
}

Task<std::optional<int>> CraftingService::GetClaimableCraftsCountOnly() {
  const auto reply = co_await Call<CountResponse>(Asks(CRAFTING_COUNT_ENDPOINT), {}, {},
                                                  "Crafting Claimable count returned null or error!",
                                                  {.Verb = HttpVerb::Get});
  // The reason for a failure is dropped here. An empty answer means that the number is unknown,
  // which differs from 0, where nothing is claimable.
  co_return reply ? std::optional(reply.Data->Count) : std::nullopt;
}

bool CraftingService::CheckForCraftingErrors(const ResponseInfo& reply) {
  ReportFailure(reply, {{CRAFTING_LOCKED_CARDS, "Crafting/CANNOT_CRAFT_LOCKED_CARDS", "Common/Error"},
                        {CRAFT_NOT_ENOUGH_COLLECTIBLES, "Crafting/Not Enough Cards", "Common/Error"}});
  // True means that the call failed, not that it went well.
  return !reply;
}
}  // namespace Corvid
