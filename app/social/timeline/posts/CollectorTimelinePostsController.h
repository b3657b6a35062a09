// CollectorTimelinePostsController: one of the timeline's two lists: everybody's posts, or one's own. From a
// post the user gets to its list or collection, its author, those who like it, and a trade.
#pragma once
#include <set>

#include "app/net/ServiceResult.h"
#include "app/social/timeline/ICollectorTimelineService.h"
#include "app/social/timeline/posts/CollectorTimelineMode.h"
#include "app/ui/lists/PagedListScreen.h"
#include "app/ui/navigation/IInitializer.h"
#include "app/ui/screens/FailureText.h"
#include "app/ui/screens/ScreenControllerBase.h"

namespace Corvid {
class CollectorTimelinePostView;
class CollectorTimelinePostsView;

class CollectorTimelinePostsController final
    : public PagedListScreen<std::shared_ptr<ITimelinePostInfo>, CollectorTimelineMode, ScreenControllerBase>,
      public ITypedInitializer<std::string> {
 public:
  using Mode = CollectorTimelineMode;
  using Post = std::shared_ptr<ITimelinePostInfo>;
  // The cache of the cards that posts show.
  static constexpr char CacheTag[] = "CollectorsTimeline";
  static constexpr int SortFilterDataVersion = 1;

  // Raised when the user has written a post from the list of everybody's posts.
  Engine::Event<> PostAdded;

  // Opened with the signed-in user's id, the screen lists their own posts, and otherwise everybody's.
  void Initialize(const std::string& profileId) override;

 private:
  void OnScreenCreated() override;
  void OnScreenDestroyed() override;
  void OnCanvasInvisible() override { likers.Forget(); }
  void ShowDataLoading() override {}
  Task<bool> UpdateDataAsync(std::stop_token cancellationToken) override;

  PageTask FetchPage(PagedRequest request) override;
  ListChoices GetChoices(const Mode& of) const override;
  void Fill(const Ref<ScrollCell>& cell, const Post& post, int index) override;
  void EmptyCell(const Ref<ScrollCell>& cell, int index) override;
  void OnSorted();
  void OnSearched();

  void OnSeeDetailsSelected(const Post& post);
  void OnLikePostClicked(const Post& post, bool isLiked);
  void OnPostLikeCounterClicked(const Post& post);
  void OnPostTradeSelected(const Post& post);
  void OnOpenPostMenuSelected(const Post& post);
  void OnExpanding(const Ref<CollectorTimelinePostView>& view, bool expanding);
  void OnAddPostClicked();
  void OnFollowUsersClicked();
  void OnPostCreated(const ITimelinePostInfo& post);

  Task<> ToggleLike(Post post, bool wasLiked);
  Task<bool> SendLike(Post post, bool liked);
  void ShowLike(const std::string& postId, bool isLiked) const;
  Task<> ShowLikers(Post post);
  Task<> TradeWithAuthor(Post post);
  Task<> DeletePost(Post post);
  Task<> FlagPost(Post post);
  Task<> MuteAuthor(Post post);
  void Drop(const Post& post);

  static bool IsMine(const ITimelinePostInfo& post);
  const char* GetModeName() const;
  void Report(const char* event, const ITimelinePostInfo& post) const;
  // True on success. Otherwise the user is told. `action`, such as "delete timeline posts", is for the log.
  template <class Value, class Code>
  bool CheckError(const ServiceResult<Value, Code>& result, const char* action) {
    if (result.Code == Code::SUCCESS || result.Code == Code::CANCELLED) return result.Code == Code::SUCCESS;
    ShowError(result.Code, DescribeFailure(*this, action, EnumName(result.Code), result.Message),
              result.Code == Code::UNREGISTERED ? GetUnregisteredText() : "");
    return false;
  }
  static std::string GetUnregisteredText();

  Ref<CollectorTimelinePostsView> postsView;
  Ref<ICollectorTimelineService> collectorTimelineService;
  Latest likers;
  std::set<std::string> openPosts;  // the ids of open posts: one stays open while its cell shows others
  bool isFresh = false;             // the list was opened, and not seen yet
};
}  // namespace Corvid
