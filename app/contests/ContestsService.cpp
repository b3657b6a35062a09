// ContestsService: entering a contest, its lineup and its prize. What it lists is in ContestLists.cpp, what
// it tells of points and places in ContestStandings.cpp.
#include "app/contests/ContestsService.h"

#include "app/collectibles/models/CollectibleModel.h"
#include "app/contests/ContestCards.h"
#include "app/contests/ContestReply.h"
#include "app/home/ActivityManager.h"
#include "app/net/Call.h"
#include "app/profile/ProfileManager.h"
#include "engine/base/text/Format.h"

namespace Corvid {
// The codes by which the contest servers explain a refusal. The REFUSALS tables below turn them
// into the result codes of each operation.
constexpr int ERROR_CODE_CONTEST_NOT_SCORED = 13201, ERROR_CODE_CONTEST_NOT_FINISHED = 13202,
              ERROR_CODE_PROFILE_CANT_JOIN_CURRENCY = 13205,
              ERROR_CODE_CONTEST_LINEUP_MAX_CHANGES_REACHED = 13207, ERROR_CODE_CONTEST_MAX_ENTRIES = 13210,
              ERROR_CODE_CONTEST_CLAIMED = 13211, ERROR_CODE_CONTEST_NOT_CLAIMABLE = 13212,
              ERROR_CODE_PROFILE_CANT_JOIN_ALREADY_JOINED = 13213,
              ERROR_CODE_CONTEST_ALREADY_FINISHED = 13214, ERROR_CODE_INELIGIBLE_BOOST = 13215,
              ERROR_CODE_OUT_OF_CARD_INSTANCE_LIMIT = 13216, ERROR_CODE_MISSING_CARD = 13217;

// The instances stay raw Json because only their presence counts: an empty list means no match.
// WasClaimed reads its reply through this type too.
struct IsContestJoinedResponseDTO {
  std::vector<Json> ContestInstances;
};
struct JoinContestRequestDTO {
  std::string ContestDefinitionId;
  OrderedMap<int, std::string> Lineup;  // stays empty: the lineup is assigned later
};
// The lineup is keyed by the external key of the player and not by slot. The slots are listed
// inside each PlayerDefinition, as PlayersOf arranges them.
struct AssignLineupSlotsRequestDTO {
  std::string ContestInstanceId;
  OrderedMap<std::string, PlayerDefinition> Lineup;
};
struct ClaimRewardRequestDTO {
  std::string Id;
};

RECORD(IsContestJoinedResponseDTO, FIELD(ContestInstances, "contest_instances"))
RECORD(JoinContestRequestDTO, FIELD(ContestDefinitionId, "contest_definition_id"), FIELD(Lineup, "lineup"))
RECORD(AssignLineupSlotsRequestDTO, FIELD(ContestInstanceId, "contest_instance_id"), FIELD(Lineup, "lineup"))
RECORD(ClaimRewardRequestDTO, FIELD(Id, "id"))
RECORD(IClaimContestRewardResponse, FIELD(Redemption, "redemption_response"))

ContestsService::ContestsService() {
  ActivityManager::RegisterCounter(ActivityType::Contests, {this, &ContestsService::CountClaimable});
}

// Without a profile, or for a guest, the count is 0 and no request is made. A failed request gives
// nullopt, so that it isn't taken for zero prizes. The refresh flag is ignored, since nothing is
// cached here.
Task<ActivityManager::Count> ContestsService::CountClaimable(bool, std::stop_token token) {
  const auto profile = ProfileManager::GetCurrent();
  if (!profile || profile->IsGuest()) co_return 0;
  const auto count = co_await GetClaimableContestsInfo(token);
  co_return count.Code == GeneralResponseCode::SUCCESS ? std::optional(count.Value) : std::nullopt;
}

// ---- Entering

Task<IContestsService::JoinedResult> ContestsService::IsContestJoined(std::string contestId,
                                                                      std::stop_token token) {
  ContestOperation operation("IsContestJoined");
  // Read before the request goes out: if the user changes while it runs, the answer is still filed
  // under the profile it was asked for.
  const std::string profileId = ProfileManager::GetCurrentId();
  // The remembered set holds for one profile only, so the ids are compared before it is consulted.
  if (profileId == joinedContestsSetProfileId && joinedContestsSet.contains(contestId))
    co_return JoinedResult{true, IsContestJoinedResultCode::SUCCESS};

  SimpleRequest request;
  request.SelectFields = {"id", "contest_definition_id"};
  request.FilterFields["profile_id"] = profileId;
  request.FilterFields["contest_definition_id"] = contestId;
  const auto reply =
      co_await Call<IsContestJoinedResponseDTO>(Asks("contests://contest_instances/find"), request, token);
  if (!reply) co_return Refused<JoinedResult>(reply, "Failed to check if contest joined: ");

  const bool isJoined = !reply.Data->ContestInstances.empty();
  // Only a yes is remembered. After a no the user may still join, so the next call asks again.
  if (isJoined) MarkContestAsJoined(profileId, contestId);
  co_return operation.Succeeded(JoinedResult{isJoined, IsContestJoinedResultCode::SUCCESS});
}

// Lets JoinContest check whether an entry exists. It goes through IsContestJoined, so a yes is
// also remembered on the way. The empty stop token means that this check can't be cancelled from
// outside.
Task<bool> ContestsService::HasEntry(std::string contestId) {
  co_return (co_await IsContestJoined(std::move(contestId), {})).Value;
}

// Both sets belong to the profile in joinedContestsSetProfileId. Marking a contest for another
// profile empties them first, so one user's contests never count as another's.
void ContestsService::MarkContestAsJoined(const std::string& profileId, std::string contestId) {
  if (std::exchange(joinedContestsSetProfileId, profileId) != profileId) {
    joinedContestsSet.clear();
    unlistedContests.clear();
  }
  // The contest becomes unlisted only when it is new to the joined set. Marking it twice, as
  // JoinContest does after HasEntry said yes, doesn't put it back once it has been taken off. The
  // first insert copies the id because the second still needs it.
  if (joinedContestsSet.insert(contestId).second) unlistedContests.insert(std::move(contestId));
}

Task<ServiceResult<bool, JoinContestResultCode>> ContestsService::JoinContest(std::string contestId) {
  ContestOperation operation("JoinContest");
  using enum JoinContestResultCode;
  using Result = ServiceResult<bool, JoinContestResultCode>;
  static constexpr ContestRefusal<JoinContestResultCode> REFUSALS[] = {
      {ERROR_CODE_PROFILE_CANT_JOIN_CURRENCY, NOT_ENOUGH_CURRENCY},
      {ERROR_CODE_CONTEST_MAX_ENTRIES, ALREADY_FILLED},
      {ERROR_CODE_PROFILE_CANT_JOIN_ALREADY_JOINED, ALREADY_JOINED},
      {ERROR_CODE_CONTEST_ALREADY_FINISHED, ALREADY_FINISHED}};

  // Kept from before the request, so that the entry is marked for the profile that joined.
  const std::string profileId = ProfileManager::GetCurrentId();
  const auto reply =
      co_await Call(Adds("contests://contest_instances/join"), JoinContestRequestDTO{contestId, {}});
  // WasDone gets the reply and a way to look up the entry, so a join whose answer was lost can
  // still count as done. Otherwise the refusal is translated by the table.
  if (!co_await WasDone(reply, [this, contestId] { return HasEntry(contestId); }))
    co_return Refused<Result>(reply, "Failed to join contest: ", REFUSALS);
  MarkContestAsJoined(profileId, contestId);
  co_return operation.Succeeded(Result{true, SUCCESS});
}

// ---- The lineup

Task<ContestCards::Found> ContestsService::GetCardsInfo(Ids cardIds, bool allowCaching,
                                                        std::stop_token token) {
  return ContestCards::Instance()->FetchGrouped(std::move(cardIds), allowCaching, std::move(token));
}

// Empty for a card without options. AssignLineupSlots refuses such cards before PlayersOf groups
// by this key.
static std::string ExternalKeyOf(const CollectibleModel& card) {
  return card.GetOptions() ? card.GetOptions()->ExternalKey : "";
}

// Cards of the same player travel together.
static OrderedMap<std::string, PlayerDefinition> PlayersOf(const std::map<int, std::string>& lineup,
                                                           const CollectiblesById& cards) {
  OrderedMap<std::string, PlayerDefinition> players;
  for (const auto& [slot, id] : lineup) {
    // An empty id stands for a slot without a card.
    if (id.empty()) continue;
    // at() throws for an unknown id, so the caller has to make sure first that every card was
    // found.
    const CollectibleModel& card = *cards.at(id);
    PlayerDefinition& player = players[ExternalKeyOf(card)];
    // An empty DefinitionIds shows that the player was only just added. Name and position thus
    // come from the card in the player's lowest slot.
    if (player.DefinitionIds.empty()) {
      player.Name = card.GetFullName();
      player.Position = card.GetDesignationId();
    }
    // With cards a and b of one player, the lineup {1: a, 2: b, 3: a, 4: ""} gives a single player
    // whose DefinitionIds are a: [1, 3] and b: [2].
    player.DefinitionIds[id].push_back(slot);
  }
  return players;
}

// Works in the order collect, fetch, check, send. Nothing reaches the server until every card is
// found and has an external key.
Task<ServiceResult<bool, AssignLineupSlotsResultCode>> ContestsService::AssignLineupSlots(
    std::string instanceId, std::map<int, std::string> lineup, CollectibleModels knownCards) {
  ContestOperation operation("AssignLineupSlots");
  using enum AssignLineupSlotsResultCode;
  using Result = ServiceResult<bool, AssignLineupSlotsResultCode>;
  static constexpr ContestRefusal<AssignLineupSlotsResultCode> REFUSALS[] = {
      {ERROR_CODE_CONTEST_LINEUP_MAX_CHANGES_REACHED, NOT_ENOUGH_SWAPS},
      {ERROR_CODE_CONTEST_ALREADY_FINISHED, ALREADY_FINISHED},
      {ERROR_CODE_INELIGIBLE_BOOST, INELIGIBLE_BOOST},
      {ERROR_CODE_OUT_OF_CARD_INSTANCE_LIMIT, OUT_OF_CARD_INSTANCE_LIMIT},
      {ERROR_CODE_MISSING_CARD, MISSING_CARD}};

  Ids cardIds;
  for (const auto& [slot, id] : lineup)
    if (!id.empty()) cardIds.push_back(id);
  ContestCards::Found cards;
  // A lineup without cards needs no fetch and passes the checks below, but is still sent, with an
  // empty Lineup.
  if (!cardIds.empty()) {
    // The caller's cards are handed over before Fetch, which is allowed to use cached ones.
    ContestCards::Instance()->Remember(knownCards);
    cards = co_await ContestCards::Instance()->Fetch(cardIds, true, {});
    if (cards.Code != CardsInfoResultCode::SUCCESS)
      co_return Passed<Result>(cards, "Failed to get card images: ");
  }
  // A successful fetch is not taken as proof that each card came, so each is looked up here.
  // PlayersOf relies on this.
  for (const std::string& id : cardIds) {
    const auto card = cards.Value.find(id);
    if (card == cards.Value.end())
      co_return Result{false, MISSING_CARD, "Failed to assign cards: there is no card " + id};
    // Cards without a key would all be grouped under the empty one, as if they were of one player.
    if (ExternalKeyOf(*card->second).empty())
      co_return Result{false, UNKNOWN_ERROR,
                       Format("Failed to assign cards: Card '{0}' ID={1} has null ExternalKey",
                              card->second->GetFullName(), id)};
  }

  const AssignLineupSlotsRequestDTO request{std::move(instanceId), PlayersOf(lineup, cards.Value)};
  const auto reply = co_await Call(Sets("contests://contest_instances/update_lineup"), request);
  if (!reply) co_return Refused<Result>(reply, "Failed to assign cards: ", REFUSALS);
  co_return operation.Succeeded(Result{true, SUCCESS});
}

// ---- The prize

Task<ServiceResult<IClaimContestRewardResponse, ClaimRewardResultCode>> ContestsService::ClaimReward(
    std::string instanceId) {
  ContestOperation operation("ClaimReward");
  using enum ClaimRewardResultCode;
  using Result = ServiceResult<IClaimContestRewardResponse, ClaimRewardResultCode>;
  // Three different reasons come down to the same NOT_CLAIMABLE; only a prize already taken is
  // told apart.
  static constexpr ContestRefusal<ClaimRewardResultCode> REFUSALS[] = {
      {ERROR_CODE_CONTEST_NOT_SCORED, NOT_CLAIMABLE},
      {ERROR_CODE_CONTEST_NOT_FINISHED, NOT_CLAIMABLE},
      {ERROR_CODE_CONTEST_NOT_CLAIMABLE, NOT_CLAIMABLE},
      {ERROR_CODE_CONTEST_CLAIMED, ALREADY_CLAIMED}};

  const auto reply = co_await Call<IClaimContestRewardResponse>(Adds("contests://contest_instances/claim"),
                                                                ClaimRewardRequestDTO{instanceId});
  const bool isDone = co_await WasDone(reply, [this, instanceId] { return WasClaimed(instanceId); });
  // Has to come before the return below: when the server says that the prize was claimed earlier,
  // the caller gets a refusal, yet the entry must be remembered as claimed.
  if (isDone || reply.ErrorCode == ERROR_CODE_CONTEST_CLAIMED) claimedEntries.insert(instanceId);
  if (!isDone) co_return Refused<Result>(reply, "Failed to claim contest prize: ", REFUSALS);
  // When the claim was confirmed by WasClaimed there may be no reply data. The result is then a
  // success with an empty redemption.
  co_return operation.Succeeded(Result{reply.Data.value_or(IClaimContestRewardResponse()), SUCCESS});
}

// Looks for an entry that has both this id and the claimed mark; finding one is the proof. A
// failed request counts as not claimed.
Task<bool> ContestsService::WasClaimed(std::string instanceId) {
  SimpleRequest request;
  request.SelectFields = {"id"};
  request.FilterFields = {{"id", boost::json::string(instanceId)}, {"claimed", true}};
  const auto reply =
      co_await Call<IsContestJoinedResponseDTO>(Asks("contests://contest_instances/find"), request);
  co_return reply && !reply.Data->ContestInstances.empty();
}

Task<ServiceResult<int, GeneralResponseCode>> ContestsService::GetClaimableContestsInfo(
    std::stop_token token) {
  ContestOperation operation("GetClaimableContestsInfo");
  using Result = ServiceResult<int, GeneralResponseCode>;
  // Sent as an explicit GET without a request body, while the other calls here leave the verb at
  // its default.
  const auto reply = co_await Call<CountResponse>(Asks("contests://contest_instances/claimable_count"), {},
                                                  token, {}, {.Verb = HttpVerb::Get});
  if (!reply) co_return Refused<Result>(reply, "Failed to get claimable contests: ");
  co_return operation.Succeeded(Result{reply.Data->Count, GeneralResponseCode::SUCCESS});
}
}  // namespace Corvid
