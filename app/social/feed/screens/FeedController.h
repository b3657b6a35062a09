// FeedController: a list of comments, and what collectors do there: like, search, flag, delete, open threads,
// and trade with who wrote. Where the comments come from, and what an answer leads to, each kind of list says
// itself.
#pragma once
#include "app/Corvid.h"
#include "app/net/ResponseInfo.h"
#include "app/social/feed/list/FeedList.h"
#include "app/social/feed/screens/ThreadInitializationData.h"

namespace Corvid {
class PullRefreshPanel;
class Searchbar;

class FeedController : public Component {
 public:
  Engine::Event<int> VenzoCodeErrorOccured;  // carries the server's code for what it has refused

  void OnCreated() override;

 protected:
  // Where a comment stands, for analytics.
  struct Origin {
    std::string Source, SourceId, FeedId;
  };

  virtual Task<FeedList::Page> FindFeedAsync(PagedRequest page) = 0;
  virtual Origin GetOrigin(const FeedPostModel* post) const = 0;
  virtual void ReplyPost(FeedPost post) = 0;
  virtual void ShowThread(FeedPost post) = 0;

  void ShowFeed(const PostOptions& look, ListChoices choices = {}, FeedPost root = nullptr);
  void GoToThread(ThreadInitializationData thread) const;
  // Answers whether the call has done its work. If not, the service has told the user.
  Task<bool> Send(Task<Reply<>> call);
  void Track(const std::string& event, const FeedPostModel& post,
             const std::vector<std::string>& more = {}) const;

  Ref<FeedList> feedList;
  Ref<Searchbar> searchBar;  // may be unset
  Ref<PullRefreshPanel> refreshPanel;

 private:
  void OnPressed(PostAction action, FeedPost post);
  void OnPulled();
  Task<> OnLike(FeedPost post);
  Task<bool> SendLike(FeedPost post, bool liked);
  Task<> FlagPost(FeedPost post);
  void BeginTrade(const FeedPost& post) const;

  PostOptions options;
};
}  // namespace Corvid
