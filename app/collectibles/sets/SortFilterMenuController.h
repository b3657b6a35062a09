// SortFilterMenuController: the sorts and filters that the server offers for sets. It remembers the user's
// choice for each mode, and turns it into the query of the list.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/models/LegacySetCardMetadataData.h"
#include "app/collectibles/sets/SetCollectionService.h"
#include "app/net/Owed.h"
#include "app/ui/sorting/SortFilterData.h"
#include "engine/scene/Component.h"

namespace Corvid {
class SetsList;

// What the server offers, in the order of the menu.
struct CategoryWithSortsFilters {
  std::vector<LegacySortData> sorts;
  std::vector<LegacyFilterData> filters;
};

class SortFilterMenuController final : public Component {
 public:
  static constexpr int SET_COLLECTION_PAGE_COUNT = 100;  // SetsList::FetchPage asks for its own

  Engine::Event<const SetCollectionRequest&> UpdateSortFilter;
  // The list was shown without sorts and filters, and now those have come.
  Engine::Event<const SetCollectionRequest&> SortFilterCameLate;

  // Raises UpdateSortFilter at the end, also when the server doesn't tell what it offers. That follows as
  // soon as it can.
  Task<> Populate(std::string mode, std::string search);
  Task<> OnSortFilter();
  void OnAcceptSortFilter(const SortFilterData& chosen, bool unchanged);
  SetCollectionRequest CreateSetCollectionRequest(std::string mode, std::string search) const;

  void OnCreated() override;

 private:
  Task<bool> FetchSortsFilters(Latest::Run run);
  void GetSortsFilters(LegacySetCardMetadataData metadata);
  SortFilterData PopulateData() const;
  SortFilterData LoadChoice() const;  // the user's last choice for the mode
  void Apply(SortFilterData chosen);
  void UpdateFilterName();

  Ref<SetsList> listView;
  Ref<Text> filterNameText;

  std::optional<CategoryWithSortsFilters> sortFilterContainerData;
  SortFilterData sortFilterData;  // its keys are places in the lists above
  std::string currentMode, currentSearch;
  Owed offer;
};
}  // namespace Corvid
