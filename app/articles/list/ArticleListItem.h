// ArticleListItem: a piece of news in the list. Its content is the template "articles/Row".
#pragma once
#include "app/articles/ArticleModel.h"
#include "app/ui/lists/paged/IPagedCellController.h"
#include "engine/base/math/Color.h"
#include "engine/scene/Component.h"

namespace Corvid {
class ArticlePicture;
class ILikeButton;
class LikeButton;

class ArticleListItem final : public Component, public IPagedCellController<std::shared_ptr<ArticleModel>> {
 public:
  // ArticleListController::Fill sets this before it calls Initialize. Both the article button and
  // the comment button go through it.
  Handler<void(const ArticleInitializationData&)> callBack;  // opens the article

  void Initialize(const std::shared_ptr<ArticleModel>& article) override;

  void OnCreated() override;

 private:
  // ShowReward passes these to the icon's animator by name, so they have to match the animator's
  // own names letter by letter.
  static constexpr const char *ANIM_CLAIMABLE = "ClaimableIcon_Normal",
                              *ANIM_DISABLED = "Claimable_Icon_Disabled";

  void ShowReward();

  void OnArticle();
  void OnComment();
  void OnLike(const Ref<ILikeButton>& button, bool isLiked);

  Ref<ArticlePicture> headerImage;
  Ref<Text> titleText, articleTypeText, articleDateText, commentCountText;
  Ref<Button> articleButton, commentButton;
  Ref<LikeButton> likeButton;
  Ref<SceneObject> pinnedImage;
  Ref<Animator> claimableIcon;

  // Shared with the list, so a like made here changes the list's model too. The tap handlers read
  // it unchecked and rely on Initialize switching the row off for null.
  std::shared_ptr<ArticleModel> model;
};
}  // namespace Corvid
