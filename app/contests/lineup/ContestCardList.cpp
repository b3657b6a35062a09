/*
 * Builds the query and the settings for browsing the user's cards that fit a contest's lineup. The
 * slots' filters are first merged into one JSON map, property by property, and that map then goes
 * into the collection's settings as its permanent filters. Passing one slot gives the exact
 * demands of that slot, while passing several gives a looser union.
 */
#include "app/contests/lineup/ContestCardList.h"

#include <algorithm>

#include "app/collectibles/binder/CollectibleService.h"
#include "app/collectibles/binder/CollectionMode.h"
#include "app/profile/ProfileManager.h"

namespace Corvid {
// A list for several slots takes every value that one of them names. A slot that names none takes every
// value, and so does the list.
template <class T>
static boost::json::array ConcatFilters(const std::vector<IContestSlotInfo>& slots,
                                        std::vector<T> IContestSlotFilterInfo::* list) {
  boost::json::array all;
  for (const IContestSlotInfo& slot : slots) {
    // One unrestricted slot lifts the restriction for the whole list. Years {2020, 2021} and
    // {2021, 2022} merge to 2020, 2021, 2022, but a third slot without years makes the result
    // empty.
    if (!slot.FilterInfo || ((*slot.FilterInfo).*list).empty()) return {};
    for (const T& value : (*slot.FilterInfo).*list)
      if (std::ranges::count(all, Json(value)) == 0) all.emplace_back(value);
  }
  return all;
}

JsonMap GetPermanentFiltersFor(const std::vector<IContestSlotInfo>& slots, std::optional<double> maxBoost) {
  using Info = IContestSlotFilterInfo;
  JsonMap filters;
  // An empty array means no restriction, so its key is left out altogether; sent as it is, it
  // would read as a list of allowed values with nothing in it.
  const auto add = [&](const char* key, boost::json::array values) {
    if (!values.empty()) filters[key] = std::move(values);
  };
  add("designation_id", ConcatFilters(slots, &Info::PositionDesignationIdList));
  add("parallel_id", ConcatFilters(slots, &Info::RarityParallelIdList));
  add("affiliation_id", ConcatFilters(slots, &Info::AffiliationIdList));
  add("id", ConcatFilters(slots, &Info::EligibleCardIdList));
  add("year", ConcatFilters(slots, &Info::Years));
  // Tags are wrapped in an object with an operator instead of being a plain array, as is the boost
  // limit below. Each such object has exactly one member, which the comparison of filters in
  // ContestCardSelectionController counts on.
  if (auto tags = ConcatFilters(slots, &Info::Tags); !tags.empty())
    filters["tags"] = {{"has_any", std::move(tags)}};
  filters["is_scoring"] = true;
  if (maxBoost) filters["boost"] = {{"le", *maxBoost}};
  return filters;
}

CollectionInitializationData MakeContestCardList(JsonMap filters, CollectibleCreationData cards) {
  static constexpr int CARDS_PER_PAGE = 75;
  cards.AllowRotation = true;
  return {.type = ScreenTypes::CONTESTS,
          .pageCount = CARDS_PER_PAGE,
          .profileId = ProfileManager::GetCurrentId(),
          .permanentFiltersDict = std::move(filters),
          .defaultSortName = "Common/BOOST",
          .defaultCategoryName = "DESIGNATION",
          .retainCategoryFilterKey = true,
          .collectibleCreationData = std::move(cards),
          .collectibleDetailMode = CollectibleDetailModeData::Contests};
}
}  // namespace Corvid
