// What ContestsService tells of points and places.
#include "app/contests/ContestReply.h"
#include "app/contests/ContestsService.h"

namespace Corvid {
// ---- Scoring

Task<ServiceResult<std::shared_ptr<const IContestScoringInfo>, ContestScoringResultCode>>
ContestsService::GetContestScoringInfo(std::string contestId, std::stop_token token) {
  ContestOperation operation("GetContestScoringInfo");
  using enum ContestScoringResultCode;
  using Result = ServiceResult<std::shared_ptr<const IContestScoringInfo>, ContestScoringResultCode>;
  // An empty id is answered at once, before any request goes out.
  if (contestId.empty()) co_return Result{.Message = "The contest id can not be null"};
  auto found = co_await FindEntries<ScoredEntryDTO, ContestScoringResultCode>(
      {contestId}, "Failed to get contest scoring: ", token);
  // A failed search is handed on here, before its value is moved from and made into scoring info.
  if (found.Code != SUCCESS) co_return Passed<Result>(found);
  // One id was asked for, so the front of what is made is the whole answer.
  const auto made = co_await operation.Make(std::move(found.Value), MakeScoringInfo);
  co_return operation.Succeeded(Result{made.front(), SUCCESS}, token);
}

// Mirrors the nesting of the reply: the object under "scoring_rubric" has a "rubric" of its own,
// and that inner one fills EventsScoring.
struct ContestEventsScoringResponseDTO {
  IContestEventsScoringInfo ScoringRubric;
};
RECORD(IContestEventsScoringInfo, FIELD(EventsScoring, "rubric"))
RECORD(ContestEventsScoringResponseDTO, FIELD(ScoringRubric, "scoring_rubric"))

Task<ServiceResult<IContestEventsScoringInfo, ContestEventsScoringResultCode>>
ContestsService::GetContestEventsScoringInfo(std::string rubricId, std::stop_token token) {
  ContestOperation operation("GetContestEventsScoringInfo");
  using Result = ServiceResult<IContestEventsScoringInfo, ContestEventsScoringResultCode>;
  SimpleRequest request;
  // Only these two fields are requested, though EventsScoring is the only one that is read from
  // the reply.
  request.SelectFields = {"id", "rubric"};
  request.FilterFields["id"] = rubricId;
  auto reply = co_await Call<ContestEventsScoringResponseDTO>(Asks("contests://scoring_rubrics/find_one"),
                                                              request, token);
  if (!reply) co_return Refused<Result>(reply, "Failed to get the scoring rubric: ");
  // An entry under an empty key names no event, so it is taken out before callers see the rubric.
  // Without such an entry this does nothing. The reply has been checked by now, so Data may be
  // read.
  reply.Data->ScoringRubric.EventsScoring.erase("");
  co_return operation.Succeeded(
      Result{std::move(reply.Data->ScoringRubric), ContestEventsScoringResultCode::SUCCESS});
}

// ---- Standings

struct StandingUserDTO {
  std::string UserName;
};
struct StandingCustomizationDTO {
  std::string Avatar;
};
struct StandingProfileDTO {
  StandingUserDTO User;
  StandingCustomizationDTO CustomizationInstance;
};
// The order of the fields matters: MakeStandingsInfo unpacks them by position. Rank and Score are
// optional, so that a missing one can be told from a real 0.
struct StandingEntryDTO {
  std::optional<int> Rank;
  std::string ProfileId;
  std::optional<double> Score;
  StandingProfileDTO Profile;
};
// Page starts at 0, which is no valid page. A reply that leaves it out is therefore turned down by
// the check in GetStandings.
struct ContestLeaderboardDTO {
  std::vector<StandingEntryDTO> Entries;
  int Page = 0, TotalCount = 0;
};
struct ContestStandingsDTO {
  ContestLeaderboardDTO Leaderboard;
};
RECORD(StandingUserDTO, FIELD(UserName, "user_name"))
RECORD(StandingCustomizationDTO, FIELD(Avatar, "avatar"))
RECORD(StandingProfileDTO, FIELD(User, "user"), FIELD(CustomizationInstance, "customization_instance"))
RECORD(StandingEntryDTO, FIELD(Rank, "rank"), FIELD(ProfileId, "profile_id"), FIELD(Score, "score"),
       FIELD(Profile, "profile"))
RECORD(ContestLeaderboardDTO, FIELD(Entries, "entries"), FIELD(Page, "page"),
       FIELD(TotalCount, "total_count"))
RECORD(ContestStandingsDTO, FIELD(Leaderboard, "leaderboard"))

// Standings are asked for by the page's number, or by a profile that is to be on it.
struct ContestStandingsGotoRequestDTO : SortedRequest {
  // Pages count from 1. FilterType goes out as "following" or "all".
  int Page = 1, PageCount = 0;
  std::string FilterType;
};
// Has no page number: which page holds the profile is learned from the Page of the reply.
struct ContestStandingsJumpRequestDTO : SortedRequest {
  std::string JumpToProfileId;
  int PageCount = 0;
};
RECORD(ContestStandingsGotoRequestDTO, FIELD(Page, "page"), FIELD(PageCount, "page_count"),
       FIELD(FilterType, "filter_type"), BASE(SortedRequest))
RECORD(ContestStandingsJumpRequestDTO, FIELD(JumpToProfileId, "jump_to_profile_id"),
       FIELD(PageCount, "page_count"), BASE(SortedRequest))

using StandingsResult =
    ServiceResult<std::shared_ptr<const IContestStandingsInfo>, ContestStandingsResultCode>;

// Serves both kinds of request, which need only share the FilterFields and Sorts of SortedRequest.
// The request is taken by value, so the filters set here don't show in the caller's copy.
template <class Request>
static Task<Reply<ContestStandingsDTO>> GetContestLeaderboard(std::string endpoint, Request request,
                                                              std::string contestId, std::string season,
                                                              std::stop_token token) {
  // These three together pick one leaderboard: that of a contest, in a season, with the contest's
  // id as its source. The season is the joined text that GetStandings builds, not a bare number.
  request.FilterFields = {{"type", "contest"},
                          {"subtype", boost::json::string(season)},
                          {"source", boost::json::string(contestId)}};
  request.Sorts = {{{"rank_order", true}}};
  return Call<ContestStandingsDTO>(Asks(std::move(endpoint)), request, token);
}

// Joins two replies: the contest, the reward and one's own standing come from the entry, the rows
// and totals from the leaderboard. The reply has no page count, so the requested one is passed in.
static std::shared_ptr<const IContestStandingsInfo> MakeStandingsInfo(
    const PlainEntryDTO& entry, const ContestLeaderboardDTO& leaderboard, int pageCount) {
  auto info = std::make_shared<IContestStandingsInfo>();
  info->ContestInfo = MakeContestInfo(*entry.ContestDefinition, entry.SwapCount);
  info->RewardState = RewardStateOf(entry, entry.GetState());
  IStandingsInfo& standings = info->StandingsInfo;
  standings.Page = leaderboard.Page;
  standings.PageCount = pageCount;
  standings.PlayerCount = leaderboard.TotalCount;
  // Taken from the entry and not searched for in the rows, so it is there even when the page shown
  // doesn't include the user.
  standings.MyStanding = StandingOf(entry, entry.GetState());
  // The names bind by position to Rank, ProfileId, Score and Profile. Reordering StandingEntryDTO
  // without changing this line would mix them up or fail to compile.
  for (const auto& [rank, profileId, score, profile] : leaderboard.Entries)
    standings.Standings.push_back(
        {{rank, score}, profileId, profile.User.UserName, profile.CustomizationInstance.Avatar});
  return info;
}

// The contest and its leaderboard are asked for side by side when the season is known.
template <class Request>
static Task<StandingsResult> GetStandings(std::string seasonType, int season, std::string contestId,
                                          std::string endpoint, Request request, std::stop_token token) {
  using enum ContestStandingsResultCode;
  ContestOperation operation("GetContestStandingsInfo");
  static constexpr char FAILURE[] = "Failed to get contest standings: ";
  // Joins the type and the number of a season: "regular" and 3 give "regular_3".
  const auto subtype = [](const std::string& type, int number) {
    return type + "_" + std::to_string(number);
  };
  const int pageCount = request.PageCount;

  // The task is kept and awaited further down, so that the leaderboard can be requested meanwhile.
  // Its message prefix is empty because Passed adds FAILURE later.
  const auto finding =
      FindEntries<PlainEntryDTO, ContestStandingsResultCode>({contestId}, "", token, ContestState::PENDING);
  // Stays empty when the caller gave no season type. That is the sign below that the contest has
  // to be read first.
  std::optional<Task<Reply<ContestStandingsDTO>>> ranking;
  if (!seasonType.empty())
    ranking = GetContestLeaderboard(endpoint, request, contestId, subtype(seasonType, season), token);
  const auto found = co_await finding;
  // If the contest can't be had, a leaderboard that was already requested is left unread.
  if (found.Code != SUCCESS) co_return Passed<StandingsResult>(found, FAILURE);
  const PlainEntryDTO& entry = found.Value.front();
  // Both parts of the season now come from the contest's definition. A number passed along with an
  // empty type is ignored.
  if (!ranking) {
    const ContestDefinitionDTO& contest = *entry.ContestDefinition;
    ranking = GetContestLeaderboard(endpoint, request, contestId, subtype(contest.SeasonType, contest.Season),
                                    token);
  }
  const auto ranked = co_await *ranking;
  if (!ranked) co_return Refused<StandingsResult>(ranked, FAILURE);
  // A page below 1 means that the reply holds no usable standings, even though the call itself
  // succeeded.
  if (ranked.Data->Leaderboard.Page < 1)
    co_return StandingsResult{{}, NOT_EXISTS, "Invalid response pagination"};
  co_return operation.Succeeded(
      StandingsResult{MakeStandingsInfo(entry, ranked.Data->Leaderboard, pageCount), SUCCESS}, token);
}

// Not a coroutine: it fills the request and returns the task of GetStandings, which takes its
// arguments by value and so doesn't depend on the locals here.
Task<StandingsResult> ContestsService::GetContestStandingsInfo(std::string seasonType, int season,
                                                               std::string contestId,
                                                               ContestStandingsInfoFilterType filter,
                                                               int page, int pageCount,
                                                               std::stop_token token) {
  ContestStandingsGotoRequestDTO request;
  request.Page = page;
  request.PageCount = pageCount;
  // Every filter but FOLLOWING is sent as "all", so a new enumerator would need its own case here.
  request.FilterType = filter == ContestStandingsInfoFilterType::FOLLOWING ? "following" : "all";
  return GetStandings(std::move(seasonType), season, std::move(contestId),
                      "leaderboards://leaderboard_entries/get", std::move(request), std::move(token));
}

// Differs from the overload above in the request and the endpoint: the profile decides the page.
// Season handling, checks and result are shared through GetStandings.
Task<StandingsResult> ContestsService::GetContestStandingsInfo(std::string seasonType, int season,
                                                               std::string contestId, std::string profileId,
                                                               int pageCount, std::stop_token token) {
  ContestStandingsJumpRequestDTO request;
  request.JumpToProfileId = std::move(profileId);
  request.PageCount = pageCount;
  return GetStandings(std::move(seasonType), season, std::move(contestId),
                      "leaderboards://leaderboard_entries/jump_to", std::move(request), std::move(token));
}
}  // namespace Corvid
