/*
 * Fetches the heat index tiers and pages of the leaderboard of players ranked by it. Tiers that
 * arrive are kept in tierLookup, which later lookups read without a request; StartupAsync fills it
 * first, and GetKnownTiersAsync fills it on demand. Leaderboard pages are not kept. Results come
 * as a Fetched with a value or an error text, and having neither is possible too, for instance
 * after a cancelled request.
 */
#include "app/contests/HeatIndexManager.h"

#include "app/core/config/FeatureStateSettings.h"
#include "app/core/log/AppLog.h"
#include "app/net/Call.h"
#include "app/net/Request.h"
#include "engine/base/records/FieldList.h"
#include "engine/base/text/Format.h"

namespace Corvid {
constexpr char FIND_HEAT_INDEX_TIERS_ENDPOINT[] = "contests://contest_heat_index_tiers/find_active";
constexpr char FIND_HEAT_INDEX_LEADERBOARDS_ENDPOINT[] = "leaderboards://leaderboard_entries/get";

// Optional, so that a reply without the list differs from one with an empty list. The first gives
// no value, the second an empty set of tiers.
struct ContestHeatIndexDTO {
  std::optional<std::vector<IHeatIndexTierInfo>> Tiers;
};
RECORD(IHeatIndexTierInfo, FIELD(Id, "id"), FIELD(App, "app"), FIELD(DisplayName, "display_name"),
       FIELD(LowerBounds, "lower_bound"), FIELD(UpperBounds, "upper_bound"),
       FIELD(HeatMultiplier, "heat_multiplier"), FIELD(ColorNumber, "color"), FIELD(Icon, "icon"),
       FIELD(SortOrder, "sort_order"), FIELD(IsActive, "is_active"))
RECORD(ContestHeatIndexDTO, FIELD(Tiers, "contest_heat_index_tiers"))

// The player stands in records of their own.
struct ContestPlayerData {
  std::string Id, FullName, Position, PrimaryPosition, TeamId;
};
struct HeatIndexMetaData {
  ContestPlayerData ContestPlayer;
  std::string HeatIndexTier;
};
// Adds the nested "meta" record to the public entry. WithPlayer copies what is in it into the flat
// fields that callers read.
struct HeatIndexLeaderboardEntryDTO : IContestHeatIndexLeaderboardEntryInfo {
  HeatIndexMetaData Meta;
};
struct HeatIndexLeaderboardDTO {
  std::vector<HeatIndexLeaderboardEntryDTO> Entries;
  int TotalCount = 0;
};
struct ContestHeatIndexLeaderboardDTO {
  HeatIndexLeaderboardDTO Leaderboard;
};
RECORD(ContestPlayerData, FIELD(Id, "id"), FIELD(FullName, "full_name"), FIELD(Position, "position"),
       FIELD(PrimaryPosition, "primary_position"), FIELD(TeamId, "team_id"))
RECORD(HeatIndexMetaData, FIELD(ContestPlayer, "contest_player"), FIELD(HeatIndexTier, "heat_index_tier"))
RECORD(HeatIndexLeaderboardEntryDTO, FIELD(Id, "id"), FIELD(App, "app"), FIELD(ProfileId, "profile_id"),
       FIELD(Type, "type"), FIELD(SubType, "subtype"), FIELD(Source, "source"), FIELD(Score, "score"),
       FIELD(Rank, "rank"), FIELD(RankOrder, "rank_order"), FIELD(ModifiedAt, "modified_at"),
       FIELD(CreatedAt, "created_at"), FIELD(Meta, "meta"))
RECORD(HeatIndexLeaderboardDTO, FIELD(Entries, "entries"), FIELD(TotalCount, "total_count"))
RECORD(ContestHeatIndexLeaderboardDTO, FIELD(Leaderboard, "leaderboard"))

// ---- Tiers

std::string IHeatIndexTierInfo::GetColorHex() const {
  // Pads to six digits, so that small numbers keep their leading zeros: 255 gives "#0000ff".
  return fmt::format("#{:06x}", unsigned(ColorNumber));
}

Color IHeatIndexTierInfo::GetColor() const {
  // A number outside 0 to 0xFFFFFF is no RGB colour and is shown as CLEAR.
  return ColorNumber >= 0 && ColorNumber <= 0xFFFFFF ? Color::FromNumber(ColorNumber) : CLEAR;
}

std::string IHeatIndexTierInfo::GetBonusPercentage() const {
  // The bonus is what the multiplier adds to 1: 1.25 gives "+25%". Halves go to the even
  // neighbour, so 1.125, which is 12.5 percent, gives "+12%", and 1.375 gives "+38%".
  return Format("+{0}%", int(Round((double(HeatMultiplier) - 1) * 100, 0, Half::Even)));
}

std::optional<bool> HeatIndexManager::IsEnabled() const {
  return FeatureStateSettings::IsOn(FeatureStateSettings::FEATURE_KEY_HEATINDEX);
}

Task<bool> HeatIndexManager::StartupAsync() {
  const bool isLoaded = co_await tiers.Fetch([this] { return FetchTiers(); });
  // This is also reached when the feature is off, since GetHeatIndexTiersAsync then returns no
  // value.
  if (!isLoaded) AppLog::LogError("No Heat Index Tiers data found");
  co_return isLoaded;
}

Task<bool> HeatIndexManager::FetchTiers() {
  // Success means that a list came, even an empty one.
  co_return (co_await GetHeatIndexTiersAsync()).Value.has_value();
}

// Looks only among the tiers already fetched and never sends a request. A missing manager, an
// empty id and an unknown id all give a null tier with the same message.
HeatIndexManager::CachedTier HeatIndexManager::GetCachedHeatTier(const std::string& id) {
  const Ref<HeatIndexManager> manager = Instance();
  if (manager && !id.empty() && manager->tierLookup.contains(id)) return {manager->tierLookup.at(id), ""};
  return {nullptr, "No Heat Index Tier found with ID " + id};
}

// Follows the order of tierLookup. SortOrder is not consulted, so callers who need that order have
// to sort.
std::vector<HeatTier> HeatIndexManager::GetAllHeatTier() const {
  std::vector<HeatTier> tiers;
  for (const auto& [id, tier] : tierLookup) tiers.push_back(tier);
  return tiers;
}

Task<HeatIndexManager::Fetched<HeatTiers>> HeatIndexManager::GetHeatIndexTiersAsync(std::stop_token token) {
  Fetched<HeatTiers> fetched;
  // A setting that isn't known yet counts as off.
  if (!IsEnabled().value_or(false)) {
    AppLog::LogWarning(
        "Heat Index not supported on this app at this time, if this is an error check FeatureStateSettings");
    co_return fetched;
  }
  const auto reply = co_await Call<ContestHeatIndexDTO>(Asks(FIND_HEAT_INDEX_TIERS_ENDPOINT), PagedRequest(),
                                                        token, "Heat Index request");
  // Cancelling is no error, so the text stays empty and the caller sees neither value nor error.
  if (!reply && !reply.IsCancelled())
    fetched.Error = "Heat Index request returned an error! " + reply.Message;
  if (!reply || !reply.Data->Tiers) co_return fetched;
  // Done before the loop, so that an empty list still counts as a value.
  fetched.Value.emplace();
  // The result and tierLookup share one object per tier. A tier with a known id is replaced, while
  // older tiers that this reply doesn't name stay in the lookup.
  for (const IHeatIndexTierInfo& tier : *reply.Data->Tiers)
    tierLookup[tier.Id] = (*fetched.Value)[tier.Id] = std::make_shared<IHeatIndexTierInfo>(tier);
  // Raised after the lookup is filled, so that listeners can already find the new tiers.
  TiersCame.Raise();
  co_return fetched;
}

Task<HeatIndexManager::Fetched<HeatTiers>> HeatIndexManager::GetKnownTiersAsync(std::stop_token token) {
  // Asks only while nothing is known. If the server had no tiers, the next call asks again.
  if (tierLookup.empty()) co_return co_await GetHeatIndexTiersAsync(std::move(token));
  co_return Fetched<HeatTiers>{tierLookup, ""};
}

// ---- The leaderboard

static IContestHeatIndexLeaderboardEntryInfo WithPlayer(const HeatIndexLeaderboardEntryDTO& record) {
  // Copies only the base part of the record and leaves Meta behind, which is why its fields are
  // carried over one by one.
  IContestHeatIndexLeaderboardEntryInfo entry = record;
  const ContestPlayerData& player = record.Meta.ContestPlayer;
  entry.ContestPlayerDataId = player.Id;
  entry.ContestPlayerDataFullName = player.FullName;
  entry.ContestPlayerPosition = player.Position;
  entry.ContestPlayerPrimaryPosition = player.PrimaryPosition;
  entry.ContestPlayerTeamId = player.TeamId;
  entry.HeatTierIndex = record.Meta.HeatIndexTier;
  return entry;
}

Task<HeatIndexManager::Fetched<HeatIndexManager::LeaderboardPage>>
HeatIndexManager::GetLeaderboardEntriesAsync(int page, int pageCount, std::vector<std::string> tierIds,
                                             std::stop_token token) {
  PagedRequest request;
  request.Page = page;
  request.PageCount = pageCount;
  request.AddAppFilter();
  request.AddFilter("type", "contest_player");
  request.AddFilter("subtype", "heat_index");
  request.AddFilter("source", "overall");
  // Without tier ids there is no such filter, and entries of every tier are returned.
  if (!tierIds.empty()) request.AddFilter("heat_index_tier", tierIds);

  Fetched<LeaderboardPage> fetched;
  const auto reply = co_await Call<ContestHeatIndexLeaderboardDTO>(
      Asks(FIND_HEAT_INDEX_LEADERBOARDS_ENDPOINT), request, token, "Heat Index Leaderboard request");
  if (!reply && !reply.IsCancelled())
    fetched.Error = "Heat Index Leaderboard request returned an error! " + reply.Message;
  if (!reply) co_return fetched;
  // The total reported by the server for the leaderboard, which can be larger than the number of
  // entries on this page.
  fetched.Value.emplace().TotalCount = reply.Data->Leaderboard.TotalCount;
  for (const HeatIndexLeaderboardEntryDTO& entry : reply.Data->Leaderboard.Entries)
    fetched.Value->Entries.push_back(WithPlayer(entry));
  co_return fetched;
}
}  // namespace Corvid
