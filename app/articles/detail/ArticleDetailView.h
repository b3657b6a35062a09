// ArticleDetailView: what stands around an article's body: its title and date, likes, and the way to its
// comments.
#pragma once
#include "app/articles/ArticleModel.h"
#include "engine/scene/Component.h"

namespace Corvid {
class LikeButton;

class ArticleDetailView final : public Component {
 public:
  Engine::Event<> OnViewComments, OnLikeClicked;

  const Ref<SceneObject>& GetWidgetParent() const { return WidgetParent; }
  const Ref<SceneObject>& GetVerticalScrollView() const { return VerticalScrollView; }

  // Shows the article without its comments.
  void ShowArticle(const ArticleModel& article);
  void SetLikeState(const ArticleModel& article);
  // Shows the comments in place of the article, or the article again.
  void ToggleComments(bool show);

  void OnCreated() override;

 private:
  void RaiseViewComments() { OnViewComments.Raise(); }
  void RaiseLikeClicked() { OnLikeClicked.Raise(); }

  Ref<Text> articleTitleText, articleTypeText, timestampText, viewCommentsText;
  Ref<Button> viewCommentsButton;
  Ref<LikeButton> likeButton;
  Ref<SceneObject> WidgetParent, VerticalScrollView, commentRoot;
  Ref<SceneObject> commentsHiddenTextRoot, newCommentsRestrictedTextRoot;
};
}  // namespace Corvid
