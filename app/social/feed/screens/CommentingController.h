// CommentingController: a list of comments to which collectors add their own. Before the first one they agree
// to the community's rules.
#pragma once
#include "app/Corvid.h"
#include "app/social/feed/screens/FeedController.h"

namespace Corvid {
class CommentingController : public FeedController {
 public:
  void OnCreated() override;

 protected:
  // Sends what was written, perhaps in answer to a comment. False when it was refused.
  virtual Task<bool> SubmitCommentAsync(std::string comment, FeedPost answered) = 0;
  virtual void ShowSubmitted(const FeedPost& answered) = 0;

  // To be called before another feed is shown, so that a comment which wasn't sent to the
  // former feed doesn't go to this one.
  void BeginFeed(CommentCooldown itsCooldown);
  // Opens the entry for a comment, unless the user may not write.
  void Comment(FeedPost answered);
  Task<bool> ReplyInThread(FeedPost thread, std::string comment, FeedPost answered);
  void TrackReply(const std::string& event, const std::string& comment, const FeedPostModel& answered) const;

  CommentCooldown cooldown;
  const char* replyPopupTitle = "Social/Add Comment";
  Ref<Button> addPostButton;

 private:
  void OnAddPost() { Comment(nullptr); }
  Task<> Submit(std::string comment, FeedPost answered);

  // The comment that was refused, and the one that it was to answer: the entry opens with it again.
  std::string unsentComment;
  std::string unsentAnswerId;
};
}  // namespace Corvid
