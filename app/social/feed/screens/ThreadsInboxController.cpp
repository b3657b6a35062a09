/*
 * Lists the user's threads as previews and leads from each to its own screen. The first OnEnabled
 * shows the list and later ones refresh it; both a reply and a tap on a thread end in ShowThread.
 */
#include "app/social/feed/screens/ThreadsInboxController.h"

#include "app/home/ActivityManager.h"
#include "app/social/feed/FeedService.h"
#include "app/ui/lists/widgets/PullRefreshPanel.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(ThreadsInboxController, FIELD(feedList), FIELD(refreshPanel))

// The rows keep their place when the user comes back from a thread or another screen.
void ThreadsInboxController::OnEnabled() {
  if (std::exchange(init, true))
    Forget(feedList->RefreshFeedAsync());
  else
    ShowFeed({.IsThreadPreview = true, .ShowReplyCount = true});
}

Task<FeedList::Page> ThreadsInboxController::FindFeedAsync(PagedRequest page) {
  const auto reply =
      co_await FeedService::Instance()->GetThreadsForProfileAsync(FeedThreadsForProfileRequest(page));
  if (!reply) co_return std::nullopt;
  if (const Ref<ActivityManager> activity = ActivityManager::Instance())
    activity->RefreshActivity(ActivityType::Threads);  // the badge tells what the list shows
  co_return CountedPage<FeedPost>{PostsIn(*reply.Data)};
}

void ThreadsInboxController::ShowThread(FeedPost post) {
  post->MarkAsViewed();
  // No feed definition is at hand here, so the cooldown is chosen by type: campaigns for a
  // journey's comment, articles for the rest.
  const FeedType type = post->IsOfJourney() ? FeedType::Campaigns : FeedType::Articles;
  // TakesComments keeps its default of true; for an article, ThreadsController checks that itself
  // with the first page.
  GoToThread({.Post = post, .ShowThreadTitle = true, .Cooldown = CommentCooldown(type)});
}

FeedController::Origin ThreadsInboxController::GetOrigin(const FeedPostModel* post) const {
  return {"inbox", post->GetArticleSourceId(), post->GetFeedDefinitionId()};
}
}  // namespace Corvid
