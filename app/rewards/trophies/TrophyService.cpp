/*
 * Sends the four trophy queries and reduces each reply to what callers need: a list or an error
 * text, or else a count that may be absent. Filters and sorting are put together in the request
 * constructors and methods, and TrophiesOf and CountOf unpack the replies. The methods take their
 * arguments by value, since they are coroutines and may outlive the caller's own.
 */
#include "app/rewards/trophies/TrophyService.h"

#include "app/net/Call.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
static constexpr char FIND_TROPHY_INSTANCES_ENDPOINT[] = "dispensary://trophy_instances/find";
static constexpr char FIND_TROPHY_DEFINITIONS_ENDPOINT[] = "dispensary://trophy_definitions/find";
static constexpr char TROPHY_COUNT_ENDPOINT[] = "dispensary://trophy_instances/owned_count";
static constexpr char PROFILE_ID_META[] = "profile_id";
static constexpr char TROPHY_REQUEST_FAILED[] = "Trophy request returned an error!";

// The response records mirror the outer object of a reply; callers receive just the list inside.
struct TrophyResponseData {
  std::vector<TrophyInstanceData> TrophyInstances;
};
struct TrophyDefinitionResponseData {
  std::vector<TrophyDefinition> TrophyDefinitions;
};
// The request adds no fields of its own: its filters and sorting live in the base.
RECORD(TrophyInstanceRequest, BASE(PagedRequest))
RECORD(TrophyResponseData, FIELD(TrophyInstances, "trophy_instances"))
RECORD(TrophyDefinitionResponseData, FIELD(TrophyDefinitions, "trophy_definitions"))

TrophyInstanceRequest::TrophyInstanceRequest(const std::string& profileId, bool sortByModified,
                                             const std::string& search) {
  AddFilter(PROFILE_ID_META, profileId);
  // The search applies to the nested definition. Searching for "gold" gives trophy_definition,
  // internal_name, KEY_LIKE, "gold"; an empty search adds no filter, so it leaves nothing out.
  if (!search.empty()) FilterFields["trophy_definition"] = {{"internal_name", {{KEY_LIKE, search}}}};
  AddSort("created_at", sortByModified);
}

TrophyInstanceRequest::TrophyInstanceRequest(const std::string& profileId,
                                             const std::vector<std::string>& definitionIds) {
  AddFilter(PROFILE_ID_META, profileId);
  AddFilter("trophy_definition_id", definitionIds);
}

template <class Data, class List>
static TrophyResult<List> TrophiesOf(Reply<Data> reply, List Data::* list) {
  // `list` says which member of the response to move out, so one function serves both kinds of
  // reply.
  if (reply) return {std::move((*reply.Data).*list)};
  // A cancelled call has a fixed text, so that callers can tell it from a failure, which gives
  // What and Message with a space between.
  return {std::nullopt, reply.IsCancelled() ? "Cancelled" : reply.What + " " + reply.Message};
}

static std::optional<int> CountOf(const Reply<CountResponse>& reply) {
  // An absent count means that the call failed, which a caller must not take for a count of 0.
  return reply ? std::optional(reply.Data->Count) : std::nullopt;
}

Task<TrophyResult<std::vector<TrophyInstanceData>>> TrophyService::FindTrophyInstances(
    TrophyInstanceRequest request) {
  co_return TrophiesOf(
      co_await Call<TrophyResponseData>(Asks(FIND_TROPHY_INSTANCES_ENDPOINT), request,
                                        request.GetCancellationToken(), TROPHY_REQUEST_FAILED),
      &TrophyResponseData::TrophyInstances);
}

Task<TrophyResult<std::vector<TrophyDefinition>>> TrophyService::FindTrophyDefinitions(
    std::vector<std::string> ids) {
  Request request;
  request.AddFilter("id", ids);
  // No cancellation token is passed here, so the call runs to its end once it is sent.
  co_return TrophiesOf(co_await Call<TrophyDefinitionResponseData>(Asks(FIND_TROPHY_DEFINITIONS_ENDPOINT),
                                                                   request, {}, TROPHY_REQUEST_FAILED),
                       &TrophyDefinitionResponseData::TrophyDefinitions);
}

Task<std::optional<int>> TrophyService::GetTrophyCountOnly(std::string profileId) {
  Request request;
  request.AddFilter(PROFILE_ID_META, profileId);
  co_return CountOf(co_await Call<CountResponse>(Asks(TROPHY_COUNT_ENDPOINT), request, {},
                                                 "Trophy count request returned an error!"));
}

Task<std::optional<int>> TrophyService::GetTrophyCountByIDs(std::string profileId,
                                                            std::vector<std::string> definitionIds) {
  // The same endpoint as for the full count; the additional filter on definition ids is what
  // narrows it.
  const TrophyInstanceRequest request(profileId, definitionIds);
  co_return CountOf(co_await Call<CountResponse>(Asks(TROPHY_COUNT_ENDPOINT), request, {},
                                                 "Trophy Instance request returned an error!"));
}
}  // namespace Corvid
