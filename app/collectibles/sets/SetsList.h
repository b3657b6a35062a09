// SetsList: the sets, page by page, under the controls that say which: the mode, the search, sort and filter.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/sets/SetCollectionService.h"
#include "app/ui/lists/PagedListScreen.h"

namespace Corvid {
class PopupDropdown;
class RoosterItem;
class Searchbar;

class SetsList final : public PagedListScreen<SetModel> {
 public:
  Engine::Event<const std::string&> SetModeChanged, SearchEvent;
  Engine::Event<const SetModel&> SetSelectedEvent;
  Engine::Event<> SortFilterEvent;

  // Chooses a mode, and raises SetModeChanged. An unknown mode counts as the first.
  void InitSetMode(const std::string& mode);
  // Shows blank rows until Init tells it what to ask for.
  void AwaitQuery();
  // With `clearScrollList` the list begins at its top, and otherwise it stays where it is.
  void Init(SetCollectionRequest request, bool clearScrollList);
  void ShowChoice(const std::string& sortName, int filterCount);

  void OnCreated() override;

 private:
  PageTask FetchPage(PagedRequest page) override;
  void Fill(const Ref<ScrollCell>& cell, const SetModel& set, int index) override;
  void EmptyCell(const Ref<ScrollCell>& cell, int index) override;

  void OnCollectionModeChanged(int index);
  void OnSearch(const std::string& text) { SearchEvent.Raise(text); }
  void OnSortFilter() { SortFilterEvent.Raise(); }
  void Select(const SetModel& set);

  Ref<PopupDropdown> modeDropdown;
  Ref<Searchbar> searchbar;
  Ref<Button> sortFilterButton;
  Ref<Text> sortNameText;
  Ref<RoosterItem> sortFilterHighlight;

  std::optional<SetCollectionRequest> query;
};
}  // namespace Corvid
