/*
 * Runs the screen of one article: it fills the view, builds the body from widgets, opens the
 * comment feed and handles likes, comments and claims. Initialize must come first, as the handlers
 * use the model it stores. That model is shared, so likes and claims are written to it and then
 * announced with ArticleDataUpdatedEvent for other holders to redraw. The videos and rewards of
 * the body share one AutoPlayWidgetGroup, which stops and resumes with the canvas.
 */
#include "app/articles/detail/ArticleDetailController.h"

#include "app/account/LoginNavigationHandler.h"
#include "app/articles/ArticleManager.h"
#include "app/articles/detail/ArticleDetailView.h"
#include "app/articles/widgets/AutoPlayWidgetGroup.h"
#include "app/articles/widgets/ClaimableWidgetController.h"
#include "app/articles/widgets/VideoWidgetController.h"
#include "app/articles/widgets/WidgetFactory.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/services/AnalyticsManager.h"
#include "app/social/feed/screens/RegularFeedController.h"
#include "engine/base/Owned.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Canvas.h"

namespace Corvid {
COMPONENT(ArticleDetailController, FIELD(view), FIELD(widgetFactory), FIELD(feed), FIELD(canvas))

void ArticleDetailController::OnCreated() {
  Listen(canvas->Switched, &ArticleDetailController::OnCanvasSwitched);
}

void ArticleDetailController::Initialize(const ArticleInitializationData& initializerData) {
  // Without a model nothing is touched, and what was set up before stays as it was.
  if (!initializerData.ArticleModel) return;
  model = initializerData.ArticleModel;
  Listen(view->OnViewComments, &ArticleDetailController::OnViewComments);
  Listen(view->OnLikeClicked, &ArticleDetailController::OnLikeClicked);
  Forget(ArticleManager::Instance()->MarkArticleViewedAsync(model->GetArticleId()));
  view->ShowArticle(*model);
  viewingComments = false;
  InitializeWidgets();
  feed->InitializeWithDefinitionId(model->GetFeedId(), model->IsFeedHidden(), model->IsCommentingAllowed());
  feed->RequestFeed();
  // Has to come last: OnViewComments flips viewingComments, which was reset to false above, so the
  // comments open. A guest gets the popup instead.
  if (initializerData.CommentButtonClicked) OnViewComments();
}

// ---- The body

void ArticleDetailController::InitializeWidgets() {
  // The widgets of the article before go first, while the group they were given is still there.
  ReleaseWidgets();
  // The factory may answer no widget for a record; such a piece is left out and the others keep
  // their order.
  for (const std::shared_ptr<WidgetData>& record : model->GetWidgets())
    if (const Ref<WidgetController> widget =
            widgetFactory->CreateWidget(record, view->GetWidgetParent(), view->GetVerticalScrollView()))
      widgets.push_back(widget);

  // A new group for each article, made before the loop because the videos and rewards are given it
  // there.
  autoPlayWidgetGroup = MakeOwned<AutoPlayWidgetGroup>();
  for (const Ref<WidgetController>& widget : widgets) {
    const Ref<SceneObject> object = widget->GetObject();
    if (const auto video = object->Get<VideoWidgetController>()) InitializeVideo(video);
    if (const auto reward = object->Get<ClaimableWidgetController>()) {
      reward->SetVideoWidgets(autoPlayWidgetGroup);
      Listen(reward->OnClaim, &ArticleDetailController::OnClaim);
    }
  }
}

void ArticleDetailController::InitializeVideo(const Ref<VideoWidgetController>& video) {
  // Builds a handler for one event name. The article's id is copied into it now, so a late event
  // is still booked on the article that the video belongs to, even if the model has changed since.
  const auto track = [this](const char* event) {
    return [event, id = model->GetArticleId()](const std::string& url) {
      AnalyticsManager::TrackEvent(event, {AnalyticsConstants::ARTICLE_ID, id, AnalyticsConstants::URL, url});
    };
  };
  // The same for the two error events, which bring the error text along with the url.
  const auto trackError = [this](const char* event) {
    return [event, id = model->GetArticleId()](const std::string& url, const std::string& error) {
      AnalyticsManager::TrackEvent(event, {AnalyticsConstants::ARTICLE_ID, id, AnalyticsConstants::URL, url,
                                           AnalyticsConstants::ERROR, error});
    };
  };
  video->VideoHasBeenPlayed.Add(this, track(AnalyticsConstants::ARTICLE_VIDEO_HAS_BEEN_PLAYED));
  video->VideoHasBeenCompleted.Add(this, track(AnalyticsConstants::ARTICLE_VIDEO_HAS_BEEN_COMPLETED));
  video->VideoLoadingError.Add(this, trackError(AnalyticsConstants::ARTICLE_VIDEO_LOADING_ERROR));
  video->VideoPlaybackError.Add(this, trackError(AnalyticsConstants::ARTICLE_VIDEO_PLAYBACK_ERROR));
  video->SetAutoPlayWidgetGroup(autoPlayWidgetGroup);
}

void ArticleDetailController::ReleaseWidgets() {
  // The list is emptied before the first widget is destroyed, so nothing that runs meanwhile can
  // find a dying widget in it.
  for (const Ref<WidgetController>& widget : std::exchange(widgets, {})) widget.Destroy();
}

// Films that play beneath another screen would still be heard.
void ArticleDetailController::OnCanvasSwitched() {
  // The canvas can switch before the first article is set up, when there is no group yet.
  if (!autoPlayWidgetGroup) return;
  if (canvas->IsEnabled())
    autoPlayWidgetGroup->Resume();
  else
    autoPlayWidgetGroup->Pause();
}

void ArticleDetailController::OnClaim(const std::string& widgetID, const std::string& claimStatus) {
  // Written before the event goes out, so that listeners who read the model find the new status.
  model->SetWidgetStatus(widgetID, claimStatus);
  GlobalEventDispatcher::Dispatch(ArticleDataUpdatedEvent{model});
}

// ---- Comments and likes

void ArticleDetailController::OnViewComments() {
  // True means that the popup was shown to a guest, so the comments stay as they are.
  if (LoginNavigationHandler::ShowGuestPopup(AnalyticsConstants::ARTICLE_DETAIL_TOGGLE_COMMENTS)) return;
  // Flips the flag and hands its new value to the view. Only opening is tracked, not closing.
  view->ToggleComments(viewingComments = !viewingComments);
  if (viewingComments) TrackArticle(AnalyticsConstants::ARTICLE_VIEWED_COMMENTS);
}

// A like shows at once, and the server hears of it later. If it doesn't, the next fetch puts the likes right.
void ArticleDetailController::OnLikeClicked() {
  // Read before the model changes, since the request, the count and the tracking all depend on it.
  // An article with 7 likes, not yet liked, gives true here and shows 8.
  const bool likes = !model->IsLiked();
  Forget(ArticleManager::Instance()->LikeArticleAsync(model->GetArticleId(), likes));
  model->ForceIncrementLikes(likes);
  view->SetLikeState(*model);
  // Sent after the model has changed, so that other views of the article read the new count.
  GlobalEventDispatcher::Dispatch(ArticleDataUpdatedEvent{model});
  TrackArticle(likes ? AnalyticsConstants::ARTICLE_LIKED_ARTICLE
                     : AnalyticsConstants::ARTICLE_UNLIKED_ARTICLE);
}

void ArticleDetailController::TrackArticle(const char* event) const {
  AnalyticsManager::TrackEvent(event, {AnalyticsConstants::ARTICLE_ID, model->GetArticleId()});
}
}  // namespace Corvid
