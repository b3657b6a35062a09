/*
 * Connects a list of comments with the server, the other screens and the analytics. ShowFeed opens
 * the list with a delegate that comes back to FindFeedAsync for its pages. Presses on a comment
 * arrive in OnPressed, which hands each action to its own method. Calls that change something go
 * through Send, so that errors are treated alike, and their callers go on only if it returns true.
 * The options given to ShowFeed also decide which events are tracked and what follows a removal.
 */
#include "app/social/feed/screens/FeedController.h"

#include "app/account/LoginNavigationHandler.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/text/TermLookup.h"
#include "app/profile/ProfileManager.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsManager.h"
#include "app/social/feed/FeedService.h"
#include "app/social/likes/TurnHeart.h"
#include "app/trade/TradeInitializationData.h"
#include "app/trade/TradeModel.h"
#include "app/ui/lists/widgets/PullRefreshPanel.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/Ask.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/widgets/Searchbar.h"
#include "engine/ui/Canvas.h"

namespace Corvid {
void FeedController::OnCreated() {
  Listen(feedList->Pressed, &FeedController::OnPressed);
  Listen(refreshPanel->OnRefresh, &FeedController::OnPulled);
  Listen(refreshPanel->OnRefreshEnding, &FeedController::OnPulled);
  // The search bar is optional. With one, each change of its text goes straight to the list.
  if (searchBar) searchBar->OnValueChanged.Add(feedList, &FeedList::UpdateSearchFilter);
}

void FeedController::ShowFeed(const PostOptions& look, ListChoices choices, FeedPost root) {
  options = look;
  // The list keeps this delegate and may call it when the controller is gone, in which case it
  // gets an empty task.
  const auto find = [self = Ref<FeedController>(this)](PagedRequest page) {
    return self ? self->FindFeedAsync(std::move(page)) : Task<FeedList::Page>();
  };
  feedList->Initialize(look, find, std::move(choices), std::move(root));
}

// A list that is pulled refreshes itself, except during a search.
void FeedController::OnPulled() {
  if (feedList->IsSearching()) Forget(feedList->RefreshFeedAsync());
}

void FeedController::OnPressed(PostAction action, FeedPost post) {
  // There is no default case, so an action added to PostAction does nothing until it gets a case
  // here.
  switch (action) {
    case PostAction::Like:
      return Forget(OnLike(std::move(post)));
    case PostAction::Reply:
      return ReplyPost(std::move(post));
    case PostAction::ShowThread:
      return ShowThread(std::move(post));
    case PostAction::Trade:
      return BeginTrade(post);
    case PostAction::Flag:
      return Forget(FlagPost(std::move(post)));
  }
}

// Without an answer the server may have heard of it.
Task<bool> FeedController::Send(Task<Reply<>> call) {
  const Reply<> reply = co_await call;
  // A call that failed without being cancelled and without an error leaves open whether the server
  // acted on it. The list is then asked for anew, to show what really holds.
  if (!reply && !reply.IsCancelled() && !reply.GetError()) feedList->AskAgain();
  if (reply.ErrorCode) VenzoCodeErrorOccured.Raise(*reply.ErrorCode);
  co_return bool(reply);
}

void FeedController::GoToThread(ThreadInitializationData thread) const {
  // Tracking comes first, because the thread is moved away in the next step.
  Track(AnalyticsConstants::FEED_COMMENT_CLICKED, *thread.Post);
  Navigator::Open(LayoutDefinitions::GetThreadsScreen(std::move(thread)));
}

void FeedController::Track(const std::string& event, const FeedPostModel& post,
                           const std::vector<std::string>& more) const {
  const Origin origin = GetOrigin(&post);
  // Names and values take turns in this list. What a caller adds must keep to that, so it needs an
  // even number of entries.
  std::vector<std::string> pairs{AnalyticsConstants::FEED_POST_ID_META, post.GetPrimaryId(),
                                 AnalyticsConstants::FEED_SOURCE_META,  origin.Source,
                                 AnalyticsConstants::SOURCE_ID,         origin.SourceId,
                                 AnalyticsConstants::FEED_ID,           origin.FeedId,
                                 AnalyticsConstants::COMMENT,           post.GetCommentText()};
  pairs.insert(pairs.end(), more.begin(), more.end());
  AnalyticsManager::TrackEvent(event, pairs);
}

// ---- What can be done about a comment

Task<> FeedController::OnLike(FeedPost post) {
  const std::string me = ProfileManager::GetCurrentId();
  // The wanted state is the opposite of the present one: a comment that the user hasn't liked yet
  // is turned to true. One lambda sets it on the comment and the other sends it. Both hold copies
  // of what they need, as they are used while this method waits.
  co_await TurnHeart(
      post->GetPrimaryId(), !post->IsLikedBy(me), [=](bool liked) { post->SetLiked(me, liked); },
      [=, this](bool liked) { return SendLike(post, liked); });
}

Task<bool> FeedController::SendLike(FeedPost post, bool liked) {
  if (!co_await Send(FeedService::Instance()->LikePostAsync(post->GetPrimaryId(), liked))) co_return false;
  // Tracked only when the server has accepted the change, and under another name within a thread.
  Track(options.IsInThread ? AnalyticsConstants::FEED_THREADED_COMMENT_LIKED
                           : AnalyticsConstants::FEED_LIKED_COMMENT,
        *post,
        {AnalyticsConstants::FEED_USER_ID, post->GetProfileId(), AnalyticsConstants::LIKE,
         liked ? "True" : "False"});
  co_return true;
}

// A user's own comment is deleted instead of flagged. It leaves all lists at once: the server's answer knows
// neither their sort nor their filters.
Task<> FeedController::FlagPost(FeedPost post) {
  // Settled once, since the texts, the tracking and the call to the server all have to agree on
  // it.
  const bool isOwn = post->IsUserPost();
  const auto text = [](const char* term) { return TermLookup::Get(term); };
  const PopupAnswer answer =
      co_await Ask({.title = text(isOwn ? "Social/Remove Comment?" : "Social/Flag Comment?"),
                    .message = text(isOwn ? "Social/Confirm Remove Comment" : "Common/Inappropriate Content"),
                    .confirmText = text("Common/Ok"),
                    .cancelText = text("Common/Cancel")});
  if (answer != PopupAnswer::Confirmed) co_return;
  // Deleting one's own comment is tracked twice, as deleted and as flagged. Both are sent once the
  // user confirms and before the server answers, so they count failed attempts too.
  if (isOwn) Track(AnalyticsConstants::FEED_DELETED_COMMENT, *post);
  Track(AnalyticsConstants::FEED_FLAGGED_COMMENT, *post,
        {AnalyticsConstants::FEED_USER_ID, post->GetProfileId()});

  LoadingLease loading;
  const Ref<FeedService> service = FeedService::Instance();
  const std::string& id = post->GetPrimaryId();
  // If the server refuses, the comment stays in all lists and no success is announced.
  if (!co_await Send(isOwn ? service->DeletePost(id) : service->FlagPost(id))) co_return;
  loading.Release();
  PopupManager::Instance()->Instantiate(isOwn ? PopupData{.title = text("Social/Comment Deleted")}
                                              : PopupData{.title = text("Common/Reporting Comment"),
                                                          .message = text("Social/Comment Reported")});
  // The event reaches each FeedList that listens, this screen's own among them, so the row needs
  // no removal here.
  GlobalEventDispatcher::Dispatch(FeedPostRemovedEvent{id});
  if (!options.IsInThread) co_return;
  // A list with IsInThread must have been given its root comment, which is used here without a
  // check.
  const FeedPost thread = feedList->GetRootComment();
  // Without its root a thread has nothing left to show, so the screen is left. When a reply goes,
  // the root's count drops by one, from 5 to 4 for instance.
  thread == post ? Navigator::LeaveScreen(Canvas::Of(*GetObject())) : thread->AddReplies(-1);
}

void FeedController::BeginTrade(const FeedPost& post) const {
  // Guests get a popup, and neither the event below nor the trade screen follows.
  if (LoginNavigationHandler::ShowGuestPopup(AnalyticsConstants::FEED_TRADE_CLICKED)) return;
  Track(options.IsInThread ? AnalyticsConstants::FEED_THREADED_COMMENT_TRADE
                           : AnalyticsConstants::FEED_TRADE_CLICKED,
        *post,
        {AnalyticsConstants::FEED_USER_ID, post->GetProfileId(), AnalyticsConstants::ONLINE_STATUS,
         post->GetAuthor()->GetStatus()});
  // The trade starts as a draft for the comment's author. The comment's time, author and text go
  // along, so the trade screen knows what it is about.
  Navigator::Open(LayoutDefinitions::GetLocalUserTradeDetailScreen(
      TradeDetailInitializationData{.TradeModel = TradeModel::DraftFor(post->GetAuthor()),
                                    .PostComment = TradeCommentData{.CreateTime = post->GetCreatedAt(),
                                                                    .CommenterId = post->GetProfileId(),
                                                                    .Comment = post->GetCommentText()},
                                    .ShowTradingMenu = true}));
}
}  // namespace Corvid
