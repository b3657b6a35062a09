/*
 * Splits one flat list of records into pages for a scroll view, and switches between entries,
 * empty text, failure text and loading screen around it. InitCells works out the page size and
 * rebuilds the scroll view, whose CellAdded event leads to OnCellAdded, where each cell gets its
 * slice of itemData. itemsOnPage has to stay the size that the present cells were built with,
 * because updates of single records use it to find cell and slot. OnLateFrame notices when a new
 * width calls for another page size.
 */
#include "app/home/sections/spotlight/FeatureSpotlightView.h"

#include "app/core/log/AppLog.h"
#include "app/home/sections/spotlight/FeatureSpotlightCell.h"
#include "app/ui/popups/errors/FailureInPlace.h"
#include "engine/base/text/Terms.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/layout/SizeHint.h"

namespace Corvid {
COMPONENT(FeatureSpotlightView, FIELD(loadingScreen), FIELD(titleText), FIELD(viewButton), FIELD(noDataRoot),
          FIELD(hasDataRoot), FIELD(emptyText), FIELD(failureText), FIELD(scrollView),
          FIELD(optionalTextActionButton), FIELD(pageHeight), FIELD(nextPageLooksIn),
          METHOD(TEST_IncreaseVisibleCount), METHOD(TEST_DecreaseVisibleCount))

void FeatureSpotlightView::OnCreated() {
  if (viewButton) Listen(viewButton->Clicked, &FeatureSpotlightView::OnViewClicked);
  if (optionalTextActionButton)
    Listen(optionalTextActionButton->Clicked, &FeatureSpotlightView::OnTextClicked);
  Listen(scrollView->CellAdded, &FeatureSpotlightView::OnCellAdded);
  Listen(Terms::LanguageChanged, &FeatureSpotlightView::OnLanguageChanged);
}

void FeatureSpotlightView::OnLateFrame() {
  if (!itemData.empty() && CountOnPage() != itemsOnPage) InitCells();  // the window has a new width
  if (!pageHeight) return;
  pageHeight->SetPreferredHeight(itemData.empty()
                                     ? noDataRoot->Get<Rectangle>()->GetHeight()
                                     : scrollView->GetCurrentCell().As<FeatureSpotlightCell>()->GetHeight());
}

void FeatureSpotlightView::Init(const std::string& titleTerm, int count, Action view,
                                FeatureState featureState, Action textClicked) {
  // Sections call Init from their own OnCreated, when this view's OnCreated may not have run yet.
  EnsureCreated();
  // At least 1, since InitCells divides by this count and by the page size derived from it.
  visibleItemCount = std::max(count, 1);
  onView = std::move(view);
  onTextClicked = std::move(textClicked);
  if (titleText) titleText->SetTerm(titleTerm);
  viewButton.Show(featureState == FeatureState::On && onView);
}

// ---- Entries

void FeatureSpotlightView::SetData(const SpotlightRecords& records) {
  SetDataState(!records.empty());
  // The same count gives the same pages, so the records can be swapped without clearing the scroll
  // view. Two empty lists also end up here; the loop then does nothing.
  if (records.size() == itemData.size()) {
    for (int i = 0; i < int(records.size()); ++i) SetData(records[size_t(i)], i);
    return;
  }
  itemData = records;
  InitCells();
}

void FeatureSpotlightView::SetData(const SpotlightRecord& record, int index) {
  if (index < 0) return AppLog::LogWarning("Trying to set data on an invalid index!");
  // Gaps are filled with plain FeatureSpotlightData, which an item can't cast to its section's own
  // type, so it stays empty. With 2 entries and index 4, places 2 and 3 become such fillers and
  // the record lands in place 4.
  if (index >= int(itemData.size())) {
    while (index >= int(itemData.size())) itemData.push_back(std::make_shared<FeatureSpotlightData>());
    itemData.back() = record;
    return InitCells();
  }
  itemData[size_t(index)] = record;
  // A page that has no cell at the moment needs nothing here, as OnCellAdded will read the new
  // record from itemData. With 3 entries on a page, index 7 is slot 1 of page 2.
  for (const Ref<SnapScrollCell>& cell : scrollView->GetCells())
    if (cell->GetIndex() == index / itemsOnPage)
      cell.As<FeatureSpotlightCell>()->SetData(record, index % itemsOnPage);
}

static constexpr double USUAL_WIDTH = 540;

// A wide screen holds more entries of the same width. Where the next page looks in, a page that isn't full
// would leave a gap before it.
int FeatureSpotlightView::CountOnPage() const {
  const double width = Rectangle::Of(*GetObject())->GetWidth();
  // With 2 visible entries, a width of 810 gives 2 * 810 / 540 = 3. A width of 400 would give 1,
  // and the maximum keeps it at 2.
  const int fitting = std::max(visibleItemCount, int(visibleItemCount * width / USUAL_WIDTH));
  // When one page takes all the entries there is no next page to look in, so the larger count can
  // stand.
  return nextPageLooksIn && fitting < int(itemData.size()) ? visibleItemCount : fitting;
}

void FeatureSpotlightView::InitCells() {
  itemsOnPage = CountOnPage();
  // Makes the scroll view just as wide as one page, which leaves the rest of the section to the
  // next one. With 3 entries on a page and 2 visible ones that is 540 * 3 / 2 = 810.
  if (nextPageLooksIn)
    Rectangle::Of(*scrollView->GetObject())->SetWidth(USUAL_WIDTH * itemsOnPage / visibleItemCount);
  // Rounds up: 7 entries at 3 a page give (7 + 2) / 3 = 3 pages. No entries give 0, and the scroll
  // view is left cleared.
  const int pages = (int(itemData.size()) + itemsOnPage - 1) / itemsOnPage;
  scrollView->Clear();
  if (pages > 0) scrollView->Init(pages, 0, pages > 1);
}

void FeatureSpotlightView::OnCellAdded(const Ref<ScrollCell>& cell, int page) {
  // The last page may be short: of 7 entries at 3 a page, page 2 starts at 6 and takes one. The
  // limits keep both iterators within itemData.
  const auto first = itemData.begin() + std::min(page * itemsOnPage, int(itemData.size()));
  const auto last = first + std::min(std::ptrdiff_t(itemsOnPage), itemData.end() - first);
  cell.As<FeatureSpotlightCell>()->SetData({first, last});
}

// The loading screen goes even when an older load still runs, which has nothing more to say.
void FeatureSpotlightView::SetDataState(bool hasData) {
  loadingScreen.Show(false);
  hasDataRoot.Show(hasData);
  noDataRoot.Show(!hasData);
  // Undoes the swap of the two texts that an earlier ShowFailure may have made.
  emptyText.Show();
  failureText.Show(false);
  optionalTextActionButton.Show(!hasData && onTextClicked);
}

void FeatureSpotlightView::ShowFailure() {
  if (!itemData.empty()) return FailureInPlace::SparePopup();
  SetDataState(false);
  // SetDataState(false) has just shown this button if there is an action for it, so it can only be
  // hidden afterwards.
  optionalTextActionButton.Show(false);
  if (!failureText) return;
  failureText.Show();
  emptyText.Show(false);
}

void FeatureSpotlightView::ShowClosed() {
  emptyText->SetTerm("Error/GENERIC_STAY_TUNED");
  SetDataState(false);
  optionalTextActionButton.Show(false);
}

// Entries are shown anew in the new language, since many put their words together themselves.
void FeatureSpotlightView::OnLanguageChanged() {
  // The copy keeps the argument apart from itemData, which SetData writes to. Its equal size has
  // the entries refilled in place.
  if (!itemData.empty()) SetData(SpotlightRecords(itemData));
}

// ---- Waiting

Subscription FeatureSpotlightView::ShowLoadingScreen() {
  ++loads;
  if (itemData.empty()) {
    loadingScreen.Show();
    noDataRoot.Show(false);
  }
  // Dropping the subscription runs HideLoadingScreen, so each call here is matched by one step
  // down of loads.
  return Subscription([view = Ref(this)] { view.Try(&FeatureSpotlightView::HideLoadingScreen); });
}

void FeatureSpotlightView::HideLoadingScreen() {
  // Of two loads that overlap, the first to end brings loads to 1 and leaves the screen alone; the
  // second hides it.
  if (--loads == 0) loadingScreen.Show(false);
}

void FeatureSpotlightView::ToggleScrollViewContent(bool shouldShow) {
  scrollView->SetEnabled(shouldShow);
}

// ---- For trials with the page size

void FeatureSpotlightView::TEST_IncreaseVisibleCount() {
  // Stops growing once a single page could hold all the entries.
  if (visibleItemCount >= int(itemData.size())) return;
  ++visibleItemCount;
  InitCells();
}

void FeatureSpotlightView::TEST_DecreaseVisibleCount() {
  if (visibleItemCount <= 1) return;
  --visibleItemCount;
  InitCells();
}
}  // namespace Corvid
