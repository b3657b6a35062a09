// CollectionQuery: what a collection asks the binder. The binder's settings offer each type of screen its
// categories, sorts and filters; this turns the user's choice among them into requests, and remembers it.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/binder/BinderSettingsDTO.h"
#include "app/collectibles/collection/CollectionHelper.h"
#include "app/collectibles/collection/CollectionInitializationData.h"
#include "app/ui/lists/scrollbars/PreviewScrollbar.h"
#include "app/ui/sorting/SortFilterData.h"

namespace Corvid {
class CollectionQuery {
 public:
  // Begins with the choice that was stored for this screen, or else with its defaults.
  // None, and an error in the log, when the settings don't know the screen.
  static std::optional<CollectionQuery> Of(const CollectionInitializationData& data);

  // The key under which the user's choices for this screen are stored.
  const std::string& GetScreenTypeKey() const { return screenTypeKey; }
  const SortFilterData& GetSortFilterData() const { return sortFilterData; }
  void Choose(SortFilterData choice);
  // Only the permanent filters stay.
  void ResetFilters();
  const std::string& GetSearch() const { return currentSearch; }
  void SetSearch(std::string text) { currentSearch = std::move(text); }

  bool HasSort(std::string_view key) const;
  bool HasFilter(const std::string& key) const { return currentFilters.contains(key); }
  // The keys of the sorts with blanks between them, or "Default".
  std::string DescribeSorts() const;

  // The field by which the binder's index finds the keys of the pages. The empty key stands for all cards.
  const std::string& GetIndexField() const { return currentCategory.Sort; }
  CollectionHelperInitializationData GetPageQuery(const std::string& key) const;
  PreviewScrollbar::NodeData DescribePage(const std::string& key) const;

 private:
  CollectionQuery(const CollectionInitializationData& data, ScreenBinderSettingsDTO screen);
  void OfferChoices(const CollectionInitializationData& data);
  void ApplySort(const ScreenCategoryDTO& category);
  void ApplyFilters(const ScreenCategoryDTO& category);
  bool IsMine() const;
  const std::string& GetAskedProfileId() const;

  ScreenBinderSettingsDTO screen;
  std::string screenTypeKey, currentProfileId, otherUserProfileId;
  int currentPageCount = 0;
  JsonMap permanentFilters;

  SortFilterData sortFilterData;
  CategoryDTO currentCategory;
  std::vector<JsonMap> currentSorts;
  JsonMap currentFilters;
  std::string currentSearch;
};
}  // namespace Corvid
