/*
 * Opens packs and finds those still unopened. OpenPacksAsync does more than send the request: when
 * no good answer comes, it searches the user's unopened packs to learn what became of these, and
 * picks the popup's words from that. OpenPacks sends the same request but leaves out the search
 * and the popup.
 */
#include "app/rewards/packs/PacksService.h"

#include "app/core/text/TermLookup.h"
#include "app/net/FindMade.h"
#include "app/net/Request.h"
#include "app/profile/ProfileManager.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/errors/ReportFailure.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
static constexpr char OpenEndpoint[] = "packs://pack_instances/open";
static constexpr char FindEndpoint[] = "packs://pack_instances/find";
static constexpr char GET_LIMBO_COUNT[] = "packs://pack_instances/unopened_count";

struct OpenPacksRequest {
  std::vector<std::string> PackInstanceIds;
};
struct FindPacksResponse {
  std::vector<PackInstanceModel> PackInstances;
};
RECORD(OpenPacksRequest, FIELD(PackInstanceIds, "pack_instance_ids"))
RECORD(OpenPacksResponseInstanceData, FIELD(PackInstance, "pack_instance"),
       FIELD(CollectibleInstances, "collectible_instances"))
RECORD(OpenPacksResponse, FIELD(OpenPacksInstanceData, "instance_data"),
       FIELD(PackDefinitions, "pack_definitions"))
RECORD(FindPacksResponse, FIELD(PackInstances, "pack_instances"))

static Task<Reply<OpenPacksResponse>> SendOpenRequest(std::vector<std::string> packInstanceIds) {
  return Call<OpenPacksResponse>(Adds(OpenEndpoint), OpenPacksRequest{std::move(packInstanceIds)}, {},
                                 "Opening packs");
}

static Task<Reply<FindPacksResponse>> Find(std::string ownerType, std::string profileId) {
  Request request;
  request.AddFilter("owner_type", ownerType);
  request.AddFilter("owner_id", profileId);
  return Call<FindPacksResponse>(Asks(FindEndpoint), request, {}, "Fetching unopened packs");
}

// The words for what became of packs whose opening wasn't answered. Null if they weren't opened.
static Task<const char*> LookForCards(std::vector<std::string> packInstanceIds) {
  // A pack that was opened is no longer among the unopened, so searching for the ids shows whether
  // the request took effect.
  const auto unopened = co_await Find("profile", ProfileManager::GetCurrentId());
  // A failed search proves nothing either way, so the user is told that it is uncertain.
  if (!unopened) co_return "Claim/PACKS_UNCERTAIN";
  // The search brings all the user's unopened packs, and just those asked for count. One is
  // enough: if a and b were to be opened and b is still there, the answer is null.
  const bool areUnopened = std::ranges::any_of(unopened.Data->PackInstances, [&](const auto& pack) {
    return std::ranges::count(packInstanceIds, pack.Id) > 0;
  });
  co_return areUnopened ? nullptr : "Claim/PACKS_OPENED_UNSEEN";
}

Task<std::optional<OpenPacksResponse>> PacksService::OpenPacksAsync(
    std::vector<std::string> packInstanceIds) {
  // The ids are copied here, not moved, because the search below needs them again.
  auto reply = co_await SendOpenRequest(packInstanceIds);
  // A cancelled call ends here too, without a search or a popup.
  if (reply || reply.IsCancelled()) co_return std::move(reply.Data);
  // The lambda holds its own copy of the ids and hands another to the coroutine, which keeps them
  // across its wait.
  const char* const words =
      co_await FindMade<const char*>(reply, [=] { return LookForCards(packInstanceIds); });
  // Null words mean that the packs weren't found to be opened, so the user hears that they wait.
  if (const auto popups = PopupManager::Instance())
    popups->Instantiate(TermLookup::Get(words ? words : "Claim/PACKS_WAIT"));
  co_return std::nullopt;
}

Task<std::optional<OpenPacksResponse>> PacksService::OpenPacks(std::vector<std::string> packInstanceIds) {
  co_return (co_await SendOpenRequest(std::move(packInstanceIds))).Data;
}

Task<std::optional<std::vector<PackInstanceModel>>> PacksService::FindPacksAsync(std::string ownerType,
                                                                                 std::string profileId) {
  auto reply = co_await Find(std::move(ownerType), std::move(profileId));
  // An empty list means the owner has no unopened packs. None means the search failed.
  co_return reply ? std::optional(std::move(reply.Data->PackInstances)) : std::nullopt;
}

Task<std::optional<int>> PacksService::FindLimboPackCountOnly() {
  const auto reply = co_await Call<CountResponse>(Asks(GET_LIMBO_COUNT), {}, {},
                                                  "Something went wrong when trying to fetch the Mail count",
                                                  {.Verb = HttpVerb::Get});
  // Called for good replies as well as bad, with no test here.
  ReportFailure(reply);
  // None keeps a failed call apart from a true count of 0.
  co_return reply ? std::optional(reply.Data->Count) : std::nullopt;
}
}  // namespace Corvid
