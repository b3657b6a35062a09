// SearchHistoryPanel: offers earlier searches beneath a search bar, to be run again, pinned or removed, and
// keeps each new one.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/searchhistory/SearchHistory.h"
#include "app/ui/enhanceables/EnhanceableSearchbar.h"
#include "engine/scene/TemplateList.h"

namespace Corvid {
class SearchHistoryItem;

class SearchHistoryPanel final : public Component, public ISearchHistoryPanel {
 public:
  bool HasSearches() const override { return GetHistory().HasSearches(); }
  void Open() override;
  void Close() override { SetVisible(false); }

 private:
  void OnCreated() override;
  SearchHistory& GetHistory() const { return SearchHistory::Get(source); }
  void SetVisible(bool visible);
  void GenerateList();
  void ScrollToTop();

  void OnSearchSelected();
  void OnSearchSet(const std::string& term);
  void OnHistoryUpdated(const SearchHistoryUpdatedEvent& event);
  void OnCloseClicked();
  void RunTerm(int index);
  void TogglePin(int index);
  void Remove(int index);
  void Track(const char* event, const std::string& term, const std::vector<std::string>& more = {}) const;

  SearchHistory::Source source = SearchHistory::Source::Collection;
  Ref<Searchbar> searchbar;
  Ref<Button> closeButton;
  Ref<SearchHistoryItem> itemTemplate;
  Ref<ScrollArea> scrollView;
  std::vector<Ref<SceneObject>> rootObjects;
  Ref<SceneObject> noItemRoot;

  TemplateList<SearchHistoryItem> items;
  bool isVisible = false;
  bool historicSearch = false;  // set while a term from the list is being searched for
};
}  // namespace Corvid
