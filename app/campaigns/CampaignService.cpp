/*
 * Sends the requests about campaigns, journeys and tiers, and turns the replies into models. A
 * read that needs one field goes through Fetch, where Need picks that field out of the reply; a
 * failed reply and a missing field both end as an empty result. A change may have taken effect
 * although its reply failed, so joining, leaving, restarting and claiming can read the journey or
 * the hub again before they settle what to answer or report. Those second looks use the same
 * public reads as other callers do.
 */
#include "app/campaigns/CampaignService.h"

#include "app/core/log/AppLog.h"
#include "app/net/FindMade.h"
#include "app/ui/popups/errors/ReportFailure.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
// The hub, overview, home, my_journey and current_tier endpoints are read, and go through Asks.
// The others change something, and go through Adds.
constexpr char MY_HUB_ENDPOINT[] = "campaigns://campaigns/my_hub";
constexpr char CAMPAIGN_OVERVIEW_ENDPOINT[] = "campaigns://campaigns/overview";
constexpr char CAMPAIGN_HOME_SPOTLIGHT_ENDPOINT[] = "campaigns://campaigns/my_home";
constexpr char JOURNEY_JOIN_ENDPOINT[] = "campaigns://journeys/join";
constexpr char JOURNEY_UNJOIN_ENDPOINT[] = "campaigns://journeys/unjoin";
constexpr char MY_JOURNEY_ENDPOINT[] = "campaigns://journeys/my_journey";
constexpr char JOURNEY_CLAIM_TIER_ENDPOINT[] = "campaigns://journeys/claim_tier";
constexpr char JOURNEY_RESTART_ENDPOINT[] = "campaigns://journeys/restart";
constexpr char JOURNEY_CURRENT_TIER_ENDPOINT[] = "campaigns://journeys/current_tier";
constexpr char JOURNEY_TIER_PURCHASE_ENDPOINT[] = "campaigns://journeys/tier_purchase";

struct CampaignOverviewRequest {
  std::string CampaignId;
};
// Joining, leaving and restarting all send this same pair of ids.
struct JoinJourneyRequest {
  std::string JourneyId, CampaignId;
};
struct JourneyIdRequest {
  std::string JourneyId;
};
using JourneyClaimTierRequest = CampaignService::JourneyClaimTierRequest;
using TierPurchaseRequest = CampaignService::TierPurchaseRequest;

// The fields of the answers are optional so that a missing one can be told from an empty list or a
// zero: an empty hub is a valid answer, an absent one is a failure.
struct MyHubResponse {
  std::optional<std::vector<CampaignDTO>> ActiveCampaigns;
};
struct CampaignOverviewResponse {
  std::optional<CampaignJoinDTO> Campaign;
};
struct JourneyOverviewResponse {
  std::optional<JourneyOverviewDTO> Journey;
};
// Inherits the journey, so a claim answers with the updated journey next to what was granted.
struct JourneyClaimTierResponse : JourneyOverviewResponse {
  std::optional<RedemptionResponseData> Grant;
};
struct CurrentTierResponse {
  std::optional<TierDefinitionDTO> Tier;
};
struct CampaignSpotlightResponse {
  std::optional<std::vector<CampaignDTO>> CampaignSpotlights;
  std::optional<int> ClaimableCount;
};

// The quoted names are the ones in the messages and needn't resemble the members, as with
// ActiveCampaigns and "my_hub". A member can be renamed freely, but its quoted name has to stay.
RECORD(CampaignOverviewRequest, FIELD(CampaignId, "campaign_id"))
RECORD(JoinJourneyRequest, FIELD(JourneyId, "journey_id"), FIELD(CampaignId, "campaign_id"))
RECORD(JourneyIdRequest, FIELD(JourneyId, "journey_id"))
RECORD(JourneyClaimTierRequest, FIELD(JourneyId, "journey_id"), FIELD(TierInstanceId, "tier_instance_id"),
       FIELD(ObjectiveInstanceId, "objective_instance_id"))
RECORD(TierPurchaseRequest, FIELD(JourneyId, "journey_id"), FIELD(TierInstanceId, "tier_instance_id"),
       FIELD(ObjectiveId, "objective_id"), FIELD(ProductId, "product_id"),
       FIELD(StoreItemId, "store_item_id"))
RECORD(MyHubResponse, FIELD(ActiveCampaigns, "my_hub"))
RECORD(CampaignOverviewResponse, FIELD(Campaign, "campaign"))
RECORD(JourneyOverviewResponse, FIELD(Journey, "my_journey"))
RECORD(JourneyClaimTierResponse, FIELD(Grant, "redemption_response"), BASE(JourneyOverviewResponse))
RECORD(CurrentTierResponse, FIELD(Tier, "current_tier"))
RECORD(CampaignSpotlightResponse, FIELD(CampaignSpotlights, "campaigns"),
       FIELD(ClaimableCount, "claimable_count"))

