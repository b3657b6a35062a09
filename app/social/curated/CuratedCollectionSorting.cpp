// How the cards of a collection are sorted and filtered. The choice is remembered for each collection.
#include <fmt/ranges.h>

#include "app/collectibles/removable/FilteredPagedRemovableCollectiblesController.h"
#include "app/core/config/ConfigManager.h"
#include "app/core/config/GameConfig.h"
#include "app/core/storage/PlayerPrefSettingsCache.h"
#include "app/core/text/TermLookup.h"
#include "app/services/AnalyticsConstants.h"
#include "app/social/curated/CuratedCollectionController.h"
#include "app/ui/sorting/SortFilterData.h"
#include "engine/base/Singleton.h"

namespace Corvid {
namespace {
using Choice = SimpleSortFilterDataPreference<int>;
using ChoiceCache = PlayerPrefSettingsCache<Choice>;

// Years share one key space with these two, and FilterOf takes a key it doesn't know for a year. A
// new fixed filter therefore needs a case there and a number that can't be a year.
constexpr int AWARDS_FILTER = 0, NEED_FILTER = 1;  // all other keys are years
const PlayerPrefRecord<int> CARD_SORT_FILTER_VERSION("CURATED_COLLECTION_SORT_FILTER_VERSION");

int CountSetting(const char* key) {
  return ConfigManager::Get(ConfigSection::Config, key, 20);
}

// The user's own collections and those of others are remembered apart, each kind with its own
// preference and its own two counts, so choices made for one kind take no room from the other.
struct CollectionChoices : Singleton<CollectionChoices> {
  ChoiceCache Own{PlayerPrefRecord<std::string>("CURATED_COLLECTION_OWN_SORT_FILTER"),
                  CountSetting("CuratedCollectionOwnSortFilterKeepCount"),
                  CountSetting("CuratedCollectionOwnSortFilterSaveCount")};
  ChoiceCache Others{PlayerPrefRecord<std::string>("CURATED_COLLECTION_OTHERS_SORT_FILTER"),
                     CountSetting("CuratedCollectionOthersSortFilterKeepCount"),
                     CountSetting("CuratedCollectionOthersSortFilterSaveCount")};

