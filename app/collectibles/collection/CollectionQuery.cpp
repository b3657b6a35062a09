/*
 * Turns a screen's settings and the user's choice of category, sort and filters into the parts of
 * a page request. Of looks the settings up, and the constructor builds the default choice, lays
 * the stored one over it and hands the result to Choose. Choose derives the current category,
 * sorts and filters and stores the choice. GetPageQuery then adds the key of a single page, and
 * DescribePage gives that key a name, a short form and a colour for the scrollbar.
 */
#include "app/collectibles/collection/CollectionQuery.h"

#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/models/AffiliationModel.h"
#include "app/collectibles/models/ParallelModel.h"
#include "app/core/log/AppLog.h"
#include "app/core/text/TermLookup.h"
#include "app/profile/ProfileManager.h"
#include "app/ui/sorting/SortFilterHelper.h"
#include "app/ui/sorting/SortFilterSettings.h"

namespace Corvid {
static constexpr char THEY_NEED_FILTER[] = "they_need";

std::optional<CollectionQuery> CollectionQuery::Of(const CollectionInitializationData& data) {
  const auto settings = CollectibleManager::Instance()->GetBinderSettingsDto();
  if (settings && settings->Screens.contains(data.type))
    return CollectionQuery(data, settings->Screens.at(data.type));
  AppLog::LogError(Format("The binder's settings have no screen '{0}'", data.type));
  return {};
}

// A feature key keeps choices apart: feature "trade" on type "cards" gives "trade[cards]", and
// without a feature the key is just "cards".
CollectionQuery::CollectionQuery(const CollectionInitializationData& data, ScreenBinderSettingsDTO screen)
    : screen(std::move(screen)),
      screenTypeKey(data.saveSortFilterFeatureKey.empty()
                        ? data.type
                        : data.saveSortFilterFeatureKey + "[" + data.type + "]"),
      currentProfileId(data.profileId.empty() ? ProfileManager::GetCurrentId() : data.profileId),
      otherUserProfileId(data.otherUserProfileId),
      currentPageCount(data.pageCount),
      permanentFilters(data.permanentFiltersDict) {
  // The defaults must be in place first, as the stored preferences are loaded on top of them.
  OfferChoices(data);
  // The parameter of the same name has been moved from, so the member has to be named with this->.
  const auto stored =
      SortFilterSettings::Instance()->GetSortFilterData(screenTypeKey, this->screen.Mode, IsMine());
  if (stored) sortFilterData.LoadSortFilterDataPreferences(*stored);
  // Passes a copy, which Choose moves back into the member. This also stores the choice, so even
  // untouched defaults are saved when the screen opens.
  Choose(sortFilterData);
}

// ---- The choice. Its keys are places in the screen's lists of names.

void CollectionQuery::OfferChoices(const CollectionInitializationData& data) {
  const Ref<CollectibleManager> binder = CollectibleManager::Instance();
  const auto findSort = [&](const std::string& name) { return binder->GetSortData(name).get(); };
  const auto findFilter = [&](const std::string& name) { return binder->GetFilterData(name).get(); };
  // A category without a definition is still added, under its raw name. Leaving it out would shift
  // the keys of those after it, and Choose would pick the wrong entry from the screen's list.
  for (int key = 0; const ScreenCategoryDTO& category : screen.Categories) {
    const auto definition = binder->GetCategoryData(category.Category);
    // Without a default name the comparison is false for each category, so none is marked as the
    // default.
    sortFilterData.AddCategory(
        key++, definition ? definition->Label : category.Category,
        category.Category == data.defaultCategoryName,
        SortFilterHelper::ParseSortData(data.defaultSortName, category.Sorts, findSort),
        SortFilterHelper::ParseFilterData(data.defaultFilterNames, category.Filters, findFilter));
  }
}

void CollectionQuery::Choose(SortFilterData choice) {
  sortFilterData = std::move(choice);
  currentSorts.clear();
  // Starts again from the permanent filters, so that nothing of the former choice lingers.
  currentFilters = permanentFilters;
  if (screen.Categories.empty()) return;

  // The key must be a position in Categories; at() throws for any other, including a negative one,
  // which the cast turns into a huge number.
  const ScreenCategoryDTO& category = screen.Categories.at(size_t(sortFilterData.GetCategoryKey()));
  const auto definition = CollectibleManager::Instance()->GetCategoryData(category.Category);
  // An unknown category becomes a blank one rather than leaving the former one in force. Its
  // filter field is then empty, and GetPageQuery adds no page key.
  currentCategory = definition ? *definition : CategoryDTO();
  ApplySort(category);
  ApplyFilters(category);
  SortFilterSettings::Instance()->SaveSortFilterData(screenTypeKey, screen.Mode, IsMine(),
                                                     sortFilterData.GenerateFilterDataPreferences());
}

void CollectionQuery::ApplySort(const ScreenCategoryDTO& category) {
  // A negative key means that no sort is chosen. The list stays empty, which DescribeSorts reports
  // as "Default".
  const int key = sortFilterData.GetSortKey();
  const auto sort =
      key < 0 ? nullptr : CollectibleManager::Instance()->GetSortData(category.Sorts.at(size_t(key)));
  if (!sort) return;
  // Each option gets a map of its own, so the list keeps their order: year descending, then name
  // ascending, becomes two entries. HasSort and DescribeSorts rely on each map having exactly one
  // key.
  for (const SortOptionDTO& option : sort->SortOptions)
    currentSorts.push_back(JsonMap{{option.sortkey, option.option}});
}

void CollectionQuery::ApplyFilters(const ScreenCategoryDTO& category) {
  for (const FilterData& chosen : sortFilterData.GetFilters()) {
    if (!chosen.Active) continue;
    // Key is the filter's position in the category, and SubKey the option's position within that
    // filter. Key 1 with SubKey 2 means the second filter's third option.
    const auto filter =
        CollectibleManager::Instance()->GetFilterData(category.Filters.at(size_t(chosen.Key)));
    if (!filter) continue;
    SortFilterHelper::AddFilter(currentFilters, filter->FilterKey,
                                filter->FilterOptions.at(size_t(chosen.SubKey)).Option);
  }
}

void CollectionQuery::ResetFilters() {
  // Category and sorts stay as they are. Unlike Choose, this stores nothing, so the saved choice
  // keeps its filters until Choose runs again.
  currentFilters = permanentFilters;
  for (FilterData& filter : sortFilterData.EditActiveCategory().Filters) filter.Active = false;
}

bool CollectionQuery::HasSort(std::string_view key) const {
  return std::ranges::any_of(currentSorts, [&](const JsonMap& sort) { return sort.begin()->first == key; });
}

std::string CollectionQuery::DescribeSorts() const {
  std::string keys;
  for (const JsonMap& sort : currentSorts) keys += (keys.empty() ? "" : " ") + sort.begin()->first;
  return keys.empty() ? "Default" : keys;
}

// ---- Requests

bool CollectionQuery::IsMine() const {
  return currentProfileId == ProfileManager::GetCurrentId();
}

const std::string& CollectionQuery::GetAskedProfileId() const {
  // Only the profile that is asked changes here. IsMine still goes by currentProfileId, so the
  // choices stay stored under the same owner.
  return HasFilter(THEY_NEED_FILTER) && !otherUserProfileId.empty() ? otherUserProfileId : currentProfileId;
}

CollectionHelperInitializationData CollectionQuery::GetPageQuery(const std::string& key) const {
  // A copy, so that the key of one page doesn't leak into the request for the next.
  JsonMap filters = currentFilters;
  // The page's key replaces a chosen filter on the same field. With the field "year" and the key
  // "2021", the request is narrowed to year 2021.
  if (!key.empty() && !currentCategory.Filter.empty()) filters[currentCategory.Filter] = key;
  return {.Filter = std::move(filters),
          .Sort = currentSorts,
          .mode = screen.Mode,
          .search = currentSearch,
          .profileId = GetAskedProfileId(),
          .pageCount = currentPageCount};
}

// ---- The names of pages

static std::string FirstCharacter(const std::string& text) {
  // In UTF-8, the bytes after the first of a character have the form 10xxxxxx. For "Élan" the
  // bytes C3 89 are kept and the search stops at "l", so the letter isn't cut in half.
  const auto isContinuation = [](char byte) { return (byte & 0xC0) == 0x80; };
  // The search begins at the second byte, which an empty text doesn't have.
  if (text.empty()) return {};
  return {text.begin(), std::find_if_not(text.begin() + 1, text.end(), isContinuation)};
}

PreviewScrollbar::NodeData CollectionQuery::DescribePage(const std::string& key) const {
  static constexpr size_t CENTURY_DIGITS = 2;
  if (key.empty()) return {TermLookup::Get("Common/All"), "", ""};
  const Ref<CollectibleManager> binder = CollectibleManager::Instance();
  const std::string& field = currentCategory.Filter;
  // "2021" is shortened to "21". The min keeps substr within the text: "7" gives an empty short
  // form instead of an exception.
  if (field == "year") return {key, key.substr(std::min(CENTURY_DIGITS, key.size())), ""};
  // From here on, each lookup runs only if the category's field matches. A key that the binder
  // doesn't know falls through to the blank result at the end.
  if (const auto parallel = field == "parallel_id" ? binder->GetParallel(key) : nullptr)
    return {parallel->GetName(), parallel->GetAbbreviation(), parallel->GetHexColor()};
  if (const auto team = field == "affiliation_id" ? binder->GetAffiliation(key) : nullptr)
    return {team->GetName(), FirstCharacter(team->GetName()), team->GetHexColor()};
  if (const auto league = field == "league_id" ? binder->GetLeague(key) : nullptr)
    return {league->Name, league->ShortName, ""};
  if (const auto designation = field == "designation_id" ? binder->GetDesignation(key) : nullptr)
    return {designation->Name, designation->Abbreviation, ""};
  return {};
}
}  // namespace Corvid
