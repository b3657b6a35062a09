/*
 * Lists the stored searches of one source and keeps the rows in step with the history. A term set
 * in the search bar reaches OnSearchSet, which closes the panel and stores the term. A tapped row
 * takes the same path through the search bar, with historicSearch set so that it isn't added
 * again. Pinning and removing only change the history; the rows are rebuilt when its update event
 * arrives.
 */
#include "app/collectibles/searchhistory/SearchHistoryPanel.h"

#include "app/collectibles/searchhistory/SearchHistoryItem.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/widgets/Searchbar.h"
#include "engine/base/OnExit.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollArea.h"

namespace Corvid {
COMPONENT(SearchHistoryPanel, FIELD(source), FIELD(searchbar), FIELD(closeButton), FIELD(itemTemplate),
          FIELD(scrollView), FIELD(rootObjects), FIELD(noItemRoot))

void SearchHistoryPanel::OnCreated() {
  items = TemplateList(itemTemplate, {}, TemplateList<SearchHistoryItem>::Surplus::Destroy);
  itemTemplate.Show(false);
  Listen(GlobalEventDispatcher::Of<SearchHistoryUpdatedEvent>(), &SearchHistoryPanel::OnHistoryUpdated);
  Listen(searchbar->OnValueSet, &SearchHistoryPanel::OnSearchSet);
  Listen(searchbar->OnSelect, &SearchHistoryPanel::OnSearchSelected);
  Listen(closeButton->Clicked, &SearchHistoryPanel::OnCloseClicked);
  SetVisible(false);
}

// ---- Showing

void SearchHistoryPanel::Open() {
  // GenerateList needs the items that OnCreated sets up, so creation has to come first.
  EnsureCreated();
  GenerateList();
  SetVisible(true);
  ScrollToTop();
}

void SearchHistoryPanel::SetVisible(bool visible) {
  isVisible = visible;
  for (const Ref<SceneObject>& object : rootObjects) object.Show(visible);
}

void SearchHistoryPanel::GenerateList() {
  const std::vector<SearchData> searches = GetHistory().GetSearches();
  // The callbacks hold a row's index, not its term, so they are right only as long as the order
  // stays. Any change of the history has to lead to a new list.
  items.Resize(int(searches.size()), [&](const Ref<SearchHistoryItem>& item, int index) {
    item->Init(searches[size_t(index)], {.Select = [this, index] { RunTerm(index); },
                                         .Pin = [this, index] { TogglePin(index); },
                                         .Remove = [this, index] { Remove(index); }});
  });
  noItemRoot.Show(searches.empty());
}

void SearchHistoryPanel::ScrollToTop() {
  if (scrollView) scrollView->SetAt({1, 1});
}

void SearchHistoryPanel::OnHistoryUpdated(const SearchHistoryUpdatedEvent& event) {
  // A hidden panel can skip the update, since Open builds the list anew.
  if (isVisible && event.Source == source) GenerateList();
}

void SearchHistoryPanel::OnSearchSelected() {
  if (!isVisible) Open();
}

void SearchHistoryPanel::OnCloseClicked() {
  Close();
  searchbar->ResetValue();
}

// ---- Searching

void SearchHistoryPanel::OnSearchSet(const std::string& term) {
  if (term.empty()) return;
  Close();
  if (!historicSearch) GetHistory().AddTerm(term, false);
  Track(AnalyticsConstants::SEARCH_ENTERED, term,
        {AnalyticsConstants::FROM_HISTORY, historicSearch ? "True" : "False"});
}

void SearchHistoryPanel::RunTerm(int index) {
  // A copy, because MoveSearchToTop reorders the list. With a, b, c and none pinned, running index
  // 2 puts c in front, and place 2 then holds b.
  const SearchData search = GetHistory().GetSearches().at(size_t(index));
  if (!search.Pinned) GetHistory().MoveSearchToTop(index);
  historicSearch = true;
  // Clears the flag however the method ends. It covers just the OnSearchSet call made while
  // SetValue runs, so the next typed term is stored again.
  const OnExit over([this] { historicSearch = false; });
  searchbar->SetValue(search.DisplayTerm);
}

void SearchHistoryPanel::TogglePin(int index) {
  // The copy keeps the state from before the toggle, which the choice of event and the scrolling
  // below both depend on.
  const SearchData search = GetHistory().GetSearches().at(size_t(index));
  Track(search.Pinned ? AnalyticsConstants::SEARCH_UNPINNED : AnalyticsConstants::SEARCH_PINNED,
        search.DisplayTerm);
  GetHistory().TogglePin(index);
  GetObject()->Repurpose();  // the search moves up or down, and another into its row
  if (!search.Pinned) ScrollToTop();
}

void SearchHistoryPanel::Remove(int index) {
  // Tracked before the removal, since afterwards the index stands for the next term or for none.
  Track(AnalyticsConstants::SEARCH_REMOVED, GetHistory().GetSearches().at(size_t(index)).DisplayTerm);
  GetHistory().RemoveTermAt(index);
}

void SearchHistoryPanel::Track(const char* event, const std::string& term,
                               const std::vector<std::string>& more) const {
  // Names and values alternate in one flat list, so `more` has to hold whole pairs too.
  std::vector<std::string> pairs{AnalyticsConstants::FEED_SOURCE_META, GetHistory().GetSourceId(),
                                 AnalyticsConstants::TERM, term};
  pairs.insert(pairs.end(), more.begin(), more.end());
  AnalyticsManager::TrackEvent(event, pairs);
}
}  // namespace Corvid
