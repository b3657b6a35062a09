/*
 * Fetches games and their scores and joins both into IContestGameInfo records. Scores go by a key
 * that the game record tells, so for games not seen before Fetch has to await the games before it
 * can ask for scores. Two caches shorten this: externalGameKeyCache lets Fetch ask for both at
 * once, and contestGameIdCache, filled by Remember, lets FetchEarly start before the contest
 * itself has arrived. FetchRest then decides whether the early answer will do.
 */
#include "app/contests/ContestGames.h"

#include <algorithm>
#include <unordered_set>

#include "app/contests/ContestReply.h"
#include "app/net/Call.h"
#include "app/net/Request.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
struct ContestGameDTO {
  std::string Id;
  DateTime StartTime = DateTime::Greatest();
  std::string Status, AwayName, AwayExternalTeamKey, HomeName, HomeExternalTeamKey, ExternalGameKey;

  bool HasBegun() const { return Status == "in_progress" || Status == "finished"; }
};
struct ContestGamesResponseDTO {
  std::vector<ContestGameDTO> Games;
};

struct GameStat {
  std::string ExternalGameKey;
  std::optional<int> HomeScore, AwayScore;
  std::string Status;
};
struct ContestGamesStatisticsResponseDTO {
  std::vector<GameStat> GameStats;
};

RECORD(ContestGameDTO, FIELD(Id, "id"), FIELD(StartTime, "start_time"), FIELD(Status, "status"),
       FIELD(AwayName, "away_name"), FIELD(AwayExternalTeamKey, "away_external_team_key"),
       FIELD(HomeName, "home_name"), FIELD(HomeExternalTeamKey, "home_external_team_key"),
       FIELD(ExternalGameKey, "external_game_key"))
RECORD(ContestGamesResponseDTO, FIELD(Games, "games"))
RECORD(GameStat, FIELD(ExternalGameKey, "external_game_key"), FIELD(HomeScore, "home_score"),
       FIELD(AwayScore, "away_score"), FIELD(Status, "status"))
RECORD(ContestGamesStatisticsResponseDTO, FIELD(GameStats, "game_stats"))

static std::vector<std::string> WithoutRepeats(const std::vector<std::string>& ids) {
  std::vector<std::string> distinct;
  std::unordered_set<std::string> seen;
  // insert tells whether the id is new, so the first of equal ids keeps its place: b, a, b gives
  // b, a.
  for (const std::string& id : ids)
    if (!id.empty() && seen.insert(id).second) distinct.push_back(id);
  return distinct;
}

static Task<Reply<ContestGamesResponseDTO>> FindGames(std::vector<std::string> gameIds,
                                                      std::stop_token token) {
  SortedRequest request;
  request.SelectFields = SelectFieldsOf<ContestGameDTO>();
  request.FilterFields["id"] = boost::json::value_from(gameIds);
  // The id settles the order of games that start at the same time.
  request.Sorts = {{{"start_time", true}, {"id", true}}};
  return Call<ContestGamesResponseDTO>(Asks("contests://games/find"), request, token);
}

static Task<Reply<ContestGamesStatisticsResponseDTO>> FindScores(std::vector<std::string> externalKeys,
                                                                 std::stop_token token) {
  SimpleRequest request;
  request.SelectFields = SelectFieldsOf<GameStat>();
  request.FilterFields["external_game_key"] = boost::json::value_from(externalKeys);
  return Call<ContestGamesStatisticsResponseDTO>(Asks("statistics://game_stats/find"), request, token);
}

static IContestGameInfo MakeGameInfo(const ContestGameDTO& game, const std::vector<GameStat>& scores) {
  IContestGameInfo info{.Id = game.Id,
                        .State = ContestGameStateOf(game.Status),
                        .Time = game.StartTime,
                        .HomeTeamName = game.HomeName,
                        .HomeTeamKey = game.HomeExternalTeamKey,
                        .VisitingTeamName = game.AwayName,
                        .VisitingTeamKey = game.AwayExternalTeamKey};
  const auto score = std::ranges::find(scores, game.ExternalGameKey, &GameStat::ExternalGameKey);
  // Scores may have been requested by remembered keys, before it was known which games have begun,
  // so a score for a game that hasn't is ignored here. The test for an empty key keeps a game
  // without one from matching a score without one.
  if (game.ExternalGameKey.empty() || !game.HasBegun() || score == scores.end()) return info;
  info.State = ContestGameStateOf(score->Status);
  const bool isScored = info.State == ContestGameState::LIVE || info.State == ContestGameState::FINISHED;
  // Half a score isn't passed on: with 3 for the home team and nothing for the visitors, Score
  // stays empty.
  if (isScored && score->HomeScore && score->AwayScore) info.Score = {*score->HomeScore, *score->AwayScore};
  return info;
}

