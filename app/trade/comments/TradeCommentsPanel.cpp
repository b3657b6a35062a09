/*
 * Lists a trade's comments with the post at the end, and keeps the title, the buttons and the
 * switch in step with how many there are. Init replaces all that belongs to the former trade, then
 * RefreshList restarts the scroll view, whose events draw the rows from the model. A comment that
 * got through is added to the model, redrawn the same way and then announced by CommentsUpdated.
 */
#include "app/trade/comments/TradeCommentsPanel.h"

#include "app/core/text/TermLookup.h"
#include "app/profile/ProfileModel.h"
#include "app/services/AnalyticsManager.h"
#include "app/trade/comments/TradeCommentLayout.h"
#include "app/trade/comments/TradeCommenting.h"
#include "app/ui/enhanceables/EnhanceablePanel.h"
#include "app/ui/enhanceables/EnhanceableSwitch.h"
#include "app/ui/lists/scroll/RecycleScrollView.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(TradeCommentsPanel, FIELD(scrollView), FIELD(title), FIELD(addCommentText), FIELD(noCommentColor),
          FIELD(hasCommentColor), FIELD(addCommentButton), FIELD(enhanceablePanelButton),
          FIELD(enhanceablePanel), FIELD(enhanceableSwitch))

void TradeCommentsPanel::OnCreated() {
  using Self = TradeCommentsPanel;
  Listen(scrollView->CanAddCell, &Self::OnCanAddCell);
  Listen(scrollView->CellAdded, &Self::OnCellAdded);
  Listen(addCommentButton->Clicked, &Self::ShowAddCommentPopup);
  Listen(enhanceablePanel->OnMinimize, &Self::OnMinimize);
  Listen(enhanceablePanel->OnMaximize, &Self::OnMaximize);
}

void TradeCommentsPanel::Init(TradeCommentModel comments, std::optional<TradeCommentData> beginning,
                              std::shared_ptr<ProfileModel> partner) {
  EnsureCreated();
  model = std::move(comments);
  post = std::move(beginning);
  otherProfile = std::move(partner);
  // What wasn't sent belongs to the former trade and must not turn up in the entry field for this
  // one.
  unsentComment.clear();
  RefreshList();
}

// ---- The list

int TradeCommentsPanel::GetCommentCount() const {
  return int(model.TradeCommentData.size()) + (post ? 1 : 0);
}

const TradeCommentData& TradeCommentsPanel::GetCommentData(int row) const {
  const int comments = int(model.TradeCommentData.size());
  // The model holds the oldest first, so the index is turned around. With 3 comments and a post,
  // row 0 gives index 2, row 2 gives index 0, and row 3 gives the post. Without a post, a row past
  // the comments makes value() throw, so rows must stay below GetCommentCount.
  return row < comments ? model.TradeCommentData[size_t(comments - 1 - row)] : post.value();
}

void TradeCommentsPanel::RefreshList() {
  scrollView->Init(false, false);
  // This count includes the post, the one below doesn't. With a post alone, the panel can be
  // opened and the button says reply, yet the title still says that there are no comments.
  const int count = GetCommentCount();
  enhanceableSwitch.Try(&EnhanceableSwitch::SetState, count > 0 ? HAS_COMMENT_STATE : NO_COMMENT_STATE);
  enhanceablePanelButton->SetInteractable(count > 0);

  const int comments = int(model.TradeCommentData.size());
  title->SetColor(comments > 0 ? hasCommentColor : noCommentColor);
  title->SetText(comments > 0 ? TermLookup::GetPlural("Trades/COMMENT_COUNT", comments)
                              : TermLookup::Get("Trades/NO_COMMENTS"));
  addCommentText->SetTerm(count > 0 ? "Trades/REPLY" : "Trades/ADD_COMMENT");
}

void TradeCommentsPanel::OnCanAddCell(int row) {
  if (row < GetCommentCount()) scrollView->AddCell(row);
}

void TradeCommentsPanel::OnCellAdded(const Ref<ScrollCell>& cell, int row) {
  const bool isPost = row >= int(model.TradeCommentData.size());
  cell->Find<TradeCommentItem>()->Init(GetCommentData(row), isPost, otherProfile);
}

// ---- Commenting

void TradeCommentsPanel::ShowAddCommentPopup() {
  AskForTradeComment(unsentComment, [self = Ref(this)](const std::string& comment) {
    if (self) Forget(self->OnSubmitPost(comment));
  });
}

// Meanwhile the panel may have been given another trade.
Task<> TradeCommentsPanel::OnSubmitPost(std::string comment) {
  // Copied before the wait, as Init may replace the model meanwhile.
  const std::string tradeId = model.TradeId;
  const bool isPosted =
      co_await PostTradeComment(model, comment, enhanceablePanel->IsMinimized() ? "True" : "False");
  // For another trade, neither the list nor its unsent comment may be touched by this result.
  if (IsGone() || tradeId != model.TradeId) co_return;
  unsentComment = isPosted ? "" : comment;
  if (!isPosted) co_return;
  model.Add(std::move(comment));
  RefreshList();
  CommentsUpdated.Raise(model);
}

void TradeCommentsPanel::SetMinimized(bool value) {
  // The exchange stores the new value and yields the old one, so a repeated state isn't tracked.
  // As minimized starts out true, a first OnMinimize sends nothing.
  if (std::exchange(minimized, value) == value) return;
  AnalyticsManager::TrackEvent(value ? AnalyticsConstants::TRADETABLE_MINIMIZE_COMMENTS_CLICKED
                                     : AnalyticsConstants::TRADETABLE_MAXIMIZE_COMMENTS_CLICKED);
}
}  // namespace Corvid
