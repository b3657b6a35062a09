/*
 * Lists a page of standings with pooled row views and writes the range of ranks beside them. Show
 * stores the rows before it tells the base class their number, because the view callbacks read
 * data by index. Clicks on rows are passed on through StandingSelected.
 */
#include "app/contests/standings/UsersScoresView.h"

#include "app/ui/lists/scroll/AutoScrollView.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"

namespace Corvid {
COMPONENT(UsersScoresView, FIELD(rankingText), FIELD(rankingRangeTemplate), FIELD(noRankingsText),
          FIELD(rankingsLoadingText), BASE(BaseAutoPooledScrollView))

void UsersScoresView::Show(std::vector<IUserStandingInfo> standings, std::string highlightedProfileId,
                           std::optional<int> goToIndex) {
  data = std::move(standings);
  profileIdToHighlight = std::move(highlightedProfileId);
  // Comes before the list is filled, because InitScrollView holds on to a position that it still
  // finds.
  if (goToIndex || data.empty()) ResetLastScrollPosition();
  Show(int(data.size()));
  if (!data.empty() && goToIndex) NavigateTo(*goToIndex);
  if (!rankingText) return;
  // The range is read off the first and last row, which relies on rows in order of rank: 251 and
  // 500 at the ends give the range 251 to 500.
  if (data.empty() || !data.front().Rank || !data.back().Rank) return rankingText->SetTerm(noRankingsText);
  rankingText->SetTerm(rankingRangeTemplate, *data.front().Rank, *data.back().Rank);
}

void UsersScoresView::ShowLoading() {
  ResetLastScrollPosition();
  PooledScrollViewBase::ShowLoading();
  if (rankingText) rankingText->SetTerm(rankingsLoadingText);
}

// A list that is filled anew keeps its place, also with more or fewer rows than before.
void UsersScoresView::InitScrollView() {
  if (!GetScrollPosition()) return PooledScrollViewBase::InitScrollView();
  scrollView->Init(GetNumItems(), {}, true);
}

void UsersScoresView::OnViewAdded(const Ref<UserScoreView>& view, int index) {
  view->Selected.Add(this, &UsersScoresView::OnSelected);
  OnViewUpdated(view, index);
}

void UsersScoresView::OnViewUpdated(const Ref<UserScoreView>& view, int index) {
  if (index >= std::ssize(data)) return;
  const IUserStandingInfo& standing = data[size_t(index)];
  view->Show(standing, standing.ProfileId == profileIdToHighlight);
}

void UsersScoresView::OnViewRemoved(const Ref<UserScoreView>& view, int) {
  if (!view) return;
  // Undoes what OnViewAdded did. A view that is used again would otherwise be subscribed twice and
  // report one click twice.
  view->Selected.Remove(this, &UsersScoresView::OnSelected);
  view->Hide();
}
}  // namespace Corvid
