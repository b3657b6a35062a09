// FeedList: a list of comments (feed/List): a feed, a thread, or previews of threads. Its search looks
// through those that have come so far, and leaves the list as it was.
#pragma once
#include "app/Corvid.h"
#include "app/social/feed/list/PostView.h"
#include "app/ui/lists/PagedList.h"
#include "app/ui/lists/paged/PagedListData.h"

namespace Corvid {
// Raised when a comment was deleted or flagged. Whoever shows the comment drops it.
struct FeedPostRemovedEvent {
  std::string PostId;
};

class FeedList final : public Component, public PagedList::Source {
 public:
  using Page = std::optional<CountedPage<FeedPost>>;  // none for a page that failed
  using FindFeedDelegate = std::function<Task<Page>(PagedRequest)>;

  Engine::Event<PostAction, FeedPost> Pressed;

  // A thread begins with its root comment, which no page brings.
  void Initialize(const PostOptions& look, FindFeedDelegate source, ListChoices choices = {},
                  FeedPost root = nullptr);
  // Changes the look of the root comment, and of the cells that are yet to be filled.
  void SetOptions(const PostOptions& look);
  const FeedPost& GetRootComment() const { return rootComment; }
  const ListChoices& GetChoices() const { return list->GetChoices(); }
  Engine::Event<>& GetSorted() { return list->Sorted; }

  bool IsSearching() const { return !list->GetSearch().empty(); }

  // loads the list anew, from its top
  void Reload() { list->Reload(); }
  // The rows stay where they are until the new ones are there.
  Task<> RefreshFeedAsync();
  // For comments that may be out of date: the same, silently and until it has come.
  void AskAgain();
  void UpdateSearchFilter(const std::string& text);

 private:
  using Posts = PagedListData<FeedPost>;

  void OnCreated() override;
  void OnDestroyed() override { loaded.reset(); }
  std::shared_ptr<PagedData> MakeData(const PagedRequest& request) override;
  void FillCell(const Ref<ScrollCell>& cell, const std::any& item, int index) override;
  void EmptyCell(const Ref<ScrollCell>& cell, int index) override;
  std::vector<FeedPost> FindMatches() const;
  Task<bool> Refresh();
  void OnPageCame();
  void OnOldPageCame();
  void OnPostRemoved(const FeedPostRemovedEvent& event);
  void OnPressed(PostAction action, FeedPost post) { Pressed.Raise(action, std::move(post)); }

  Ref<PagedList> list;

  PostOptions options;
  FindFeedDelegate findFeedDelegate;
  FeedPost rootComment;
  std::shared_ptr<Posts> loaded;  // all that has come, also while a search shows less
  Owed newerPages;
  bool keepsLoaded = false;  // set while only the search changes
};
}  // namespace Corvid
