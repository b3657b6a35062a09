/*
 * Keeps the choice of filter, order and seasons in the app's settings and reads it back. Load
 * starts from the seasons that the configuration lists now and lays the stored choice over them,
 * so seasons that have since been dropped vanish and new ones get a value. Save writes the three
 * parts separately, the seasons as a JSON list of key and value pairs. Two choices are compared by
 * what they show, not by how they are stored.
 */
#include "app/contests/joined/JoinedContestsChoice.h"

#include <algorithm>

#include "app/core/config/ConfigManager.h"
#include "app/core/log/AppLog.h"
#include "app/core/settings/AppSettings.h"
#include "engine/base/records/FieldList.h"
#include "engine/base/records/Record.h"

namespace Corvid {
using SeasonsFilter = JoinedContestsChoice::SeasonsFilter;

// One season in the stored list. The field names must match the keys that Save writes.
struct SerializableKeyValuePair {
  int Key = 0;
  bool Value = false;
};
RECORD(SerializableKeyValuePair, FIELD(Key, "Key"), FIELD(Value, "Value"))

// By default only the latest seasons are shown.
static SeasonsFilter GetDefaultSeasons() {
  const std::vector<int> seasons = ConfigManager::GetArray<int>(ConfigSection::Config, "ContestSeasonFilter");
  // A negative count is taken as 0, which hides every season by default.
  const int shownCount =
      std::max(0, ConfigManager::Get(ConfigSection::Config, "ContestSeasonFilterDefaultCount", 1));
  SeasonsFilter filter;
  // The last seasons in the configuration are the shown ones. For 2021, 2022, 2023 and a count of
  // 1, place 2 passes 2 >= 3 - 1 and 2023 is shown; places 1 and 0 fail. Going backwards enters
  // 2023 first.
  for (int place = int(seasons.size()) - 1; place >= 0; --place)
    filter[seasons[size_t(place)]] = place >= int(seasons.size()) - shownCount;
  return filter;
}

static SeasonsFilter With(SeasonsFilter filter, bool shown) {
  for (auto entry = filter.begin(); entry != filter.end(); ++entry) entry.value() = shown;
  return filter;
}

// A new season follows what was chosen for all others, if that was the same for several.
static SeasonsFilter LoadSeasons() {
  const auto& stored = AppSettings::JoinedContestsSeasonsFilter;
  SeasonsFilter filter = GetDefaultSeasons();
  if (!stored.Exists()) return filter;
  const std::string text = stored.GetValue();
  // A stored empty text is not the same as no stored value: it hides all seasons, where the latter
  // gives the defaults.
  if (text.empty()) return With(filter, false);
  const std::optional<Json> json = ParseJson(text);
  if (!json || !json->is_array()) {
    AppLog::LogError(
        "JoinedContestsController failed to load the seasons filter because of an error: it is no list");
    return With(filter, false);
  }
  if (filter.empty()) {
    stored.Clear();
    return filter;
  }
  std::vector<SerializableKeyValuePair> saved;
  // An entry that can't be read becomes season 0, hidden. It still counts in the comparisons
  // below.
  for (const Json& entry : json->get_array())
    saved.push_back(ReadJson<SerializableKeyValuePair>(entry).value_or(SerializableKeyValuePair()));
  const auto shownCount = std::ranges::count(saved, true, &SerializableKeyValuePair::Value);
  // If 2021 and 2022 were both stored as shown, a new 2023 is shown too. With a single stored
  // season there is no such pattern, and a new one keeps its default.
  if (saved.size() > 1 && shownCount == std::ssize(saved)) return With(filter, true);
  if (saved.size() > 1 && shownCount == 0) return With(filter, false);
  for (const auto& [season, shown] : saved)
    if (filter.contains(season)) filter[season] = shown;
  return filter;
}

static std::optional<JoinedContestsInfoFilterType> LoadFilterType() {
  const auto& older = AppSettings::JoinedContestsFilterTypeObsolete;
  const auto& stored = AppSettings::JoinedContestsFilterType;
  if (older.Exists()) {
    // The older setting is carried over only if the newer one has no value yet. It is cleared in
    // either case, so this happens once.
    if (!stored.Exists()) stored.SetValue(int(older.GetValue()));
    older.Clear();
  }
  return ParseEnum<JoinedContestsInfoFilterType>(std::to_string(stored.GetValue()));
}

JoinedContestsChoice JoinedContestsChoice::Load() {
  return {LoadFilterType(), AppSettings::JoinedContestsSortType.GetValue(), LoadSeasons()};
}

void JoinedContestsChoice::Save() const {
  // Having no filter type is stored as -1, since the setting holds a plain number.
  AppSettings::JoinedContestsFilterType.SetValue(FilterType ? int(*FilterType) : -1);
  AppSettings::JoinedContestsSortType.SetValue(SortType);
  if (Seasons.empty()) return AppSettings::JoinedContestsSeasonsFilter.Clear();
  boost::json::array saved;
  for (const auto& [season, shown] : Seasons) saved.push_back({{"Key", season}, {"Value", shown}});
  AppSettings::JoinedContestsSeasonsFilter.SetValue(serialize(saved));
}

std::vector<int> JoinedContestsChoice::GetShownSeasons() const {
  std::vector<int> shownSeasons;
  for (const auto& [season, shown] : Seasons)
    if (shown) shownSeasons.push_back(season);
  return shownSeasons;
}

// Two choices are equal when they show the same seasons: one that is hidden is as good as none.
bool JoinedContestsChoice::operator==(const JoinedContestsChoice& other) const {
  std::vector<int> seasons = GetShownSeasons(), others = other.GetShownSeasons();
  // Vectors compare in order, so both are sorted first. {2023: shown, 2022: hidden} then equals
  // {2023: shown}, since both give just 2023.
  std::ranges::sort(seasons);
  std::ranges::sort(others);
  return FilterType == other.FilterType && SortType == other.SortType && seasons == others;
}
}  // namespace Corvid
