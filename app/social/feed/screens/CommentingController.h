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

  // Comes before another feed is shown: what wasn't sent to the one before doesn't go to this.
  void BeginFeed(CommentCooldown itsCooldown);
  // Opens the entry, unless the user may not write.
  void Comment(FeedPost answered);
  Task<bool> ReplyInThread(FeedPost thread, std::string comment, FeedPost answered);
  void TrackReply(const std::string& event, const std::string& comment, const FeedPostModel& answered) const;

  CommentCooldown cooldown;
  const char* replyPopupTitle = "Social/Add Comment";
  Ref<Button> addPostButton;

 private:
  void OnAddPost() { Comment(nullptr); }
  Task<> Submit(std::string comment, FeedPost answered);

  // What was refused, and what it was to answer: the entry opens with it again.
  std::string unsentComment;
  std::string unsentAnswerId;
};
}  // namespace Corvid
