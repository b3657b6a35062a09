// ThreadsController: the screen of one thread: its first comment, then the replies, the oldest first.
#pragma once
#include "app/Corvid.h"
#include "app/social/feed/screens/CommentingController.h"
#include "app/ui/navigation/IInitializer.h"

namespace Corvid {
class FeedSourceLink;

class ThreadsController final : public CommentingController,
                                public ITypedInitializer<ThreadInitializationData> {
 public:
  void Initialize(const ThreadInitializationData& data) override;

 private:
  PostOptions MakeOptions() const;
  void LetComment(bool isAllowed);
  Task<> CheckArticle();

  Task<FeedList::Page> FindFeedAsync(PagedRequest page) override;
  Task<bool> SubmitCommentAsync(std::string comment, FeedPost answered) override;
  void ShowSubmitted(const FeedPost& answered) override;
  void ReplyPost(FeedPost post) override { Comment(std::move(post)); }
  void ShowThread(FeedPost /*post*/) override {}  // the thread is shown already
  Origin GetOrigin(const FeedPostModel* post) const override;

  Ref<FeedSourceLink> sourceLink;
  Ref<SceneObject> closedRemark;

  FeedPost post;
  bool takesComments = true;
};
}  // namespace Corvid
