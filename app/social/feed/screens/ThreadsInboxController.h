// ThreadsInboxController: the threads that the user has a part in, those with the latest news first.
#pragma once
#include "app/Corvid.h"
#include "app/social/feed/screens/FeedController.h"

namespace Corvid {
class ThreadsInboxController final : public FeedController {
 public:
  void OnEnabled() override;

 private:
  Task<FeedList::Page> FindFeedAsync(PagedRequest page) override;
  void ReplyPost(FeedPost post) override { ShowThread(std::move(post)); }
  void ShowThread(FeedPost post) override;
  Origin GetOrigin(const FeedPostModel* post) const override;

  bool init = false;
};
}  // namespace Corvid