  static ChoiceCache& Of(bool isOwn) { return isOwn ? Instance()->Own : Instance()->Others; }
};

// Loading is given this function and saving its answer, so both judge by one rule. Unset filters
// and an empty list are the same to it.
bool IsDefault(const Choice& choice) {
  return choice.sort == CuratedCollectionController::DefaultCollectionsSortKey &&
         choice.filters.value_or(std::vector<int>()).empty();
}

struct CardSort {
  const char *Term, *Field;  // without a field: the collection's own order
  bool Ascending = true;
};

// A sort's place in this list is its key. The keys have no gap where an edition lacks a sort.
std::vector<CardSort> OfferedSorts() {
  std::vector<CardSort> sorts{{"Common/DATE_ADDED", nullptr}, {"Common/Parallel", "parallel"}};
  // The setting's name begins with the app's string, so editions can differ, and a missing setting
  // counts as on. With this sort the keys 3, 4 and 5 stand for the count, duplicates rising and
  // duplicates falling; without it these are 2, 3 and 4.
  if (ConfigManager::Get(ConfigSection::Config, GameConfig::GetAppString() + "AffiliationSort", true))
    sorts.push_back({"Common/AFFILIATION", "affiliation"});
  sorts.insert(sorts.end(), {{"Cards/CURRENT_COUNT", "visible_count"},
                             {"Common/DUPLICATES_LOW_TO_HIGH", "duplicates"},
                             {"Common/DUPLICATES_HIGH_TO_LOW", "duplicates", false}});
  return sorts;
}

std::vector<int> OfferedYears() {
  return ConfigManager::GetArray<int>(ConfigSection::Config, "CuratedCollectionYearsFilter", {2020, 2021});
}

// Only what is offered now gets in, marked as active if it was chosen. A stored year 2019 drops
// out when just 2020 and 2021 are offered, and a stored sort key beyond the list marks no sort.
std::shared_ptr<SortFilterData> GenerateCollectiblesSortFilterData(const Choice& choice) {
  const auto data = std::make_shared<SortFilterData>();
  const std::vector<int> chosen = choice.filters.value_or(std::vector<int>());
  const auto offer = [&](int key, const std::string& name) {
    data->AddFilter(key, 0, name, std::ranges::count(chosen, key) > 0);
  };
  const std::vector<CardSort> sorts = OfferedSorts();
  for (int key = 0; key < std::ssize(sorts); ++key)
    data->AddSort(key, TermLookup::Get(sorts[size_t(key)].Term), key == choice.sort);
  offer(AWARDS_FILTER, TermLookup::Get("NavMenu/AWARDS"));
  offer(NEED_FILTER, TermLookup::Get("Cards/COLLECTIBLES_I_NEED"));
  for (const int year : OfferedYears())
    offer(year, TermLookup::Get("Cards/YEAR_FILTER_TEMPLATE", std::to_string(year)));
  return data;
}

std::vector<JsonMap> SortsOf(int sortKey) {
  const std::vector<CardSort> sorts = OfferedSorts();
  // The range is tested before the cast and the access, since a stored key may come from a longer
  // list. Key 0 has no field and gives no sort, which leaves the collection's own order; the last
  // key gives "duplicates" with false.
  if (sortKey < 0 || sortKey >= std::ssize(sorts) || !sorts[size_t(sortKey)].Field) return {};
  const CardSort& sort = sorts[size_t(sortKey)];
  return {{{sort.Field, sort.Ascending}}};
}

// The two fixed keys become flags and the rest is gathered in one list: 0, 2020 and 2021 give
// is_award true and year [2020, 2021].
JsonMap FilterOf(const std::vector<int>& keys) {
  JsonMap filter;
  boost::json::array years;
  for (const int key : keys) {
    if (key == AWARDS_FILTER)
      filter["is_award"] = true;
    else if (key == NEED_FILTER)
      filter["need"] = true;
    else
      years.push_back(key);
  }
  // With no year chosen the field is left out rather than sent as an empty list.
  if (!years.empty()) filter["year"] = std::move(years);
  return filter;
}
}  // namespace

void CuratedCollectionController::InitCollectiblesControllerSortFilterData() {
  // profileId picks the store and collectionId the entry in it, so both must be set before this
  // runs. Where nothing is loaded, a default Choice takes its place.
  const Choice choice =
      CollectionChoices::Of(IsMine(profileId)).LoadSettings(collectionId, IsDefault).value_or(Choice());
  ApplySortFilterData(GenerateCollectiblesSortFilterData(choice));
}

// A sort or filter that is no longer offered is no longer asked for either.
void CuratedCollectionController::ApplySortFilterData(const std::shared_ptr<SortFilterData>& data) {
  collectiblesController->ApplySortFilterData(data, SortsOf(data->GetSortKey()),
                                              FilterOf(data->GetFilterKeys()));
}

void CuratedCollectionController::OnSortFilterChangeSelected(const SortFilterData& chosen) {
  // The filters are set here even if the list is empty, and the event below relies on that when it
  // dereferences them.
  const Choice choice{chosen.GetSortKey(), chosen.GetFilterKeys()};
  // The version is written only when SaveSettings answers true.
  if (CollectionChoices::Of(IsMine(profileId)).SaveSettings(collectionId, choice, IsDefault(choice)))
    CARD_SORT_FILTER_VERSION.SetValue(CollectiblesSortFilterDataVersion);
  // The choice came in by reference, so the controller gets a copy of its own to share.
  ApplySortFilterData(std::make_shared<SortFilterData>(chosen));
  AnalyticsManager::TrackEvent(
      AnalyticsConstants::CURATED_COLLECTION_SORT_FILTER,
      {AnalyticsConstants::PROFILE_ID_EVENT, OthersId(profileId), AnalyticsConstants::COLLECTION_ID,
       collectionId, AnalyticsConstants::VIEW_MODE, GetViewModeName(), AnalyticsConstants::FILTER_KEYS,
       fmt::to_string(fmt::join(*choice.filters, ";")), AnalyticsConstants::SORTED_BY,
       std::to_string(choice.sort), AnalyticsConstants::SORT_FILTER_VERSION,
       std::to_string(CollectiblesSortFilterDataVersion)});
}

void CuratedCollectionController::OnSearchChanged(const std::string& text) {
  AnalyticsManager::TrackEvent(
      AnalyticsConstants::CURATED_COLLECTION_SEARCH,
      {AnalyticsConstants::PROFILE_ID_EVENT, OthersId(profileId), AnalyticsConstants::COLLECTION_ID,
       collectionId, AnalyticsConstants::VIEW_MODE, GetViewModeName(), AnalyticsConstants::SEARCH_TERM,
       text});
}
}  // namespace Corvid
