/*
 * Shows one article as a row in the list and turns taps into navigation, likes and analytics.
 * Initialize stores the model and draws all parts from it; the tap handlers then work on that same
 * model. Opening goes through callBack, which the list's controller sets, so the row knows nothing
 * of screens.
 */
#include "app/articles/list/ArticleListItem.h"

#include "app/articles/ArticleManager.h"
#include "app/articles/ArticlePicture.h"
#include "app/services/AnalyticsManager.h"
#include "app/social/likes/LikeButton.h"
#include "engine/motion/Animator.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(ArticleListItem, FIELD(headerImage), FIELD(titleText), FIELD(articleTypeText),
          FIELD(articleDateText), FIELD(commentCountText), FIELD(articleButton), FIELD(commentButton),
          FIELD(likeButton), FIELD(pinnedImage), FIELD(claimableIcon))

void ArticleListItem::OnCreated() {
  Listen(articleButton->Clicked, &ArticleListItem::OnArticle);
  Listen(commentButton->Clicked, &ArticleListItem::OnComment);
  Listen(likeButton->Clicked, &ArticleListItem::OnLike);
}

void ArticleListItem::Initialize(const std::shared_ptr<ArticleModel>& article) {
  model = article;
  // A null model switches the whole row off and leaves its parts as they were. A later article
  // switches it on again.
  GetObject()->SetActive(bool(model));
  if (!model) return;
  GetObject()->StandFor(model->GetArticleId());
  // Switched both ways, so a row that gets an article without a picture doesn't keep the one
  // before.
  headerImage->GetObject()->SetActive(model->HasHeaderImage());
  if (model->HasHeaderImage()) headerImage->ShowFile(model->GetHeaderImageURL());
  titleText->SetText(model->GetTitle());
  articleTypeText->SetText(model->GetTypeName());
  articleDateText->SetText(model->GetPublishTime());
  pinnedImage.Show(model->IsPinned());
  likeButton->Show(model->IsLiked(), model->GetLikes(), true);
  commentButton.Show(model->IsCommentingAllowed());
  commentCountText->SetText(std::to_string(model->GetCommentCount()));
  ShowReward();
}

void ArticleListItem::ShowReward() {
  // Three cases: no reward hides the icon, an unclaimed one plays the claimable animation, and a
  // claimed one plays the disabled animation.
  claimableIcon.Show(model->HasReward());
  if (model->HasReward())
    Forget(claimableIcon->Play(model->HasUnclaimedReward() ? ANIM_CLAIMABLE : ANIM_DISABLED));
}

void ArticleListItem::OnArticle() {
  callBack({.ArticleModel = model});
  AnalyticsManager::TrackArticleViewed(model->GetArticleId());
}

void ArticleListItem::OnComment() {
  // Opens the same screen as OnArticle, with the flag that tells it the comment button was used.
  // It counts as a view of the article too, so two events are sent.
  callBack({.ArticleModel = model, .CommentButtonClicked = true});
  AnalyticsManager::TrackArticleViewed(model->GetArticleId());
  AnalyticsManager::TrackEvent(AnalyticsConstants::ARTICLE_VIEWED_COMMENTS,
                               {AnalyticsConstants::ARTICLE_ID, model->GetArticleId()});
}

// A like shows at once, and the server hears of it later. If it doesn't, the next fetch puts the likes right.
void ArticleListItem::OnLike(const Ref<ILikeButton>&, bool isLiked) {
  // isLiked is the state before the tap, so the new state is its opposite. With false, the model
  // gains a like, the server is sent true, and the liked event is tracked.
  model->ForceIncrementLikes(!isLiked);
  likeButton->Show(model->IsLiked(), model->GetLikes(), true);
  Forget(ArticleManager::Instance()->LikeArticleAsync(model->GetArticleId(), !isLiked));
  AnalyticsManager::TrackEvent(
      isLiked ? AnalyticsConstants::ARTICLE_UNLIKED_ARTICLE : AnalyticsConstants::ARTICLE_LIKED_ARTICLE,
      {AnalyticsConstants::ARTICLE_ID, model->GetArticleId()});
}
}  // namespace Corvid
