/*
 * Binds a comment list to one feed and loads it in two steps: an Initialize call stores the
 * address and the flags, then RequestFeed shows the list. FindFeedAsync sends the stored address
 * with each page request and takes the feed's cooldown from the reply. Posting and replying depend
 * on IsThreaded: for articles and campaigns an answer goes into the thread of its comment, for
 * other types it is posted to the feed itself. The sort and the filters live in the list and are
 * read back from there.
 */
#include "app/social/feed/screens/RegularFeedController.h"

#include <fmt/ranges.h>

#include "app/services/AnalyticsManager.h"
#include "app/social/feed/FeedManager.h"
#include "app/social/feed/FeedService.h"
#include "app/ui/lists/widgets/PullRefreshPanel.h"
#include "app/ui/widgets/Searchbar.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(RegularFeedController, FIELD(feedType), FIELD(feedList), FIELD(searchBar), FIELD(refreshPanel),
          FIELD(addPostButton))

void RegularFeedController::OnCreated() {
  CommentingController::OnCreated();
  if (feedType == FeedType::Trade) replyPopupTitle = "Trades/PLUS_TRADE_POST";
  Listen(feedList->GetSorted(), &RegularFeedController::OnSortFilterChanged);
}

void RegularFeedController::InitializeWithSourceId(std::string sourceId) {
  Bind({.SourceId = std::move(sourceId)}, false, true);
}

void RegularFeedController::InitializeWithDefinitionId(std::string feedDefinitionId, bool myPostsOnly,
                                                       bool showReplyButton) {
  Bind({.DefinitionId = std::move(feedDefinitionId)}, myPostsOnly, showReplyButton);
}

void RegularFeedController::Bind(FeedAddress address, bool myPostsOnly, bool comments) {
  feed = std::move(address);
  // The callers fill in only one of the two ids; the type comes from the component's own field.
  feed.Type = feedType;
  onlyOwn = myPostsOnly;
  takesComments = comments;
  BeginFeed(CommentCooldown(feedType));
  // Makes the next RequestFeed go through ShowFeed with the new flags. Left true, it would only
  // reload the list with its earlier look.
  isShown = false;
}

bool RegularFeedController::RequestFeed() {
  // Tested before EnsureCreated, since OnCreated uses feedList without a check.
  if (!feedList) return false;
  EnsureCreated();
  // The first call after a Bind finds false and goes on to ShowFeed; later calls find true and
  // only reload.
  if (std::exchange(isShown, true)) {
    feedList->Reload();
    return true;
  }
  addPostButton.Show(takesComments);
  ShowFeed({.ShowLike = feedType != FeedType::Trade,
            .ShowReplyCount = IsThreaded(),
            .ShowReplyButton = takesComments,
            .ForceShowReply = IsThreaded()},
           GetChoices());
  return true;
}

// ---- Sort and filter

ListChoices RegularFeedController::GetChoices() const {
  using enum CommentSortType;
  using enum CommentFilterType;
  // NEWEST and OLDEST sort by the same field and differ only in the last flag, where true means
  // ascending. The keys are enum values as ints, which OnSortFilterChanged casts back.
  return {{{int(NEWEST), "Common/NEWEST", "created_at", false},
           {int(OLDEST), "Common/OLDEST", "created_at", true},
           {int(MOST_LIKED), "Feed/MOST_LIKES", "likers_count", false}},
          {{int(FOLLOWED_USERS), "Feed/USERS_FOLLOW", "following", true},
           {int(ADMINS), "Feed/ADMINS", "admins", true}}};
}

