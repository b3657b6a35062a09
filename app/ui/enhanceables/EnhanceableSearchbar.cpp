/*
 * Links the panel's start events to the search bar. On opening, the history panel is shown if it
 * has searches, and otherwise the bar itself is activated; on closing, the history goes away and
 * the bar is cleared.
 */
#include "app/ui/enhanceables/EnhanceableSearchbar.h"

#include "app/ui/enhanceables/EnhanceablePanel.h"
#include "app/ui/widgets/Searchbar.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {

COMPONENT(EnhanceableSearchbar, FIELD(searchbar), FIELD(enhanceablePanel), FIELD(searchHistoryPanel))

void EnhanceableSearchbar::OnCreated() {
  if (!Check(enhanceablePanel, "enhanceablePanel")) return;
  Listen(enhanceablePanel->OnMaximize, &EnhanceableSearchbar::OnMaximize);
  Listen(enhanceablePanel->OnMinimize, &EnhanceableSearchbar::OnMinimize);
}

void EnhanceableSearchbar::OnMaximize() {
  if (searchHistoryPanel && searchHistoryPanel->HasSearches())
    searchHistoryPanel->Open();
  else
    searchbar->Activate();
}

void EnhanceableSearchbar::OnMinimize() {
  searchHistoryPanel.Try(&ISearchHistoryPanel::Close);
  searchbar->Clear();
}

void EnhanceableSearchbar::Reset() {
  enhanceablePanel.Try(&EnhanceablePanel::Reset);
  // The panel's Reset raises no event, so OnMinimize doesn't run and the history has to be closed
  // here.
  searchHistoryPanel.Try(&ISearchHistoryPanel::Close);
}
}  // namespace Corvid
