/*
 * Pages through a contest's games in a snapping scroll view and writes the start time of the game
 * in view. Show stores the games and sizes the list. The list then calls OnCellAdded for its
 * cells, which are filled from the stored games by index. Scrolling moves scrollPosition, which
 * picks the game whose time is written and also the place to return to at the next Show, until
 * Hide clears it.
 */
#include "app/contests/games/ContestGamesView.h"

#include "app/contests/games/ContestGameView.h"
#include "app/contests/games/GameStart.h"
#include "engine/base/text/Format.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"

namespace Corvid {
COMPONENT(ContestGamesView, FIELD(scrollView), FIELD(noItemsMark), FIELD(hideOnNoItems), FIELD(timeText),
          FIELD(dateTimeTemplate), FIELD(timeFormat), FIELD(timeZoneTemplate))

void ContestGamesView::OnCreated() {
  Check(timeText, "timeText");
  if (!Check(scrollView, "scrollView")) return;
  Listen(scrollView->CellActivated, &ContestGamesView::OnCellAdded);
  Listen(scrollView->CellDeactivated, &ContestGamesView::OnCellRemoved);
  Listen(scrollView->ScrolledEvent, &ContestGamesView::OnScrolled);
}

void ContestGamesView::Show(std::vector<IContestGameInfo> games) {
  Component::Show(true);
  EnsureCreated();
  data = std::move(games);
  noItemsMark.Show(data.empty());
  hideOnNoItems.Show(!data.empty());
  // An empty list leaves scrollPosition as it is, so a later Show with games goes back to the same
  // place.
  if (data.empty()) return scrollView->Clear();
  // Keeps the old place within the new list: position 4 with 3 games gives min(4, 2) = 2.
  const int first = std::min(scrollPosition.value_or(0), int(data.size()) - 1);
  // While this is empty OnScrolled returns at once, so whatever Init raises can't change the
  // place.
  scrollPosition.reset();  // the list moves now, not the user
  scrollView->Init(int(data.size()), first, true);
  scrollPosition = first;
  // Games that were there already may have other scores.
  for (const Ref<SnapScrollCell>& cell : scrollView->GetCells())
    if (cell->GetIndex()) OnCellAdded(cell, *cell->GetIndex());
  ShowGameStartTime();
}

void ContestGamesView::Hide() {
  scrollPosition.reset();
  scrollView->Clear();
  Component::Show(false);
}

void ContestGamesView::OnCellAdded(const Ref<ScrollCell>& cell, int index) {
  // A cell whose index lies past the stored games keeps what it had.
  if (index < std::ssize(data)) cell->Find<ContestGameView>()->Show(data[size_t(index)]);
}

void ContestGamesView::OnCellRemoved(const Ref<ScrollCell>& cell, int) {
  cell->Find<ContestGameView>().Try(&ContestGameView::Hide);
}

void ContestGamesView::OnScrolled(double, int index, SnapScrollView::TransitionType) {
  if (!scrollPosition || data.empty() || index == *scrollPosition) return;
  scrollPosition = index;
  ShowGameStartTime();
}

void ContestGamesView::ShowGameStartTime() {
  // Needs a position that is set and lies within data: Show clamps it first, and OnScrolled
  // returns early without one.
  const DateTime start = data[size_t(*scrollPosition)].Time;
  const std::string time = GetStartTime(start, timeFormat, timeZoneTemplate);
  timeText.Try(&Text::SetText, Format(dateTimeTemplate, GetStartDay(start), time));
}
}  // namespace Corvid
