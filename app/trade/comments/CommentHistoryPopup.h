// CommentHistoryPopupController: the whole talk about a trade in a popup, the oldest first, one's own words
// on the left. A pull fetches it anew.
#pragma once
#include "app/trade/TradeCommentModel.h"
#include "app/ui/popups/Popup.h"

namespace Corvid {
class ProfileHeaderView;
class PullRefreshPanel;
class RecycleScrollView;
class ScrollCell;

// A comment in the left or the right column. What belongs to the other column is hidden.
class TradeCommentView final : public Component {
 public:
  void SetProfileAvatars(const std::string& leftProfileId, const std::string& rightProfileId);
  void SetLeftCommentText(const std::string& text);
  void SetRightCommentText(const std::string& text);
  void SetLeftSentTime(const std::string& text);
  void SetRightSentTime(const std::string& text);
  void SetLeftActive(bool isLeft);

 private:
  Ref<Text> leftCommentText, rightCommentText, leftSentTime, rightSentTime;
  Ref<SceneObject> leftCommentImage, rightCommentImage;
  Ref<ProfileHeaderView> leftProfileView, rightProfileView;
};

class CommentHistoryPopupView final : public Component {
 public:
  const Ref<Button>& GetBackButton() const { return backButton; }
  const Ref<Button>& GetAddCommentButton() const { return addCommentButton; }
  const Ref<PullRefreshPanel>& GetPullRefreshPanel() const { return refreshPanel; }
  const Ref<RecycleScrollView>& GetScrollView() const { return scrollView; }
  void ShowNoComments(bool value) const { noComments.Show(value); }

 private:
  Ref<Button> backButton, addCommentButton;
  Ref<SceneObject> noComments;
  Ref<PullRefreshPanel> refreshPanel;
  Ref<RecycleScrollView> scrollView;
};

class CommentHistoryPopupController final : public Popup {
 public:
  using CloseAction = std::function<void(const TradeCommentModel&)>;

  // Closing the popup hands the comments back, with those that were added.
  void Initialize(TradeCommentModel comments, CloseAction onClose);
  const Ref<RecycleScrollView>& GetScrollRectFromView() const { return view->GetScrollView(); }
  Task<> Refresh();

  void OnCreated() override;

 private:
  void OnBack() { Answer(OnCloseAction, model); }
  void ShowComments();
  void ShowAddCommentPopup();
  Task<> OnSubmitPost(std::string comment);
  void OnCanAddCell(int row);
  void OnCellAdded(const Ref<ScrollCell>& cell, int row);

  Ref<CommentHistoryPopupView> view;

  TradeCommentModel model;
  CloseAction OnCloseAction;
  std::string unsentComment;
};
}  // namespace Corvid
