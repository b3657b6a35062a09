/*
 * Shows the sets page by page and reports the user's mode, search, sort and filter as events,
 * without changing its own query. The query comes from outside through Init, and FetchPage holds
 * pages back until there is one. Fill and EmptyCell then dress and clear the rows, and a row's
 * callback leads through Select to SetSelectedEvent.
 */
#include "app/collectibles/sets/SetsList.h"

#include "app/collectibles/sets/SetView.h"
#include "app/core/text/TermLookup.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/popups/choosers/PopupDropdown.h"
#include "app/ui/widgets/Searchbar.h"
#include "app/ui/widgets/figures/RoosterItem.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
namespace {
struct OfferedMode {
  const char *Mode, *Term;
};
// The order here is that of the dropdown: InitSetMode adds the options in this order, and
// OnCollectionModeChanged turns an index back into a mode with it.
constexpr OfferedMode SET_MODES[] = {{SetMode::MY_SETS, "Sets/MY_SETS"},
                                     {SetMode::ALL_SETS, "Sets/ALL_SETS"}};
}  // namespace

COMPONENT(SetsList, FIELD(list), FIELD(modeDropdown), FIELD(searchbar), FIELD(sortFilterButton),
          FIELD(sortNameText), FIELD(sortFilterHighlight))

void SetsList::OnCreated() {
  Listen(modeDropdown->OnValueChanged, &SetsList::OnCollectionModeChanged);
  Listen(searchbar->OnValueSet, &SetsList::OnSearch);
  Listen(sortFilterButton->Clicked, &SetsList::OnSortFilter);
}

void SetsList::InitSetMode(const std::string& mode) {
  DropdownPopupData offer{.CurrentIndex = 0};
  for (const OfferedMode& offered : SET_MODES) {
    // Read before the push, the size is the place this option is about to get: 0 for MY_SETS, 1
    // for ALL_SETS.
    if (offered.Mode == mode) offer.CurrentIndex = int(offer.Options.size());
    offer.Options.push_back(TermLookup::Get(offered.Term));
  }
  modeDropdown->SetOptions(offer);
}

void SetsList::OnCollectionModeChanged(int index) {
  if (index >= 0 && index < std::ssize(SET_MODES)) SetModeChanged.Raise(SET_MODES[index].Mode);
}

void SetsList::ShowChoice(const std::string& sortName, int filterCount) {
  sortNameText.Show(!sortName.empty());
  sortNameText->SetText(sortName);
  sortFilterHighlight->SetRoosterCount(filterCount);
}

void SetsList::AwaitQuery() {
  // The old query has to go before Open, so that pages asked for from then on wait in FetchPage
  // instead of using it.
  query.reset();
  Open();
}

void SetsList::Init(SetCollectionRequest request, bool clearScrollList) {
  // The query is replaced before the list loads, and this also releases pages that wait in
  // FetchPage.
  query = std::move(request);
  if (clearScrollList)
    Open();
  else
    Forget(list->Refresh());
}

SetsList::PageTask SetsList::FetchPage(PagedRequest page) {
  if (!co_await Until([this] { return query.has_value(); }, page.CancellationToken)) co_return std::nullopt;
  // A copy, because the page number, count and token belong to this page alone, and query may be
  // replaced while the server answers.
  SetCollectionRequest request = *query;
  request.Page = page.Page;
  request.PageCount = page.PageCount;
  request.CancellationToken = page.CancellationToken;
  auto sets = co_await SetCollectionService::Instance()->GetSets(std::move(request));
  if (!sets) co_return std::nullopt;
  co_return CountedPage<SetModel>{std::move(*sets.Data)};
}

void SetsList::Fill(const Ref<ScrollCell>& cell, const SetModel& set, int) {
  const auto view = cell->Find<SetView>();
  view->Initialize(set);
  // The callback keeps a copy of the set, as the reference is good just for this call.
  view->InitCallback({this, [this, set] { Select(set); }});
}

void SetsList::EmptyCell(const Ref<ScrollCell>& cell, int) {
  cell->Find<SetView>().Try(&SetView::Cleanup);
}

void SetsList::Select(const SetModel& set) {
  // A click that nobody listens for isn't tracked either.
  if (!SetSelectedEvent.HasListeners()) return;
  AnalyticsManager::TrackEvent(AnalyticsConstants::SETS_CLICKED, {AnalyticsConstants::SET_CLICKED, set.name});
  SetSelectedEvent.Raise(set);
}
}  // namespace Corvid