void RegularFeedController::OnSortFilterChanged() {
  const ListChoices& choices = feedList->GetChoices();
  std::vector<std::string> filters;
  for (const int key : choices.GetFilterKeys()) filters.push_back(EnumName(CommentFilterType(key)));
  // Null will do here, as this class's GetOrigin doesn't look at the post.
  const Origin origin = GetOrigin(nullptr);
  AnalyticsManager::TrackEvent(
      AnalyticsConstants::FEED_SORT_FILTER,
      {AnalyticsConstants::FEED_SOURCE_META, origin.Source, AnalyticsConstants::SOURCE_ID, origin.SourceId,
       AnalyticsConstants::FEED_ID, origin.FeedId, AnalyticsConstants::FILTER_NAME,
       fmt::to_string(fmt::join(filters, ";")), AnalyticsConstants::SORTED_BY,
       EnumName(CommentSortType(choices.GetSort()->Key))});
}

// ---- Comments

Task<FeedList::Page> RegularFeedController::FindFeedAsync(PagedRequest page) {
  // The id found is kept in the address, so later pages and GetOrigin use it without another
  // lookup. While it is empty, the next request looks it up again.
  if (feedType == FeedType::Trade && feed.DefinitionId.empty())
    feed.DefinitionId = co_await FeedManager::Instance()->GetTradeFeedDefinitionId();
  FindFeedRequest request(page, feed, onlyOwn);
  // Breaks ties: of two comments with 5 likes each, the newer one comes first.
  if (feedList->GetChoices().GetSort()->Key == int(CommentSortType::MOST_LIKED))
    request.AddSort("created_at", false);
  const auto reply = co_await FeedService::Instance()->GetFeedAsync(request);
  // A cancelled call gives no page either, but it isn't a failure, so no event is raised.
  if (reply.IsCancelled()) co_return std::nullopt;
  if (!reply) {
    FailedToUpdateFeed.Raise();
    if (reply.ErrorCode) VenzoCodeErrorOccured.Raise(*reply.ErrorCode);
    co_return std::nullopt;
  }
  // Replaces the cooldown that was chosen by type alone; ShowThread hands it on to the thread's
  // screen.
  cooldown = CommentCooldown(feedType, reply.Data->FeedDefinition.PostCooldownTime);
  co_return CountedPage<FeedPost>{PostsIn(reply.Data->FeedData)};
}

// An answer to a comment goes into its thread, where there are threads.
Task<bool> RegularFeedController::SubmitCommentAsync(std::string comment, FeedPost answered) {
  if (answered && IsThreaded()) co_return co_await ReplyInThread(answered, comment, answered);
  // Without threads the request carries just the feed and the text. Whether a comment was answered
  // only decides which event is tracked below.
  if (!co_await Send(FeedService::Instance()->PostCommentAsync(FeedPostRequest(feed, comment))))
    co_return false;
  const Origin origin = GetOrigin(nullptr);
  if (answered)
    TrackReply(AnalyticsConstants::FEED_COMMENT_REPLIED, comment, *answered);
  else
    AnalyticsManager::TrackEvent(
        AnalyticsConstants::FEED_POSTED_COMMENT,
        {AnalyticsConstants::FEED_SOURCE_META, origin.Source, AnalyticsConstants::SOURCE_ID, origin.SourceId,
         AnalyticsConstants::FEED_ID, origin.FeedId, AnalyticsConstants::COMMENT, comment});
  co_return true;
}

// Follows the same condition as SubmitCommentAsync, so the user lands where the new comment went.
void RegularFeedController::ShowSubmitted(const FeedPost& answered) {
  if (answered && IsThreaded()) return ShowThread(answered);
  feedList->Reload();
}

void RegularFeedController::ReplyPost(FeedPost post) {
  // A comment that has replies opens its thread first; one with none goes straight to writing the
  // answer.
  if (IsThreaded() && post->GetReplyCount() > 0) return ShowThread(std::move(post));
  Comment(std::move(post));
}

void RegularFeedController::ShowThread(FeedPost post) {
  GoToThread({.Post = std::move(post), .Cooldown = cooldown, .TakesComments = takesComments});
}

FeedController::Origin RegularFeedController::GetOrigin(const FeedPostModel*) const {
  return {SourceTypeToString(feedType), feed.SourceId, feed.DefinitionId};
}
}  // namespace Corvid
