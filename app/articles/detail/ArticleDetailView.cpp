/*
 * Fills the parts around an article's body from its model and swaps the body for the comments and
 * back. Clicks are only passed on as the view's own events, so the listener decides what they do.
 */
#include "app/articles/detail/ArticleDetailView.h"

#include "app/social/likes/LikeButton.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(ArticleDetailView, FIELD(articleTitleText), FIELD(articleTypeText), FIELD(timestampText),
          FIELD(viewCommentsText), FIELD(viewCommentsButton), FIELD(likeButton), FIELD(WidgetParent),
          FIELD(VerticalScrollView), FIELD(commentRoot), FIELD(commentsHiddenTextRoot),
          FIELD(newCommentsRestrictedTextRoot))

void ArticleDetailView::OnCreated() {
  Listen(viewCommentsButton->Clicked, &ArticleDetailView::RaiseViewComments);
  Listen(likeButton->Clicked, &ArticleDetailView::RaiseLikeClicked);
}

void ArticleDetailView::ShowArticle(const ArticleModel& article) {
  // Has to come first: ToggleComments also writes the button's term, which is then replaced below
  // where the comments are off.
  ToggleComments(false);
  articleTitleText->SetText(article.GetTitle());
  articleTypeText->SetText(article.GetTypeName());
  timestampText->SetText(article.GetPublishTime());
  SetLikeState(article);
  const bool isOpen = article.IsCommentingAllowed(), isHidden = article.IsFeedHidden();
  // The button is dead only when commenting is closed and the feed is hidden. With commenting
  // closed but the feed visible, old comments can still be opened.
  viewCommentsButton->SetInteractable(isOpen || !isHidden);
  viewCommentsText->SetTerm(isOpen || !isHidden ? "Social/Comments" : "Social/CommentsOff");
  newCommentsRestrictedTextRoot.Show(!isOpen);
  commentsHiddenTextRoot.Show(isOpen && isHidden);
}

void ArticleDetailView::SetLikeState(const ArticleModel& article) {
  likeButton->Show(article.IsLiked(), article.GetLikes(), true);
}

void ArticleDetailView::ToggleComments(bool show) {
  viewCommentsText->SetTerm(show ? "Common/Article" : "Social/Comments");
  VerticalScrollView.Show(!show);
  commentRoot.Show(show);
}
}  // namespace Corvid
