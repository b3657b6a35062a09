/*
 * Shows one comment with its replies and sends each new comment into that thread. Initialize
 * refreshes the list if the thread is shown already, and otherwise sets up the screen anew.
 * FindFeedAsync loads the pages and, with the first, checks whether an article still takes
 * comments. LetComment applies that answer to the flag, the button, the remark and the list
 * together.
 */
#include "app/social/feed/screens/ThreadsController.h"

#include "app/articles/ArticleManager.h"
#include "app/home/ActivityManager.h"
#include "app/social/feed/FeedService.h"
#include "app/social/feed/list/FeedSourceLink.h"
#include "app/ui/lists/widgets/PullRefreshPanel.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(ThreadsController, FIELD(feedList), FIELD(refreshPanel), FIELD(addPostButton), FIELD(sourceLink),
          FIELD(closedRemark))

void ThreadsController::Initialize(const ThreadInitializationData& data) {
  // Without a comment the screen stays as it was.
  if (!data.Post) return;
  // The replies keep their place when the user comes back from another screen.
  if (post == data.Post) return Forget(feedList->RefreshFeedAsync());
  post = data.Post;
  BeginFeed(data.Cooldown);
  data.ShowThreadTitle ? sourceLink->Show(post) : sourceLink->Hide();
  // Must come before ShowFeed, because MakeOptions reads the flag that is set here.
  LetComment(data.TakesComments);
  ShowFeed(MakeOptions(), {}, post);
}

PostOptions ThreadsController::MakeOptions() const {
  return {.IsInThread = true, .ShowLike = true, .ShowReplyCount = true, .ShowReplyButton = takesComments};
}

void ThreadsController::LetComment(bool isAllowed) {
  takesComments = isAllowed;
  addPostButton.Show(isAllowed);
  closedRemark.Show(!isAllowed);
  // CheckArticle may call this after the list was shown, so the list needs the new options too.
  feedList->SetOptions(MakeOptions());
}

// The inbox doesn't know whether an article still takes comments. If that can't be told, the server decides.
Task<> ThreadsController::CheckArticle() {
  const auto articles =
      co_await ArticleManager::Instance()->FetchArticlesByIdAsync({post->GetArticleSourceId()});
  // If the fetch fails or finds nothing, the value given to Initialize stands.
  if (articles && !articles->empty()) LetComment(articles->front()->IsCommentingAllowed());
}

Task<FeedList::Page> ThreadsController::FindFeedAsync(PagedRequest page) {
  const auto reply =
      co_await FeedService::Instance()->ShowThreadAsync(FeedShowThreadRequest(page, post->GetPrimaryId()));
  if (!reply) co_return std::nullopt;
  // Later pages belong to the same visit and needn't repeat these calls.
  if (page.Page == 1) {
    if (const Ref<ActivityManager> activity = ActivityManager::Instance())
      activity->RefreshActivity(ActivityType::Threads);  // it counts as viewed now
    if (post->IsOfArticle()) co_await CheckArticle();
  }
  co_return CountedPage<FeedPost>{PostsIn(*reply.Data)};
}

Task<bool> ThreadsController::SubmitCommentAsync(std::string comment, FeedPost answered) {
  // A comment that answers none in particular counts as an answer to the thread's first one.
  return ReplyInThread(post, std::move(comment), answered ? answered : post);
}

void ThreadsController::ShowSubmitted(const FeedPost&) {
  Forget(feedList->RefreshFeedAsync());
}

// Reads the post, so unlike in RegularFeedController it must not be null.
FeedController::Origin ThreadsController::GetOrigin(const FeedPostModel* of) const {
  return {"thread", of->GetArticleSourceId(), of->GetFeedDefinitionId()};
}
}  // namespace Corvid
