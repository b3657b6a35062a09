/*
 * Shows a trade's comments as rows of a recycling scroll view and lets the user add to them.
 * Initialize stores a copy of the comments and starts the list, which asks for rows through
 * CanAddCell and has them filled through CellAdded, both read from that copy. A new comment goes
 * through PostTradeComment first and into the copy after that, while a pull replaces the copy as a
 * whole. Initialize has to come before the rest, since the rows and the closing callback rest on
 * what it stores.
 */
#include "app/trade/comments/CommentHistoryPopup.h"

#include "app/profile/ProfileManager.h"
#include "app/profile/header/ProfileHeaderView.h"
#include "app/trade/TradeManager.h"
#include "app/trade/TradeModel.h"
#include "app/trade/comments/TradeCommenting.h"
#include "app/ui/formatting/UIUtility.h"
#include "app/ui/lists/scroll/RecycleScrollView.h"
#include "app/ui/lists/widgets/PullRefreshPanel.h"
#include "app/ui/loading/LoadingLease.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(TradeCommentView, FIELD(leftCommentText), FIELD(rightCommentText), FIELD(leftCommentImage),
          FIELD(rightCommentImage), FIELD(leftSentTime), FIELD(rightSentTime), FIELD(leftProfileView),
          FIELD(rightProfileView))
COMPONENT(CommentHistoryPopupView, FIELD(backButton), FIELD(addCommentButton), FIELD(noComments),
          FIELD(refreshPanel), FIELD(scrollView))
COMPONENT(CommentHistoryPopupController, FIELD(view))

// ---- A row

void TradeCommentView::SetProfileAvatars(const std::string& leftProfileId,
                                         const std::string& rightProfileId) {
  // One object serves both sides in turn. Nothing but its Id is filled in here.
  ProfileViewModel profile;
  profile.Id = leftProfileId;
  leftProfileView->SetProfile(profile, false);
  profile.Id = rightProfileId;
  rightProfileView->SetProfile(profile, false);
}

void TradeCommentView::SetLeftCommentText(const std::string& text) {
  leftCommentText->SetText(text);
}
void TradeCommentView::SetRightCommentText(const std::string& text) {
  rightCommentText->SetText(text);
}
void TradeCommentView::SetLeftSentTime(const std::string& text) {
  leftSentTime->SetText(text);
}
void TradeCommentView::SetRightSentTime(const std::string& text) {
  rightSentTime->SetText(text);
}

// The fold runs over each part given, so a column is switched as a whole: with isLeft true, the
// four left parts show and the four right ones hide. Both columns are set each time, because a
// recycled cell may still show the other one from its former row.
void TradeCommentView::SetLeftActive(bool isLeft) {
  const auto show = [](bool shown, const auto&... parts) { (parts.Show(shown), ...); };
  show(isLeft, leftCommentText, leftCommentImage, leftSentTime, leftProfileView);
  show(!isLeft, rightCommentText, rightCommentImage, rightSentTime, rightProfileView);
}

// ---- The popup

void CommentHistoryPopupController::OnCreated() {
  using Self = CommentHistoryPopupController;
  Wire(view->GetBackButton(), &Self::OnBack);
  Listen(view->GetAddCommentButton()->Clicked, &Self::ShowAddCommentPopup);
  Listen(view->GetPullRefreshPanel()->OnRefresh, &Self::Refresh);
  Listen(view->GetScrollView()->CanAddCell, &Self::OnCanAddCell);
  Listen(view->GetScrollView()->CellAdded, &Self::OnCellAdded);
}

void CommentHistoryPopupController::Initialize(TradeCommentModel comments, CloseAction onClose) {
  EnsureCreated();
  model = std::move(comments);
  OnCloseAction = std::move(onClose);
  ShowComments();
}

void CommentHistoryPopupController::ShowComments() {
  view->ShowNoComments(model.TradeCommentData.empty());
  view->GetScrollView()->Init(false, false);
}

// A row past the end goes unanswered: with 3 comments, rows 0 to 2 are added and row 3 isn't.
void CommentHistoryPopupController::OnCanAddCell(int row) {
  if (row < int(model.TradeCommentData.size())) view->GetScrollView()->AddCell(row);
}

void CommentHistoryPopupController::OnCellAdded(const Ref<ScrollCell>& cell, int row) {
  const TradeCommentData& comment = model.TradeCommentData[size_t(row)];
  const std::string me = ProfileManager::GetCurrentId(),
                    sent = UIUtility::GetTimestamp(comment.CreateTime.UnixSeconds());
  const bool isMine = comment.CommenterId == me;
  const Ref<TradeCommentView> shown = cell->Find<TradeCommentView>();
  // Both avatars are set for either kind of row, but text and time go just to the author's column.
  // The other may keep old words from a recycled cell, which SetLeftActive hides.
  shown->SetProfileAvatars(me, model.OtherUserId);
  isMine ? shown->SetLeftCommentText(comment.Comment) : shown->SetRightCommentText(comment.Comment);
  isMine ? shown->SetLeftSentTime(sent) : shown->SetRightSentTime(sent);
  shown->SetLeftActive(isMine);
}

void CommentHistoryPopupController::ShowAddCommentPopup() {
  // The popup may be gone by the time the user submits, so the callback checks self before it
  // starts the task.
  AskForTradeComment(unsentComment, [self = Ref(this)](const std::string& comment) {
    if (self) Forget(self->OnSubmitPost(comment));
  });
}

Task<> CommentHistoryPopupController::OnSubmitPost(std::string comment) {
  // Passed as a copy, since the comment is needed after the wait, for the list or for the next
  // try.
  const bool isPosted = co_await PostTradeComment(model, comment);
  if (IsGone()) co_return;
  unsentComment = isPosted ? "" : comment;
  if (!isPosted) co_return;
  model.Add(std::move(comment));
  view->ShowNoComments(false);
  view->GetScrollView()->Refresh();
}

Task<> CommentHistoryPopupController::Refresh() {
  // The comments of a trade that wasn't sent yet exist just in the model, so a pull leaves them
  // alone.
  if (model.IsNewTrade) co_return;
  LoadingLease loading;
  auto fetched = co_await TradeManager::Instance()->GetTradeComments(model.TradeId);
  loading.Release();
  // A failed fetch keeps the comments that are already shown.
  if (!fetched || IsGone()) co_return;
  model = std::move(*fetched);
  ShowComments();
}
}  // namespace Corvid
