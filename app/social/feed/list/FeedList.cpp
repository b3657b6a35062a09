/*
 * Supplies a paged list with comments and keeps its rows in step with the pages that have come.
 * The list asks MakeData for its data, which builds a store of pages on the find delegate and
 * hands over either that store or, during a search, a copy of the comments that match. As such a
 * copy doesn't grow by itself, each page that comes during a search makes the list filter anew.
 * Comments removed elsewhere arrive as a global event and are dropped here too.
 */
#include "app/social/feed/list/FeedList.h"

#include "app/core/events/GlobalEventDispatcher.h"
#include "app/profile/ProfileModel.h"
#include "engine/base/OnExit.h"
#include "engine/base/text/Text.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(FeedList, FIELD(list))

void FeedList::OnCreated() {
  Listen(GlobalEventDispatcher::Of<FeedPostRemovedEvent>(), &FeedList::OnPostRemoved);
}

void FeedList::Initialize(const PostOptions& look, FindFeedDelegate source, ListChoices choices,
                          FeedPost root) {
  options = look;
  findFeedDelegate = std::move(source);
  rootComment = std::move(root);
  list->Open(this, std::move(choices));
}

void FeedList::SetOptions(const PostOptions& look) {
  options = look;
  const auto isRoot = [this](const std::any& post) {
    return std::any_cast<const FeedPost&>(post) == rootComment;
  };
  if (rootComment) list->Replace(isRoot, rootComment);
}

std::shared_ptr<PagedData> FeedList::MakeData(const PagedRequest& request) {
  // The old store is reused only while UpdateSearchFilter runs. A request at another time, such as
  // a plain reload, starts with a new store.
  if (!keepsLoaded || !loaded) {
    loaded = MakeOwned<Posts>(findFeedDelegate, request);
    if (rootComment) loaded->Lead(rootComment);
    Listen(loaded->DataUpdated, &FeedList::OnPageCame);
    Listen(loaded->OldPageCame, &FeedList::OnOldPageCame);
    newerPages.Forget();
    // The list gets only a copy of the matches during a search and so never asks the new store for
    // a page. The first one has to be requested here.
    if (IsSearching()) Forget(loaded->Serve(0));
  }
  if (!IsSearching()) return loaded;
  return MakeOwned<Posts>(FindMatches());
}

void FeedList::FillCell(const Ref<ScrollCell>& cell, const std::any& item, int) {
  const Ref<PostView> view = cell->Find<PostView>();
  Listen(view->Pressed, &FeedList::OnPressed);
  view->Initialize(std::any_cast<const FeedPost&>(item), options);
  view->SetTextToHighlight(list->GetSearch());
}

void FeedList::EmptyCell(const Ref<ScrollCell>& cell, int) {
  cell->Find<PostView>().Try(&PostView::Cleanup);
}

Task<> FeedList::RefreshFeedAsync() {
  co_await Outcome{Refresh()};
}

// During a search the pages are pulled behind the list, which shows what is found as they come.
Task<bool> FeedList::Refresh() {
  if (!IsSearching()) co_return co_await list->Refresh();
  // Everything loaded so far is fetched again: with 40 comments the range is 0 and 40.
  co_return (co_await loaded->RefreshData(ItemRange{0, loaded->GetCurrentDataCount()})).has_value();
}

// Without a search the list sees to it by itself.
void FeedList::OnOldPageCame() {
  if (IsSearching()) AskAgain();
}

void FeedList::AskAgain() {
  newerPages.KeepFetching([this] { return Refresh(); });
}

// ---- Search

// The same text may be searched for once more: what has come or gone meanwhile counts too.
void FeedList::UpdateSearchFilter(const std::string& text) {
  if (!loaded) return;
  keepsLoaded = true;
  // The flag goes down again however this method is left. It covers just the MakeData calls made
  // before that.
  const OnExit over([this] { keepsLoaded = false; });
  text == list->GetSearch() ? list->Reload() : list->SetSearch(text);
}

void FeedList::OnPageCame() {
  if (IsSearching()) UpdateSearchFilter(list->GetSearch());
}

// A comment stays if the text occurs in its author's name or in its plain text: "ann" keeps all
// comments by "joanna", whatever they say.
std::vector<FeedPost> FeedList::FindMatches() const {
  std::vector<FeedPost> matches = loaded->GetDataAsList();
  std::erase_if(matches, [&text = list->GetSearch()](const FeedPost& post) {
    return !Contains(post->GetAuthor()->GetUsername(), text) && !Contains(post->GetPlainCommentText(), text);
  });
  return matches;
}

void FeedList::OnPostRemoved(const FeedPostRemovedEvent& event) {
  if (!loaded) return;
  const auto isIt = [&event](const std::any& post) {
    return std::any_cast<const FeedPost&>(post)->GetPrimaryId() == event.PostId;
  };
  // Without a search the list can remove the row itself. During one its rows are a copy, so the
  // comment has to leave the store and the matches are collected again.
  if (!IsSearching()) return void(list->Remove(isIt));
  const auto found =
      std::ranges::find_if(loaded->GetModels(), [&isIt](const auto& entry) { return isIt(entry.second); });
  if (found != loaded->GetModels().end()) loaded->RemoveItemFromCache(found->first);
  OnPageCame();
}
}  // namespace Corvid
