// SortFilterView: the bar above a list that is searched, sorted and filtered (lists/SortFilterBar). It holds
// none of that: it tells what the user does, and shows what its owner says.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class HighlightToggle;
class Searchbar;

class ISortFilterView {
 public:
  static constexpr int UNKNOWN_TOTAL = -1;

  Engine::Event<> SortFilterEvent;
  Engine::Event<const std::string&> SearchEvent;

  // Chooses the words for an empty list. Whether they are seen, the list decides. The total counts all items,
  // as without search and filters.
  virtual void SetIsFiltered(bool filtered, int totalCount) = 0;
  virtual void SetFilterName(const std::string& filterName) = 0;
  // Empties the search bar without raising SearchEvent.
  virtual void ClearSearch() = 0;

 protected:
  ~ISortFilterView() = default;
};

class SortFilterView final : public Component, public ISortFilterView {
 public:
  void SetIsFiltered(bool filtered, int totalCount) override;
  void SetFilterName(const std::string& filterName) override;
  void ClearSearch() override;

 private:
  void OnCreated() override;
  void OnSortFilter() { SortFilterEvent.Raise(); }
  void OnSearch(const std::string& text) { SearchEvent.Raise(text); }

  Ref<Searchbar> searchbar;
  Ref<Button> sortFilterButton;
  Ref<Text> filterNameText;
  std::vector<Ref<SceneObject>> noItemsMarks, noResultsFoundMarks;
  Ref<HighlightToggle> sortFilterHighlight;  // may be unset
};
}  // namespace Corvid
