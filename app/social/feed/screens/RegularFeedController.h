// RegularFeedController: the comment feed that other screens place (feed/Feed), for trades, an article, a
// contest or a campaign. The screen binds it, then has it load:
//
//   feed->InitializeWithSourceId(contestId);
//   feed->RequestFeed();
#pragma once
#include "app/Corvid.h"
#include "app/social/feed/FeedRequests.h"
#include "app/social/feed/screens/CommentingController.h"

namespace Corvid {
class RegularFeedController final : public CommentingController {
 public:
  Engine::Event<> FailedToUpdateFeed;

  // Binds the screen to a feed, by the thing to which it belongs or by its definition.
  // The next RequestFeed shows that feed.
  void InitializeWithSourceId(std::string sourceId);
  void InitializeWithDefinitionId(std::string feedDefinitionId, bool myPostsOnly, bool showReplyButton);
  // Loads the feed from its first page. False without a list.
  bool RequestFeed();

  void OnCreated() override;

 private:
  bool IsThreaded() const { return feedType == FeedType::Articles || feedType == FeedType::Campaigns; }
  void Bind(FeedAddress address, bool myPostsOnly, bool takesComments);
  ListChoices GetChoices() const;
  void OnSortFilterChanged();

  Task<FeedList::Page> FindFeedAsync(PagedRequest page) override;
  Task<bool> SubmitCommentAsync(std::string comment, FeedPost answered) override;
  void ShowSubmitted(const FeedPost& answered) override;
  void ReplyPost(FeedPost post) override;
  void ShowThread(FeedPost post) override;
  Origin GetOrigin(const FeedPostModel* post) const override;

  FeedType feedType = FeedType::Articles;

  FeedAddress feed;
  bool onlyOwn = false, takesComments = true, isShown = false;
};
}  // namespace Corvid
