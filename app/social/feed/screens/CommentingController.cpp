/*
 * Takes a comment from the entry popup to the server. Comment checks whether the user may write
 * and opens the entry, and Submit passes the text to SubmitCommentAsync, which the derived screen
 * provides. If that succeeds, the cooldown starts and the screen shows the result; if not, the
 * text is kept for the next try. ReplyInThread and TrackReply are there for derived screens to
 * build on.
 */
#include "app/social/feed/screens/CommentingController.h"

#include "app/account/AuthorizationManager.h"
#include "app/account/LoginNavigationHandler.h"
#include "app/core/text/TermLookup.h"
#include "app/profile/ProfileModel.h"
#include "app/services/AnalyticsManager.h"
#include "app/social/feed/FeedService.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/widgets/Searchbar.h"
#include "engine/base/text/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
// Guests are turned away first. A user who hasn't agreed to the rules gets the popup and still a
// false, so after agreeing they have to start the comment once more.
static bool CouldComment() {
  if (LoginNavigationHandler::ShowGuestPopup(AnalyticsConstants::FEED_ATTEMPT_TO_COMMENT)) return false;
  if (AuthorizationManager::Instance()->HasWarnedCommentRules()) return true;
  PopupManager::Instance()->InstantiateCommunityGuidelinesPopup();
  return false;
}

static std::string Mention(const FeedPostModel& post) {
  const std::string name = post.GetAuthor()->GetUsername();
  return name.empty() ? "" : "@" + name;
}

// After a refresh another object stands for the comment, so it is known by its id.
static std::string IdOf(const FeedPost& post) {
  return post ? post->GetPrimaryId() : "";
}

void CommentingController::OnCreated() {
  FeedController::OnCreated();
  Listen(addPostButton->Clicked, &CommentingController::OnAddPost);
}

void CommentingController::BeginFeed(CommentCooldown itsCooldown) {
  cooldown = itsCooldown;
  // The id of the answered comment can stay, as it is looked at only when there is unsent text.
  unsentComment.clear();
}

void CommentingController::Comment(FeedPost answered) {
  if (!CouldComment()) return;
  std::string start = answered ? Mention(*answered) : "";
  if (!start.empty()) start += ' ';
  // An answer to "mia" starts with "@mia ", but a refused text takes its place if it was meant for
  // the same comment. A comment that answers none has an empty id, so its text returns only for
  // another of that kind.
  if (!unsentComment.empty() && unsentAnswerId == IdOf(answered)) start = unsentComment;
  // The popup may outlast this screen, so the callback checks that the screen is still there.
  const auto submit = [self = Ref<CommentingController>(this), answered](const std::string& comment) {
    if (self) Forget(self->Submit(comment, answered));
  };
  PopupManager::Instance()->InstantiateCommentEntry(TermLookup::Get(replyPopupTitle), submit, {}, start,
                                                    cooldown.GetNextAvailableCommentTime());
}

Task<> CommentingController::Submit(std::string comment, FeedPost answered) {
  searchBar.Try(&Searchbar::Clear, true);
  LoadingLease loading;
  const bool isSubmitted = co_await SubmitCommentAsync(comment, answered);
  loading.Release();
  unsentComment = isSubmitted ? "" : comment;
  unsentAnswerId = IdOf(answered);
  if (!isSubmitted) co_return;
  // Only a comment that was accepted starts the wait.
  cooldown.RecordLastCommentTime();
  ShowSubmitted(answered);
}

Task<bool> CommentingController::ReplyInThread(FeedPost thread, std::string comment, FeedPost answered) {
  if (!co_await Send(FeedService::Instance()->ReplyToCommentAsync(thread->GetPrimaryId(), comment)))
    co_return false;
  // The count is raised here once the server has agreed, without loading the thread again. The
  // answered comment must not be null, as the tracking reads it.
  thread->AddReplies(1);
  TrackReply(AnalyticsConstants::FEED_THREADED_COMMENT_REPLIED, comment, *answered);
  co_return true;
}

void CommentingController::TrackReply(const std::string& event, const std::string& comment,
                                      const FeedPostModel& answered) const {
  const std::string mention = Mention(answered);
  // The user may have erased the mention, so the text is checked for it. "@mia nice" reports her
  // id, while "nice" or "@Mia nice" reports an empty one.
  const bool namesAuthor = !mention.empty() && Contains(comment, mention, Case::Exact);
  Track(event, answered,
        {AnalyticsConstants::REPLY_USER_ID, namesAuthor ? answered.GetAuthor()->GetUserId() : "",
         AnalyticsConstants::ORIGINAL_COMMENT_ID, answered.GetParentId().value_or("")});
}
}  // namespace Corvid