// One unknown key spoils the whole list, as the request would miss that game's score. A key
// remembered as empty is known and just left out: g1 with k1 and g2 with an empty key give k1.
std::optional<ContestGames::Ids> ContestGames::FindExternalKeys(const Ids& gameIds) {
  Ids keys;
  for (const std::string& id : gameIds) {
    const std::optional<std::string> key = externalGameKeyCache.TryGetValue(id);
    if (!key) return std::nullopt;
    if (!key->empty()) keys.push_back(*key);
  }
  return keys.empty() ? std::nullopt : std::optional(keys);
}

Task<ContestGames::Found> ContestGames::Fetch(Ids gameIds, std::stop_token token) {
  gameIds = WithoutRepeats(gameIds);
  if (gameIds.empty()) co_return Found{{}, ContestGamesResultCode::SUCCESS};

  const std::optional<Ids> knownKeys = FindExternalKeys(gameIds);
  std::optional<Task<Reply<ContestGamesStatisticsResponseDTO>>> scoring;
  if (knownKeys) scoring = FindScores(*knownKeys, token);
  const auto games = co_await FindGames(gameIds, token);
  if (!games) co_return Refused<Found>(games, "Failed to get upcoming contest games info: ");

  Ids begun;
  for (const ContestGameDTO& game : games.Data->Games) {
    // Empty keys are remembered too, or FindExternalKeys would take such a game for an unknown
    // one.
    externalGameKeyCache.Add(game.Id, game.ExternalGameKey);
    if (game.HasBegun()) begun.push_back(game.ExternalGameKey);
  }
  begun = WithoutRepeats(begun);
  // If the scores weren't requested ahead, the games now tell the keys. When none has begun, there
  // is no second request.
  if (!scoring && !begun.empty()) scoring = FindScores(begun, token);
  std::vector<GameStat> scores;
  if (scoring) {
    auto reply = co_await *scoring;
    if (!reply) co_return Refused<Found>(reply, "Failed to get upcoming contest games scores info: ");
    scores = std::move(reply.Data->GameStats);
  }

  Found found{{}, ContestGamesResultCode::SUCCESS};
  for (const ContestGameDTO& game : games.Data->Games)
    if (!game.Id.empty()) found.Value.push_back(MakeGameInfo(game, scores));
  co_return found;
}

void ContestGames::Remember(const std::string& contestId, const Ids& gameIds) {
  if (!contestId.empty()) contestGameIdCache.Add(contestId, gameIds);
}

ContestGames::Early ContestGames::FetchEarly(const Ids& contestIds, std::stop_token token) {
  Early early;
  for (const std::string& id : contestIds) {
    const Ids known = contestGameIdCache.Get(id);
    early.GameIds.insert(early.GameIds.end(), known.begin(), known.end());
  }
  // Without known games no request is made and Games stays empty, which sends FetchRest straight
  // to Fetch.
  if (!early.GameIds.empty()) early.Games = Fetch(early.GameIds, std::move(token));
  return early;
}

static bool Includes(const std::vector<std::string>& all, const std::vector<std::string>& ids) {
  return std::ranges::all_of(ids, [&](const std::string& id) { return std::ranges::count(all, id) > 0; });
}

// An early fetch that failed is repeated without the games that the contest no longer has: one of these may
// be the reason.
Task<ContestGames::Found> ContestGames::FetchRest(Early early, Ids gameIds, std::stop_token token) {
  // With early games g1, g2, g3 and a contest that has g1 and g2, the early answer serves, g3
  // included, so callers must pick out their own. If the contest has a new g4, all its games are
  // fetched afresh. An early failure is final when the early ids held nothing extra, as the same
  // games would only be asked for again.
  if (early.Games && Includes(early.GameIds, gameIds)) {
    Found found = co_await *early.Games;
    if (found.Code == ContestGamesResultCode::SUCCESS || Includes(gameIds, early.GameIds)) co_return found;
  }
  co_return co_await Fetch(std::move(gameIds), std::move(token));
}
}  // namespace Corvid