// The member of the answer that the caller needs. An answer without it is a failure too.
template <class T, class Answer>
static std::optional<T> Need(const Reply<Answer>& reply, std::optional<T> Answer::* member,
                             const char* operation) {
  // A failed reply has no data to look into, so it must be turned away before Data is
  // dereferenced.
  if (!reply) return std::nullopt;
  const std::optional<T>& part = (*reply.Data).*member;
  if (!part) AppLog::LogError(std::string(operation) + " returned null data!");
  return part;
}

// The member pointer decides both which answer type is requested and which field comes back, so a
// caller names neither type.
template <class T, class Answer>
static Task<std::optional<T>> Fetch(Endpoint endpoint, RequestBody body, std::optional<T> Answer::* member,
                                    const char* operation, CallOptions options = {}) {
  const auto reply = co_await Call<Answer>(std::move(endpoint), std::move(body), {},
                                           std::string(operation) + " returned null data", options);
  co_return Need(reply, member, operation);
}

static Task<std::optional<JourneyModel>> FetchJourney(Endpoint endpoint, RequestBody body,
                                                      const char* operation) {
  // JourneyModel is built only from a journey that arrived, so an empty result means that the read
  // failed.
  const auto journey =
      co_await Fetch(std::move(endpoint), std::move(body), &JourneyOverviewResponse::Journey, operation);
  co_return journey ? std::optional(JourneyModel(*journey)) : std::nullopt;
}

// ---- Campaigns

Task<std::optional<std::vector<CampaignModel>>> CampaignService::FindCampaignHubAsync() {
  const auto campaigns = co_await Fetch(Asks(MY_HUB_ENDPOINT), {}, &MyHubResponse::ActiveCampaigns,
                                        "FindCampaignHub", {.Verb = HttpVerb::Get});
  // A user without campaigns gets an empty list; only a failure gives no list at all.
  if (!campaigns) co_return std::nullopt;
  co_return std::vector<CampaignModel>(campaigns->begin(), campaigns->end());
}

Task<std::optional<CampaignJoinModel>> CampaignService::GetCampaignOverviewAsync(std::string campaignId) {
  const auto campaign = co_await Fetch(Asks(CAMPAIGN_OVERVIEW_ENDPOINT), CampaignOverviewRequest{campaignId},
                                       &CampaignOverviewResponse::Campaign, "GetCampaignOverview");
  co_return campaign ? std::optional(CampaignJoinModel(*campaign)) : std::nullopt;
}

Task<std::optional<CampaignService::Spotlights>> CampaignService::GetCampaignSpotlightsInfoAsync() {
  constexpr char OPERATION[] = "GetCampaignSpotlightsInfo";
  // Two fields of one reply are needed here, so this makes the call itself and applies Need twice,
  // where Fetch could return just one field.
  const auto reply = co_await Call<CampaignSpotlightResponse>(Asks(CAMPAIGN_HOME_SPOTLIGHT_ENDPOINT), {}, {},
                                                              "GetCampaignSpotlightsInfo returned null data",
                                                              {.Verb = HttpVerb::Get});
  const auto campaigns = Need(reply, &CampaignSpotlightResponse::CampaignSpotlights, OPERATION);
  const auto count = Need(reply, &CampaignSpotlightResponse::ClaimableCount, OPERATION);
  // Tests whether the count is there, not its value, so a ClaimableCount of 0 still gives
  // Spotlights. Both fields were looked up before this, so each missing one is logged.
  if (!campaigns || !count) co_return std::nullopt;
  co_return Spotlights{{campaigns->begin(), campaigns->end()}, *count};
}

// ---- Journeys

// After a change whose answer may have been lost, this finds the journey as it is now.
static Task<std::optional<JourneyModel>> FindJourneyAfter(ResponseInfo failure, std::string journeyId) {
  // The lambda keeps its own copy of the id, because this plain function returns, and its
  // parameters end, while the task may still be running.
  return FindMade<std::optional<JourneyModel>>(
      std::move(failure), [=] { return CampaignService::Instance()->GetJourneyInfoAsync(journeyId); });
}

Task<CampaignService::JoinResult> CampaignService::JoinJourneyAsync(std::string journeyId,
                                                                    std::string campaignId) {
  const auto reply = co_await Call<JourneyOverviewResponse>(Adds(JOURNEY_JOIN_ENDPOINT),
                                                            JoinJourneyRequest{journeyId, campaignId});
  // Comes before the failure handling: a guest who may not join is an expected outcome, so it is
  // neither logged nor followed by a second look at the journey.
  if (reply.ErrorCode == GUEST_GATED_CAMPAIGN_VENZO_ERROR_CODE) co_return JoinResult{.IsGuestGated = true};
  if (!reply) AppLog::LogError("JoinJourney returned null data: " + reply.Message);
  if (const auto journey = Need(reply, &JourneyOverviewResponse::Journey, "JoinJourney"))
    co_return JoinResult{.Journey = JourneyModel(*journey)};
  // Reply is filled even when the second look finds the journey, so a filled Reply alone doesn't
  // mean that the user hasn't joined.
  co_return JoinResult{.Journey = co_await FindJourneyAfter(reply, journeyId), .Reply = reply};
}

