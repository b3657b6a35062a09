/*
 * Makes the server calls about awards and turns their replies into plain data. Requests set up
 * their own filters, and the records below give the names used on the wire. Fetches for lists of
 * granted and claimable awards report a failure themselves through DataOf. Claiming and looking up
 * a single award don't, because AwardsManager has to weigh both results before it tells the user
 * anything.
 */
#include "app/rewards/awards/AwardsService.h"

#include "app/net/Call.h"
#include "app/ui/lists/PagedListScreen.h"
#include "app/ui/popups/errors/ReportFailure.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
static constexpr char CLAIM_AWARDS_ENDPOINT[] = "collections://set_award_instance/claim";
static constexpr char GRANTED_AWARDS_ENDPOINT[] = "collections://set_award_instance/granted_awards";
// Serves both the list of claimable awards and the lookup of one award; the filters make the
// difference.
static constexpr char CLAIMABLE_AWARDS_ENDPOINT[] = "collections://set_award_instance/find";
static constexpr char AWARDS_PROGRESS_ENDPOINT[] = "collections://set_award/progress";
static constexpr char AWARD_COUNT_ENDPOINT[] = "collections://set_award_instance/claimable_count";

struct ClaimAwardRequest : Request {
  std::string AwardId;
};
struct GrantedAwardResponseData {
  std::vector<GrantedAwardData> GrantedAwards;
};
struct ClaimableAwardResponseData {
  std::vector<SetAwardInstance> Awards;
};
struct AwardProgressResponseData {
  std::vector<AwardProgressData> AwardProgess;
};
// The quoted names have to match what the server sends and expects, while the members are free to
// differ from them, as AwardData does from "set_award_instance".
RECORD(ClaimAwardRequest, FIELD(AwardId, "set_award_instance_id"), BASE(Request))
RECORD(ClaimableAwardRequest, BASE(PagedRequest))
RECORD(AwardProgressRequest, BASE(PagedRequest))
RECORD(GrantedAwardData, FIELD(SetId, "set_id"), FIELD(WaveId, "wave_id"), FIELD(VariantId, "variant_id"))
RECORD(ClaimAwardResponseData, FIELD(AwardData, "set_award_instance"),
       FIELD(RedemptionResponseData, "redemption_result"))
RECORD(GrantedAwardResponseData, FIELD(GrantedAwards, "granted_set_awards"))
RECORD(ClaimableAwardResponseData, FIELD(Awards, "set_award_instances"))
RECORD(AwardProgressResponseData, FIELD(AwardProgess, "awards_in_progress"))

ClaimableAwardRequest::ClaimableAwardRequest(const std::string& profileId) {
  // Granted is the status of an award that is earned but not claimed, so claimed ones are left out
  // by the server.
  AddFilter("profile_id", profileId);
  AddFilter("instance_status", std::string(AwardModel::GRANTED_STATUS));
  AddSort("earned_at", true);
}

AwardProgressRequest::AwardProgressRequest(const std::string& search) {
  // A search of blanks and tabs alone adds no term, so the request isn't narrowed. Other text goes
  // in as typed: " cup " keeps its blanks.
  if (search.find_first_not_of(" \t") != std::string::npos) AddSearchTerm("title", search);
}

// Takes the reply by value so that its data can be moved out. After reporting a failure it still
// hands back Data, and callers check that for being empty.
template <class T>
static std::optional<T> DataOf(Reply<T> reply) {
  if (!reply) ReportFailure(reply);
  return std::move(reply.Data);
}

// Hands on the whole reply, since AwardsManager::ClaimAward needs to tell a reply with an error
// from other failures.
Task<Reply<ClaimAwardResponseData>> AwardsService::ClaimAward(std::string instanceId) {
  ClaimAwardRequest request;
  request.AwardId = std::move(instanceId);
  return Call<ClaimAwardResponseData>(Adds(CLAIM_AWARDS_ENDPOINT), request, {},
                                      "AwardsService failed to claim award");
}

// Filters by id and not by status, because the award looked for may have been claimed already. A
// failed call and an unknown id both give none, without a report.
Task<std::optional<SetAwardInstance>> AwardsService::FindAward(std::string instanceId) {
  PagedRequest request;
  request.AddFilter("id", std::move(instanceId));
  const auto reply = co_await Call<ClaimableAwardResponseData>(Asks(CLAIMABLE_AWARDS_ENDPOINT), request);
  if (!reply || reply.Data->Awards.empty()) co_return std::nullopt;
  co_return reply.Data->Awards.front();
}

Task<std::optional<std::vector<GrantedAwardData>>> AwardsService::GetGrantedAwards() {
  auto data = DataOf(co_await Call<GrantedAwardResponseData>(Asks(GRANTED_AWARDS_ENDPOINT), Request(), {},
                                                             "Fetching which sets have awards to claim"));
  // The list is taken out of its wrapper; an empty one is still a success and differs from none.
  co_return data ? std::optional(std::move(data->GrantedAwards)) : std::nullopt;
}

Task<std::optional<std::vector<SetAwardInstance>>> AwardsService::GetClaimableAwards(
    ClaimableAwardRequest request) {
  auto data = DataOf(co_await Call<ClaimableAwardResponseData>(Asks(CLAIMABLE_AWARDS_ENDPOINT), request));
  if (!data) co_return std::nullopt;
  co_return std::move(data->Awards);
}

Task<std::optional<CountedPage<AwardProgressData>>> AwardsService::GetAwardsProgress(
    AwardProgressRequest request) {
  // The member pointer tells CallItems which list of the reply holds the page's items.
  return CallItems(AWARDS_PROGRESS_ENDPOINT, std::move(request), &AwardProgressResponseData::AwardProgess,
                   "Fetching the progress towards awards");
}

Task<std::optional<int>> AwardsService::GetNumClaimableAwardsCountOnly() {
  const auto reply = co_await Call<CountResponse>(Asks(AWARD_COUNT_ENDPOINT), {}, {},
                                                  "Something went wrong when trying to fetch the Award count",
                                                  {.Verb = HttpVerb::Get});
  // A count of 0 is an answer, and none means that the call failed.
  co_return reply ? std::optional(reply.Data->Count) : std::nullopt;
}
}  // namespace Corvid
