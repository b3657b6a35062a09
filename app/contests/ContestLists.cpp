// Contests to enter, and the user's entries, as ContestsService lists them.
#include <algorithm>

#include "app/contests/ContestGames.h"
#include "app/contests/ContestReply.h"
#include "app/contests/ContestsService.h"
#include "app/profile/ProfileManager.h"
#include "engine/base/text/Text.h"

namespace Corvid {
constexpr char ELIGIBLE_CONTESTS_ENDPOINT[] = "contests://contest_definitions/eligible";
constexpr char ENTRIES_FAILED[] = "Failed to get joined contests: ";
constexpr char FIND_ENTRIES_ENDPOINT[] = "contests://contest_instances/find";

struct ContestDefinitionsDTO {
  std::vector<DetailedContestDefinitionDTO> Definitions;
};
RECORD(ContestDefinitionsDTO, FIELD(Definitions, "contest_definitions"))

// ---- To enter

static Task<Reply<ContestDefinitionsDTO>> FindEligible(std::vector<std::string> contestIds,
                                                       std::stop_token token) {
  // Without ids there is no id filter, and all eligible contests are asked for. The states go up
  // to FINAL, beyond what can be entered, so that JudgeOpen can tell a contest that is over from
  // one that wasn't found.
  SimpleRequest request;
  request.SelectFields = SelectFieldsOf<DetailedContestDefinitionDTO>();
  if (!contestIds.empty()) request.FilterFields["id"] = boost::json::value_from(contestIds);
  request.FilterFields["status"] =
      boost::json::value_from(GetContestStateRange(ContestState::ENROLLING, ContestState::FINAL));
  return Call<ContestDefinitionsDTO>(Asks(ELIGIBLE_CONTESTS_ENDPOINT), request, token);
}

static bool IsOpen(const ContestDefinitionDTO& contest) {
  return !contest.IsFull() && contest.IsBetween(ContestState::ENROLLING, ContestState::IN_PROGRESS);
}

// Keeps the games of each contest for a later FetchEarly, and answers them all in one list. A game
// that two contests share is in it twice; ContestGames::Fetch drops the repeat.
static std::vector<std::string> RememberGames(const std::vector<DetailedContestDefinitionDTO>& contests) {
  std::vector<std::string> gameIds;
  for (const DetailedContestDefinitionDTO& contest : contests) {
    ContestGames::Instance()->Remember(contest.Id, contest.GameIds);
    gameIds.insert(gameIds.end(), contest.GameIds.begin(), contest.GameIds.end());
  }
  return gameIds;
}

Task<ServiceResult<IContestsService::List<IContestDetailedInfo>, DetailedUpcomingContestsResultCode>>
ContestsService::GetUpcomingContestsDetailedInfo(std::stop_token token) {
  ContestOperation operation("GetUpcomingContestsDetailedInfo");
  using enum DetailedUpcomingContestsResultCode;
  using Result = ServiceResult<List<IContestDetailedInfo>, DetailedUpcomingContestsResultCode>;
  auto reply = co_await FindEligible({}, token);
  if (!reply) {
    Result refused = Refused<Result>(reply, "Failed to get upcoming contests: ");
    // This refusal is recognised by the text of the message. If the server words it differently,
    // the code that Refused has chosen stays.
    if (Contains(reply.Message, "Cannot enter contests with unregistered profile", Case::Any))
      refused.Code = UNREGISTERED;
    co_return refused;
  }
  auto& contests = reply.Data->Definitions;
  // Comes before the erasing, so that the games of contests that aren't open are remembered as
  // well.
  RememberGames(contests);
  std::erase_if(contests, [](const auto& contest) { return !IsOpen(contest); });
  co_return operation.Succeeded(
      Result{co_await operation.Make(std::move(contests), MakeDetailedInfo), SUCCESS}, token);
}

// One contest that can't be entered any more decides the answer for all.
static FullUpcomingContestsResultCode JudgeOpen(const std::vector<DetailedContestDefinitionDTO>& contests,
                                                size_t wanted) {
  using enum FullUpcomingContestsResultCode;
  // The order decides which reason is told: with one contest full and another over, the answer is
  // ALREADY_FILLED. Only then are the open ones counted, so 2 that came back of 3 wanted give
  // NOT_EXISTS.
  if (std::ranges::any_of(contests, &ContestDefinitionDTO::IsFull)) return ALREADY_FILLED;
  const auto isOver = [](const auto& contest) {
    return contest.IsBetween(ContestState::SCORING, ContestState::FINAL);
  };
  if (std::ranges::any_of(contests, isOver)) return ALREADY_FINISHED;
  // count_if gives a signed number and wanted is unsigned; cmp_equal compares their values without
  // converting either.
  return std::cmp_equal(std::ranges::count_if(contests, IsOpen), wanted) ? SUCCESS : NOT_EXISTS;
}

// isOne goes by how many contests were asked for, not by how many are the reason: one full contest
// among three gives the sentence with "Some".
static std::string TellWhyNot(FullUpcomingContestsResultCode code, bool isOne) {
  switch (code) {
    case FullUpcomingContestsResultCode::ALREADY_FILLED:
      return isOne ? "The contests you are trying to get are already filled"
                   : "Some contest you are trying to get are already filled";
    case FullUpcomingContestsResultCode::ALREADY_FINISHED:
      return isOne ? "The contests you are trying to get has already ended"
                   : "Some contest you are trying to get have already ended";
    default:
      return isOne ? "The contests you are trying to get do not exist"
                   : "Some contest you are trying to get does not exist";
  }
}

// The games remembered for these contests are requested ahead of the contests, so that neither
// request has to wait for the other. Which games are the right ones only the contests tell, so
// FetchRest comes after them, and after JudgeOpen, which may end the call without any games.
Task<ServiceResult<IContestsService::List<IContestFullInfo>, FullUpcomingContestsResultCode>>
ContestsService::GetUpcomingContestsFullInfo(Ids contestIds, std::stop_token token) {
  ContestOperation operation("GetUpcomingContestsFullInfo");
  using enum FullUpcomingContestsResultCode;
  using Result = ServiceResult<List<IContestFullInfo>, FullUpcomingContestsResultCode>;
  static constexpr char FAILURE[] = "Failed to get upcoming contest full info: ";
  // FindEligible takes an empty list for no filter and would ask for all contests.
  if (contestIds.empty()) co_return Result{.Message = "The contest list cannot be empty"};

  const auto games = ContestGames::Instance();
  ContestGames::Early early = games->FetchEarly(contestIds, token);
  auto reply = co_await FindEligible(contestIds, token);
  if (!reply) co_return Refused<Result>(reply, FAILURE);
  auto& contests = reply.Data->Definitions;
  // Done ahead of the judgement, so that the games are remembered even if the contests are
  // refused.
  const Ids gameIds = RememberGames(contests);
  if (const auto code = JudgeOpen(contests, contestIds.size()); code != SUCCESS)
    co_return Result{{}, code, TellWhyNot(code, contestIds.size() == 1)};

  const auto found = co_await games->FetchRest(std::move(early), gameIds, token);
  if (found.Code != ContestGamesResultCode::SUCCESS) co_return Passed<Result>(found, FAILURE);
  const auto make = [games = found.Value](const DetailedContestDefinitionDTO& contest) {
    return MakeFullInfo(contest, games);
  };
  co_return operation.Succeeded(Result{co_await operation.Make(std::move(contests), make), SUCCESS}, token);
}

// ---- The user's entries

static SortedPagedRequest EntriesRequest(JoinedContestsInfoFilterType filter, JoinedContestsInfoSortType sort,
                                         const std::vector<int>& seasons) {
  SortedPagedRequest request;
  request.SelectFields = SelectEntryFieldsOf<ListedEntryDTO>();
  // Asks for the total in place of all the scores. The name must match the one that
  // SelectEntryFieldsOf gives, or nothing is replaced.
  std::ranges::replace(request.SelectFields, Json("scores"), Json("scores.total"));
  // COMPLETED asks for claimed entries, and a filter other than COMPLETED and ALL for unclaimed
  // ones. ALL sends no such condition.
  if (filter != JoinedContestsInfoFilterType::ALL)
    request.FilterFields["claimed"] = filter == JoinedContestsInfoFilterType::COMPLETED;
  boost::json::object contest{{"status", boost::json::value_from(GetContestStateRange(ContestState::ENROLLING,
                                                                                      ContestState::FINAL))}};
  if (!seasons.empty()) contest["season"] = boost::json::value_from(seasons);
  request.FilterFields["contest_definition"] = std::move(contest);

  const bool ascending = sort == JoinedContestsInfoSortType::OLDEST;
  // Claimable entries come first, then those that aren't final before those that are. The start of
  // the contest follows, in the direction that the caller chose, and the contest's id settles
  // equal starts, so that the order holds from one page to the next.
  request.Sorts = {{{"claimable", false}},
                   {{"is_final", true}},
                   {{"contest_definition", {{"contest_start", ascending}}}},
                   {{"contest_definition", {{"id", ascending}}}}};
  return request;
}

Task<ServiceResult<IContestsService::PagedData<IContestsService::List<IJoinedContestInfo>>,
                   JoinedContestsResultCode>>
ContestsService::GetJoinedContestsInfo(int page, int pageCount, JoinedContestsInfoFilterType filter,
                                       JoinedContestsInfoSortType sort, std::vector<int> seasons,
                                       std::stop_token token) {
  ContestOperation operation("GetJoinedContestsInfo");
  using enum JoinedContestsResultCode;
  using Result = ServiceResult<PagedData<List<IJoinedContestInfo>>, JoinedContestsResultCode>;
  SortedPagedRequest request = EntriesRequest(filter, sort, seasons);
  request.Page = page;
  request.PageCount = pageCount;
  auto reply = co_await Call<ContestInstancesDTO<ListedEntryDTO>>(
      Asks("contests://contest_instances/find_instances"), request, token);
  if (!reply) co_return Refused<Result>(reply, ENTRIES_FAILED);

  auto& entries = reply.Data->Instances;
  // The steps below and the methods of IJoinedContestInfo rely on the contest being there. A page
  // can therefore hold fewer entries than pageCount.
  std::erase_if(entries, [](const auto& entry) { return !entry.ContestDefinition; });
  std::set<std::string> unclaimed;
  for (ListedEntryDTO& entry : entries) {
    // An entry in claimedEntries counts as claimed even where the reply says otherwise.
    entry.Claimed |= claimedEntries.contains(entry.Id);
    if (!entry.Claimed) unclaimed.insert(entry.Id);
    // A contest that shows up in a list is no longer waited for. This has to happen before
    // NoticeRefunds, which takes whatever remains as never having come.
    unlistedContests.erase(entry.ContestDefinition->Id);
  }
  // Only first pages are compared with one another, as a later page lacks the entries of the
  // first. A COMPLETED list is of claimed entries and has none to watch, and an old reply may lack
  // an entry that isn't gone.
  if (page == 1 && filter != JoinedContestsInfoFilterType::COMPLETED && !reply.IsOld)
    NoticeRefunds({ProfileManager::GetCurrentId(), filter, seasons}, std::move(unclaimed));
  auto made = co_await operation.Make(std::move(entries), MakeJoinedInfo);
  co_return operation.Succeeded(Result{{page, pageCount, {}, std::move(made)}, SUCCESS}, token);
}

// When a contest is cancelled, its entry leaves the list unclaimed, or never comes into it. The servers have
// given the fee back then.
void ContestsService::NoticeRefunds(const EntryList& list, std::set<std::string> unclaimed) {
  // The new set replaces the former one of the same user, filter and seasons; a list with other
  // filters could lack an entry for that reason alone. A list seen for the first time has an empty
  // former set, so nothing counts as gone. The new set is copied, not moved, because isGone still
  // reads it.
  const std::set<std::string> before = std::exchange(unclaimedEntries[list], unclaimed);
  // With a, b and c before, only b now, and c in claimedEntries, just a is gone: c has left
  // because it was claimed.
  const auto isGone = [&](const std::string& id) {
    return !unclaimed.contains(id) && !claimedEntries.contains(id);
  };
  // The set is emptied as it is read, so a contest that never came causes one refresh and not
  // another with the next list.
  const bool hasNeverCome = !std::exchange(unlistedContests, {}).empty();
  if (hasNeverCome || std::ranges::any_of(before, isGone))
    Forget(ProfileManager::Instance()->RefreshCurrentProfile(true, false, true));
}

Task<ServiceResult<IContestsService::List<IJoinedContestInfo>, JoinedContestsResultCode>>
ContestsService::GetJoinedContestsInfo(JoinedContestsInfoFilterType filter, JoinedContestsInfoSortType sort,
                                       std::vector<int> seasons, std::stop_token token) {
  // Page 1 with a count of 0 stands for the whole list. Being a first page, it can also lead to
  // NoticeRefunds.
  auto all = co_await GetJoinedContestsInfo(1, 0, filter, sort, std::move(seasons), std::move(token));
  co_return ServiceResult<List<IJoinedContestInfo>, JoinedContestsResultCode>{std::move(all.Value.Data),
                                                                              all.Code, all.Message};
}

Task<ServiceResult<IContestsService::List<IJoinedContestDetailedInfo>, DetailedJoinedContestsResultCode>>
ContestsService::GetJoinedContestsDetailedInfo(Ids contestIds, std::stop_token token) {
  ContestOperation operation("GetJoinedContestsDetailedInfo");
  using enum DetailedJoinedContestsResultCode;
  using Result = ServiceResult<List<IJoinedContestDetailedInfo>, DetailedJoinedContestsResultCode>;
  auto found = co_await FindEntries<LineupEntryDTO, DetailedJoinedContestsResultCode>(contestIds,
                                                                                      ENTRIES_FAILED, token);
  // FindEntries was already given the words for a failure, so Passed gets none.
  if (found.Code != SUCCESS) co_return Passed<Result>(found);
  co_return operation.Succeeded(
      Result{co_await operation.Make(std::move(found.Value), MakeJoinedDetailedInfo), SUCCESS}, token);
}

Task<ServiceResult<IContestsService::List<IJoinedContestFullInfo>, DetailedJoinedContestsResultCode>>
ContestsService::GetJoinedContestsFullInfo(Ids contestIds, std::stop_token token) {
  ContestOperation operation("GetJoinedContestsFullInfo");
  using enum DetailedJoinedContestsResultCode;
  using Result = ServiceResult<List<IJoinedContestFullInfo>, DetailedJoinedContestsResultCode>;
  const auto games = ContestGames::Instance();
  ContestGames::Early early = games->FetchEarly(contestIds, token);
  auto found = co_await FindEntries<DetailedEntryDTO, DetailedJoinedContestsResultCode>(
      contestIds, ENTRIES_FAILED, token);
  if (found.Code != SUCCESS) co_return Passed<Result>(found);

  std::vector<DetailedContestDefinitionDTO> contests;
  for (const DetailedEntryDTO& entry : found.Value) contests.push_back(*entry.ContestDefinition);
  const auto foundGames = co_await games->FetchRest(std::move(early), RememberGames(contests), token);
  // This failure comes from ContestGames, whose message doesn't speak of entries, so
  // ENTRIES_FAILED goes along.
  if (foundGames.Code != ContestGamesResultCode::SUCCESS)
    co_return Passed<Result>(foundGames, ENTRIES_FAILED);
  const auto make = [games = foundGames.Value](const DetailedEntryDTO& entry) {
    return MakeJoinedFullInfo(entry, games);
  };
  co_return operation.Succeeded(Result{co_await operation.Make(std::move(found.Value), make), SUCCESS},
                                token);
}

// ---- Games

Task<ServiceResult<OrderedMap<std::string, IContestGameInfo>, ContestGamesResultCode>>
ContestsService::GetContestGamesInfo(Ids gameIds, std::stop_token token) {
  ContestOperation operation("GetContestGamesInfo");
  using enum ContestGamesResultCode;
  using Result = ServiceResult<OrderedMap<std::string, IContestGameInfo>, ContestGamesResultCode>;
  // Fetch would answer an empty list with SUCCESS and no games, which would then end as NOT_EXISTS
  // below.
  if (gameIds.empty()) co_return Result{{}, UNKNOWN_ERROR, "The games list cannot be empty"};
  const auto found = co_await ContestGames::Instance()->Fetch(gameIds, token);
  if (found.Code != SUCCESS) co_return Passed<Result>(found);
  // Only finding nothing at all is a failure. Asked for g1 and g2 when just g1 is known, the
  // method answers g1 with SUCCESS.
  if (found.Value.empty())
    co_return Result{{},
                     NOT_EXISTS,
                     gameIds.size() == 1 ? "The contest game you are trying to get do not exist"
                                         : "Some contest games you are trying to get does not exist"};
  Result result{{}, SUCCESS};
  for (const IContestGameInfo& game : found.Value) result.Value[game.Id] = game;
  co_return operation.Succeeded(std::move(result));
}

// The user's entry is found by a request that names both user and contest. Having none is no failure.
static Task<Reply<ContestInstancesDTO<DetailedEntryDTO>>> FindEntry(std::string contestId,
                                                                    std::stop_token token) {
  SimpleRequest request;
  // The callers need only the contest, so the fields are named by hand; other members of
  // DetailedEntryDTO aren't asked for and mustn't be relied on.
  request.SelectFields = {"id", "contest_definition_id", "contest_definition"};
  request.FilterFields["profile_id"] = ProfileManager::GetCurrentId();
  request.FilterFields["contest_definition_id"] = contestId;
  return Call<ContestInstancesDTO<DetailedEntryDTO>>(Asks(FIND_ENTRIES_ENDPOINT), request, token);
}

Task<ServiceResult<std::vector<IContestGameInfo>, JoinedContestScheduleResultCode>>
ContestsService::GetJoinedContestScheduleInfo(std::string contestId, std::stop_token token) {
  ContestOperation operation("GetJoinedContestScheduleInfo");
  using enum JoinedContestScheduleResultCode;
  using Result = ServiceResult<std::vector<IContestGameInfo>, JoinedContestScheduleResultCode>;
  static constexpr char FAILURE[] = "Failed to get upcoming contest schedule: ";
  if (contestId.empty()) co_return Result{.Message = "The contest id cannot be null"};

  const auto games = ContestGames::Instance();
  ContestGames::Early early = games->FetchEarly({contestId}, token);
  const auto reply = co_await FindEntry(contestId, token);
  if (!reply) co_return Refused<Result>(reply, FAILURE);
  const auto& entries = reply.Data->Instances;
  // Without an entry, or with one whose state comes before ENROLLING, the schedule is empty, and
  // that counts as SUCCESS.
  if (entries.empty() || entries.front().GetState() < ContestState::ENROLLING) co_return Result{{}, SUCCESS};
  const Ids gameIds = RememberGames({*entries.front().ContestDefinition});
  const auto found = co_await games->FetchRest(std::move(early), gameIds, token);
  if (found.Code != ContestGamesResultCode::SUCCESS) co_return Passed<Result>(found, FAILURE);
  // The answer may be an early one with games that the contest has since dropped, so gameIds goes
  // along to choose by.
  co_return operation.Succeeded(Result{GamesOf(gameIds, found.Value), SUCCESS});
}

// ---- Prizes

Task<ServiceResult<ContestPrizes, ContestPrizesResultCode>> ContestsService::GetContestPrizesInfo(
    std::string contestId, bool joined, std::stop_token token) {
  ContestOperation operation("GetContestPrizesInfo");
  using enum ContestPrizesResultCode;
  using Result = ServiceResult<ContestPrizes, ContestPrizesResultCode>;
  static constexpr char FAILURE[] = "Failed to get contest prizes: ";
  std::optional<DetailedContestDefinitionDTO> contest;
  // FindEligible asks for states up to FINAL only. The contest of a joined user is read from the
  // entry instead, so that a cancelled one can be found too.
  if (joined) {
    const auto reply = co_await FindEntry(contestId, token);
    if (!reply) co_return Refused<Result>(reply, FAILURE);
    if (!reply.Data->Instances.empty()) contest = reply.Data->Instances.front().ContestDefinition;
  } else {
    const auto reply = co_await FindEligible({contestId}, token);
    if (!reply) co_return Refused<Result>(reply, FAILURE);
    if (!reply.Data->Definitions.empty()) contest = reply.Data->Definitions.front();
  }
  // A user who has joined can see the prizes even after the contest is over or cancelled, others
  // only up to IN_PROGRESS. Being full doesn't matter here, unlike in IsOpen.
  const ContestState latest = joined ? ContestState::CANCELLED : ContestState::IN_PROGRESS;
  if (!contest || !contest->IsBetween(ContestState::ENROLLING, latest))
    co_return Result{{}, NOT_EXISTS, "The contests you are trying to get do not exist"};
  co_return operation.Succeeded(Result{PrizesOf(contest->PrizeBuckets), SUCCESS});
}
}  // namespace Corvid
