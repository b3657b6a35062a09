/*
 * Shows one page of standings with its number, the friends filter and the user's own result, and
 * turns clicks into events for whoever listens. Show keeps the standings in data, from which the
 * page count and the prizes event are taken. ShowDataLoading changes the labels and the list but
 * not data, so until new rows come the count is still that of the last ones.
 */
#include "app/contests/standings/ContestStandingsView.h"

#include "app/contests/screens/JoinedContestInfoView.h"
#include "app/contests/standings/UsersScoresView.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"

namespace Corvid {
COMPONENT(ContestStandingsView, FIELD(scoresView), FIELD(pageText), FIELD(pageTemplate),
          FIELD(showUnknownPageText), FIELD(showFriendsButton), FIELD(showMeButton),
          FIELD(showNextPageButton), FIELD(showPreviousPageButton), FIELD(showFirstPageButton),
          FIELD(seePrizesButton), FIELD(contestInfoView), BASE(LoadableView))

void ContestStandingsView::OnCreated() {
  Check(pageText, "pageText");
  Check(contestInfoView, "contestInfoView");
  using Self = ContestStandingsView;
  // Takes the event as a pointer to a member, so that one lambda serves four buttons. The inner
  // lambda holds copies of this pointer and of the button's owner, and so doesn't depend on locals
  // of OnCreated, which are gone by the time of a click.
  const auto pass = [this](const Ref<Button>& button, const char* field, Engine::Event<> Self::* event) {
    if (Check(button, field)) button->Clicked.Add(this, [this, event] { (this->*event).Raise(); });
  };
  pass(showMeButton, "showMeButton", &Self::ShowMeSelected);
  pass(showNextPageButton, "showNextPageButton", &Self::ShowNextPageSelected);
  pass(showPreviousPageButton, "showPreviousPageButton", &Self::ShowPreviousPageSelected);
  pass(showFirstPageButton, "showFirstPageButton", &Self::ShowFirstPageSelected);
  if (Check(seePrizesButton, "seePrizesButton"))
    Listen(seePrizesButton->Clicked, &ContestStandingsView::OnSeePrizes);
  if (Check(showFriendsButton, "showFriendsButton"))
    Listen(showFriendsButton->Changed, &ContestStandingsView::OnShowFriends);
  if (Check(scoresView, "scoresView"))
    Listen(scoresView->StandingSelected, &ContestStandingsView::OnStandingSelected);
}

int ContestStandingsView::CountPages(const Standings& standings) {
  // PageCount is used as the number of rows on a page. Below 1 it can't be divided by, and the
  // list then counts as one page, as it does without standings.
  if (!standings || standings->StandingsInfo.PageCount < 1) return 1;
  const IStandingsInfo& info = standings->StandingsInfo;
  // Rounds up, so that a last page that isn't full counts: 501 players at 250 rows give (501 +
  // 249) / 250 = 3. No players give 0, which is raised to 1.
  return std::max(1, (info.PlayerCount + info.PageCount - 1) / info.PageCount);
}

void ContestStandingsView::Show(Standings standings, Filter shownFilter,
                                const std::string& profileIdToHighlight, std::optional<int> goToIndex) {
  // Stored first, because ShowPage counts the pages from data.
  data = std::move(standings);
  ShowContent();
  ShowPage(data->StandingsInfo.Page);
  ShowFilter(shownFilter);
  if (contestInfoView)
    contestInfoView->Show(data->ContestInfo->Title, data->StandingsInfo.MyStanding, *data->ContestInfo);
  if (scoresView) scoresView->Show(data->StandingsInfo.Standings, profileIdToHighlight, goToIndex);
}

void ContestStandingsView::ShowDataLoading(Filter wantedFilter, int page) {
  ShowFilter(wantedFilter);
  ShowPage(page);
  scoresView.Try(&UsersScoresView::ShowLoading);
}

void ContestStandingsView::ShowPage(int page) {
  const int pages = CountPages(data);
  pageText.Try(&Text::SetText, page < 1 ? showUnknownPageText : Format(pageTemplate, page, pages));
  // On page 3 of 3 only the way forward is closed, on page 1 the ways back. An unknown page, 0,
  // closes all three, as there is no number to count on from.
  showNextPageButton.Try(&Button::SetInteractable, page >= 1 && page < pages);
  showPreviousPageButton.Try(&Button::SetInteractable, page > 1);
  showFirstPageButton.Try(&Button::SetInteractable, page > 1);
}

void ContestStandingsView::ShowFilter(Filter shownFilter) {
  // Set quietly, so that showing a filter doesn't pass for the user's own choice and ask for the
  // rows once more.
  showFriendsButton.Try(&Toggle::SetQuietly, shownFilter == Filter::FOLLOWING);
}

void ContestStandingsView::Hide() {
  data = nullptr;
  scoresView.Try(&UsersScoresView::Hide);
  LoadableView::Hide();
}

void ContestStandingsView::OnSeePrizes() {
  // There are no standings before the first Show and after Hide, and a click then does nothing.
  if (data) SeePrizesSelected.Raise(*data);
}
}  // namespace Corvid