// Tells whether a journey is gone from the hub, by looking for a campaign that still names it as
// joined.
static Task<bool> HasLeft(std::string journeyId) {
  const auto hub = co_await CampaignService::Instance()->FindCampaignHubAsync();
  // Without a hub nothing is known, and that counts as not having left, so the failure is still
  // reported.
  if (!hub) co_return false;
  co_return std::ranges::count(*hub, journeyId, &CampaignModel::GetJoinedJourneyId) == 0;
}

Task<> CampaignService::UnJoinJourneyAsync(std::string journeyId, std::string campaignId) {
  const Reply<> reply = co_await Call(Adds(JOURNEY_UNJOIN_ENDPOINT),
                                      JoinJourneyRequest{journeyId, campaignId}, {}, "Leaving a campaign");
  // The failure is shown only if WasDone doesn't find that the user has left after all.
  if (!co_await WasDone(reply, [=] { return HasLeft(journeyId); })) ReportFailure(reply);
}

Task<std::optional<JourneyModel>> CampaignService::RestartJourneyAsync(std::string journeyId,
                                                                       std::string campaignId) {
  const auto reply = co_await Call<JourneyOverviewResponse>(Adds(JOURNEY_RESTART_ENDPOINT),
                                                            JoinJourneyRequest{journeyId, campaignId}, {},
                                                            "RestartJourney returned null data");
  if (const auto journey = Need(reply, &JourneyOverviewResponse::Journey, "RestartJourney"))
    co_return JourneyModel(*journey);
  const auto present = co_await FindJourneyAfter(reply, journeyId);
  // A journey is restarted from a restartable state, so one that still is restartable shows that
  // nothing happened. With 5 of 5 tiers completed and Repeatable set, the failure is reported;
  // with 0 completed, the journey counts as restarted and is returned.
  if (present && !present->JourneyRestartable) co_return present;
  ReportFailure(reply);
  co_return std::nullopt;
}

// Also serves as the second look after a failed join, restart or claim, so it must stay a pure
// read.
Task<std::optional<JourneyModel>> CampaignService::GetJourneyInfoAsync(std::string journeyId) {
  return FetchJourney(Asks(MY_JOURNEY_ENDPOINT), JourneyIdRequest{journeyId}, "GetJourneyInfo");
}

// ---- Tiers

Task<JourneyModel::Tier> CampaignService::GetCurrentTierAsync(std::string journeyId) {
  const auto tier = co_await Fetch(Asks(JOURNEY_CURRENT_TIER_ENDPOINT), JourneyIdRequest{journeyId},
                                   &CurrentTierResponse::Tier, "GetCurrentTier");
  // A failure gives a null tier, so callers have to test the pointer before they use it.
  co_return tier ? std::make_shared<const TierModel>(*tier) : nullptr;
}

// Reads the journey afresh and looks for the tier by its instance id, as it is the user's instance
// that gets claimed. If the journey can't be read, the answer is no.
static Task<bool> IsTierClaimed(JourneyClaimTierRequest asked) {
  const auto journey = co_await CampaignService::Instance()->GetJourneyInfoAsync(asked.JourneyId);
  if (!journey) co_return false;
  co_return std::ranges::any_of(journey->Tiers, [&](const JourneyModel::Tier& tier) {
    return tier->GetInstanceId() == asked.TierInstanceId && tier->IsClaimed();
  });
}

Task<std::optional<CampaignService::TierClaim>> CampaignService::ClaimJourneyTierAsync(
    JourneyClaimTierRequest request) {
  constexpr char OPERATION[] = "ClaimJourneyTier";
  const auto reply = co_await Call<JourneyClaimTierResponse>(Adds(JOURNEY_CLAIM_TIER_ENDPOINT), request, {},
                                                             "ClaimJourneyTier returned null data");
  // The extra read is made only when the reply has an error code. If the tier turns out to be
  // claimed already, that code is paired with the term that says so.
  if (reply.ErrorCode && co_await IsTierClaimed(request))
    ReportFailure(reply, {{*reply.ErrorCode, "Error/ALREADY_CLAIMED_REWARDS"}});
  else
    ReportFailure(reply);
  // The types are spelled out because Journey belongs to the base struct: its member pointer has
  // the base's type, which would clash with the reply's type if both were deduced.
  const auto journey = Need<JourneyOverviewDTO, JourneyClaimTierResponse>(
      reply, &JourneyClaimTierResponse::Journey, OPERATION);
  const auto grant = Need(reply, &JourneyClaimTierResponse::Grant, OPERATION);
  // A claim counts only with both parts, since TierClaim has no room for a missing journey or
  // grant.
  if (!journey || !grant) co_return std::nullopt;
  co_return TierClaim{JourneyModel(*journey), *grant};
}

// The result isn't optional: PurchaseResult::Of gets the whole reply, so a caller learns of a
// failure from the result itself.
Task<PurchaseResult> CampaignService::PurchaseTierItem(TierPurchaseRequest request) {
  co_return PurchaseResult::Of(co_await Call<PurchaseResponse>(Adds(JOURNEY_TIER_PURCHASE_ENDPOINT), request,
                                                               {}, "Buying " + request.StoreItemId));
}
}  // namespace Corvid
