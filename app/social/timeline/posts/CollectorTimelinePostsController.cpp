/*
 * Runs the timeline's list of posts in its public and personal modes: it fetches pages, fills the
 * cells and answers what the post views report. Tapping a post leads to a screen, a request or a
 * menu, and most requests follow one pattern: loading is shown, the answer awaited, loading
 * released, errors checked, and only then is the list changed. Posts are matched by id, since a
 * reload puts new objects in place of old ones. The flag isFresh is set before a mode is opened,
 * so that the update that follows doesn't load the posts a second time.
 */
#include "app/social/timeline/posts/CollectorTimelinePostsController.h"

#include "app/account/LoginNavigationHandler.h"
#include "app/collectibles/binder/CollectibleCache.h"
#include "app/collectibles/binder/CollectibleManager.h"
#include "app/core/storage/PlayerPrefRecord.h"
#include "app/core/text/TermLookup.h"
#include "app/net/GeneralResponseCode.h"
#include "app/profile/ProfileFollowInitializationData.h"
#include "app/profile/ProfileManager.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsConstants.h"
#include "app/social/likes/TurnHeart.h"
#include "app/social/timeline/CollectorTimelineService.h"
#include "app/social/timeline/TimelinePostReport.h"
#include "app/social/timeline/editor/CollectorTimelinePostsMenuData.h"
#include "app/social/timeline/posts/CollectorTimelinePostView.h"
#include "app/social/timeline/posts/CollectorTimelinePostsView.h"
#include "app/trade/TradeInitializationData.h"
#include "app/trade/TradeModel.h"
#include "app/trade/TradeWishListInitializerData.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/Ask.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
namespace {
// The leading number is the key that OnSorted reports, so a new sort needs a number of its own.
const std::vector<ListSort> POST_SORTS = {{0, "Common/CREATED_DATE", "created_at", true},
                                          {1, "Common/CREATED_DATE_DESCENDING", "created_at", false},
                                          {2, "Common/LIKES_NUMBER", "num_likers", false}};
const PlayerPrefRecord<int> POSTS_SORT_FILTER_VERSION("CURATED_COLLECTIONS_SORT_FILTER_VERSION");

std::string IdOfPost(const std::shared_ptr<ITimelinePostInfo>& post) {
  return post->GetId();
}

// Anything but a confirmation counts as a no, including a popup that is closed in another way. A
// null title gives a question without one.
Task<bool> Confirms(const char* message, const char* title, const char* confirm) {
  PopupData question{.title = title ? TermLookup::Get(title) : "",
                     .message = TermLookup::Get(message),
                     .confirmText = TermLookup::Get(confirm),
                     .cancelText = TermLookup::Get("Common/Cancel")};
  co_return co_await Ask(std::move(question)) == PopupAnswer::Confirmed;
}
}  // namespace

COMPONENT(CollectorTimelinePostsController, BASE(ScreenControllerBase), FIELD(list), FIELD(postsView))

void CollectorTimelinePostsController::OnScreenCreated() {
  collectorTimelineService = CollectorTimelineService::Instance();
  Listen(postsView->AddPostClicked, &CollectorTimelinePostsController::OnAddPostClicked);
  Listen(postsView->FollowUsersClicked, &CollectorTimelinePostsController::OnFollowUsersClicked);
  Listen(list->Sorted, &CollectorTimelinePostsController::OnSorted);
  Listen(list->Searched, &CollectorTimelinePostsController::OnSearched);
}

void CollectorTimelinePostsController::OnScreenDestroyed() {
  // A request for likers that is still under way is given up, so that its answer can't open a
  // screen after this one is gone.
  likers.Forget();
  CollectibleManager::Instance()->GetCache(CacheTag)->Clear();
}

void CollectorTimelinePostsController::Initialize(const std::string& profileId) {
  EnsureCreated();
  // An id other than the current user's opens the public mode too; it doesn't select that user's
  // posts.
  const bool isPersonal = !profileId.empty() && profileId == ProfileManager::GetCurrentId();
  isFresh = true;
  Open(isPersonal ? Mode::PERSONAL : Mode::PUBLIC);
  AnalyticsManager::TrackEvent(AnalyticsConstants::COLLECTOR_TIMELINE_POSTS_SHOWN,
                               {AnalyticsConstants::POSTS_MODE, GetModeName()});
}

// ---- The list

// Authors may have been muted on another screen, so the posts are refreshed when the user comes back. They
// stay where they are.
Task<bool> CollectorTimelinePostsController::UpdateDataAsync(std::stop_token) {
  // Reading the flag also clears it. The first update after opening is skipped because the list
  // has just been asked for, and the later ones refresh it.
  if (std::exchange(isFresh, false)) co_return true;
  co_return co_await list->Refresh();
}

CollectorTimelinePostsController::PageTask CollectorTimelinePostsController::FetchPage(PagedRequest request) {
  // Only the personal mode asks for one author's posts. The id is read at each fetch, so a page
  // goes by the user who is current at that time.
  const std::string profileId = GetMode() == Mode::PERSONAL ? ProfileManager::GetCurrentId() : "";
  auto result = co_await collectorTimelineService->GetPostsInfo(
      request.Page, request.PageCount, profileId, list->GetSearch(), request.Sorts, request.FilterFields,
      request.CancellationToken);
  // A failed page is told apart from an empty one: it gives no value at all, while a search
  // without hits gives a page with no posts.
  if (!CheckError(result, "update timeline posts")) co_return std::nullopt;
  co_return CountedPage<Post>{std::move(result.Value.Items), result.Value.TotalCount};
}

// Both modes offer the same sorts and no filters, but have different keys, which keeps the choice
// made in one apart from the other.
ListChoices CollectorTimelinePostsController::GetChoices(const Mode& of) const {
  return {POST_SORTS,
          {},
          of == Mode::PUBLIC ? "COLLECTOR_TIMELINE_PUBLIC_SORT_FILTER"
                             : "COLLECTOR_TIMELINE_PERSONAL_SORT_FILTER"};
}

void CollectorTimelinePostsController::Fill(const Ref<ScrollCell>& cell, const Post& post, int) {
  const Ref<CollectorTimelinePostView> view = cell->Find<CollectorTimelinePostView>();
  Listen(view->SeeDetailsSelected, &CollectorTimelinePostsController::OnSeeDetailsSelected);
  Listen(view->OpenMenuSelected, &CollectorTimelinePostsController::OnOpenPostMenuSelected);
  Listen(view->TradeSelected, &CollectorTimelinePostsController::OnPostTradeSelected);
  Listen(view->LikeClicked, &CollectorTimelinePostsController::OnLikePostClicked);
  Listen(view->LikeCounterClicked, &CollectorTimelinePostsController::OnPostLikeCounterClicked);
  Listen(view->Expanding, &CollectorTimelinePostsController::OnExpanding);
  // Whether a post is open is looked up by its id, so it comes back open after its cell was used
  // for another post.
  view->Show(post, CacheTag, openPosts.contains(post->GetId()));
}

// A cell that is still shown isn't emptied, since after a refresh it only gets its post anew.
void CollectorTimelinePostsController::EmptyCell(const Ref<ScrollCell>& cell, int) {
  if (!cell->GetObject()->IsActive())
    cell->Find<CollectorTimelinePostView>().Try(&CollectorTimelinePostView::Hide);
}

void CollectorTimelinePostsController::OnSorted() {
  POSTS_SORT_FILTER_VERSION.SetValue(SortFilterDataVersion);
  AnalyticsManager::TrackEvent(
      AnalyticsConstants::COLLECTOR_TIMELINE_SORT_FILTER,
      {AnalyticsConstants::POSTS_MODE, GetModeName(), AnalyticsConstants::FILTER_KEYS, "",
       AnalyticsConstants::SORTED_BY, std::to_string(list->GetChoices().GetSort()->Key),
       AnalyticsConstants::SORT_FILTER_VERSION, std::to_string(SortFilterDataVersion)});
}

void CollectorTimelinePostsController::OnSearched() {
  AnalyticsManager::TrackEvent(
      AnalyticsConstants::COLLECTOR_TIMELINE_SEARCH,
      {AnalyticsConstants::POSTS_MODE, GetModeName(), AnalyticsConstants::SEARCH_TERM, list->GetSearch()});
}

void CollectorTimelinePostsController::OnExpanding(const Ref<CollectorTimelinePostView>& view,
                                                   bool expanding) {
  postsView->OnExpanding(view, expanding);
  // The id is kept rather than the view, since the view may show a different post later. The post
  // has to be set at this point, as it is read without a check.
  if (expanding)
    openPosts.insert(view->GetPost()->GetId());
  else
    openPosts.erase(view->GetPost()->GetId());
  Report(expanding ? AnalyticsConstants::COLLECTOR_TIMELINE_POST_MAXIMIZED
                   : AnalyticsConstants::COLLECTOR_TIMELINE_POST_MINIMIZED,
         *view->GetPost());
}

// ---- Where a post leads to

void CollectorTimelinePostsController::OnSeeDetailsSelected(const Post& post) {
  const std::string author = post->GetProfileId();
  const TimelinePostInfoType type = post->GetType();
  // A regular post has no screen of its own; its view opens it in place.
  if (type == TimelinePostInfoType::Regular) return;
  if (type == TimelinePostInfoType::Curated) {
    Navigator::Open(LayoutDefinitions::GetUserCuratedCollectionScreen(
        author, post->GetCuratedCollectionId(), LayoutDefinitions::CuratedCollectionScreenInitMode::VIEW));
    Report(AnalyticsConstants::COLLECTOR_TIMELINE_POST_CURATED_COLLECTION_OPEN, *post);
  } else {
    // Regular and curated posts are dealt with above, so whatever isn't a wish list here is taken
    // for a trade list.
    const bool isWishList = type == TimelinePostInfoType::WishList;
    Navigator::Open(LayoutDefinitions::GetOtherUserCardListScreen(
        CollectorTimelinePostView::AuthorOf(*post),
        isWishList ? ListSectionType::Wishlist : ListSectionType::Tradelist,
        IsMine(*post) ? DisplayMode::Small : DisplayMode::Full));
    Report(isWishList ? AnalyticsConstants::COLLECTOR_TIMELINE_POST_WISHLIST_OPEN
                      : AnalyticsConstants::COLLECTOR_TIMELINE_POST_TRADELIST_OPEN,
           *post);
  }
  if (!IsMine(*post)) profileManager->SetProfileHeader(author);
}

void CollectorTimelinePostsController::OnPostTradeSelected(const Post& post) {
  // One's own post can't be traded for. Otherwise a true answer from the popup call, which stands
  // for locked trades, ends it here.
  if (!IsMine(*post) && !PopupManager::TradesLockedPopup()) Forget(TradeWithAuthor(post));
}

// The post is taken by value, as are those of the other coroutines here. A reference could be dead
// once the coroutine goes on after its first wait.
Task<> CollectorTimelinePostsController::TradeWithAuthor(Post post) {
  LoadingLease loading;
  const auto author = co_await profileManager->FetchProfile(post->GetProfileId(), false);
  loading.Release();
  if (!author)
    co_return ShowError(GeneralResponseCode::UNKNOWN_ERROR,
                        "CollectorTimelinePostsController failed to get timeline post owner profile info "
                        "because of an unknown error");
  // The user may have left while the profile was on its way. A trade screen would then open over
  // something unrelated, so nothing is opened or reported.
  if (!IsCanvasVisible()) co_return;
  Navigator::Open(LayoutDefinitions::GetUserTradeDetailScreen(
      TradeDetailInitializationData{.TradeModel = TradeModel::DraftFor(author), .ShowTradingMenu = true},
      ProfileViewModel(author)));
  AnalyticsManager::TrackEvent(AnalyticsConstants::COLLECTOR_TIMELINE_POSTS_TRADE_CLICKED,
                               {AnalyticsConstants::PROFILE_ID_EVENT, post->GetProfileId(),
                                AnalyticsConstants::FEED_POST_ID_META, post->GetId()});
}

void CollectorTimelinePostsController::OnFollowUsersClicked() {
  // A guest gets the popup instead, and neither the event nor the screen follows.
  if (LoginNavigationHandler::ShowGuestPopup(AnalyticsConstants::ADD_FOLLOWING_BUTTON_CLICKED)) return;
  AnalyticsManager::TrackEvent(AnalyticsConstants::COLLECTOR_TIMELINE_TIMELINE_FEED_FOLLOW_USERS_CLICKED);
  Navigator::Open(LayoutDefinitions::GetFollowUsersScreen({.DisplayListType = ListType::FindNewUsers},
                                                          DisplayMode::Full));
}

// ---- Likes

void CollectorTimelinePostsController::OnLikePostClicked(const Post& post, bool isLiked) {
  Forget(ToggleLike(post, isLiked));
}
void CollectorTimelinePostsController::OnPostLikeCounterClicked(const Post& post) {
  Forget(ShowLikers(post));
}

// Taps that came before the last one was shown are left out.
Task<> CollectorTimelinePostsController::ToggleLike(Post post, bool wasLiked) {
  // Two quick taps on a post that isn't liked can both arrive with false. Once the first has set
  // the post to liked, the second no longer matches and is dropped, rather than sending the same
  // like again.
  if (post->IsLiked() != wasLiked ||
      LoginNavigationHandler::ShowGuestPopup(AnalyticsConstants::COLLECTOR_TIMELINE_POSTS_LIKE_CLICKED))
    co_return;
  // For the author a tap on the heart opens the list of likers, in keeping with the read-only
  // button on own posts.
  if (IsMine(*post)) co_return co_await ShowLikers(post);
  // The first callback sets the state in the list, the second sends it and answers whether the
  // server took it. Both hold the post by copy, so it lives on while the request runs.
  co_await TurnHeart(
      post->GetId(), !wasLiked, [=, this](bool liked) { ShowLike(post->GetId(), liked); },
      [=, this](bool liked) { return SendLike(post, liked); });
}

Task<bool> CollectorTimelinePostsController::SendLike(Post post, bool liked) {
  using enum LikePostResultCode;
  const auto result = co_await collectorTimelineService->LikePost(post->GetId(), liked);
  // A post that the server already counts as liked is in the wanted state, so this is a success
  // and not an error to show.
  if (result.Code == SUCCESS || result.Code == ALREADY_LIKED) {
    Report(liked ? AnalyticsConstants::COLLECTOR_TIMELINE_POSTS_LIKE_CLICKED
                 : AnalyticsConstants::COLLECTOR_TIMELINE_POSTS_UNLIKE_CLICKED,
           *post);
    co_return true;
  }
  // A cancelled request isn't a failure the user should read about, so it returns before the
  // message and before the list is asked again.
  if (result.Code == CANCELLED) co_return false;
  list->AskAgain();  // without an answer the server may have heard of it
  ShowError(result.Code, result.Message,
            TermLookup::Get(liked ? "CollectorTimeline/MSG_FAILED_TO_LIKE"
                                  : "CollectorTimeline/MSG_FAILED_TO_UNLIKE"));
  co_return false;
}

// After a reload another object stands for the post, so it is found by its id.
void CollectorTimelinePostsController::ShowLike(const std::string& postId, bool isLiked) const {
  // A post that is no longer loaded is simply not found, and nothing changes. The search ends at
  // the first match, as an id stands for one post.
  for (const auto& [index, item] : list->GetData()->GetModels())
    if (const Post post = std::any_cast<const Post&>(item); post->GetId() == postId)
      return void(post->SetLiked(isLiked));
}

Task<> CollectorTimelinePostsController::ShowLikers(Post post) {
  constexpr auto EVENT = AnalyticsConstants::COLLECTOR_TIMELINE_POSTS_VIEW_LIKES_CLICKED;
  if (LoginNavigationHandler::ShowGuestPopup(EVENT)) co_return;
  // Each call starts a new run that replaces the one before. When two lists of likers are asked
  // for in a row, the earlier answer is dropped instead of opening a second screen.
  const Latest::Run run = likers.Begin();
  LoadingLease loading;
  const auto result = co_await collectorTimelineService->GetPostLikers(post->GetId(), run.Token());
  loading.Release();
  // Whether the run is current is asked first, so that an outdated request doesn't show its error
  // either.
  if (!run.IsCurrent() || !CheckError(result, "get timeline post likers")) co_return;
  Navigator::Open(LayoutDefinitions::GetFollowUsersScreen(
      {.DisplayListType = ListType::Likers, .ProfilesToShow = result.Value}, DisplayMode::Small,
      "Social/LIKERS"));
  Report(EVENT, *post);
}

// ---- A post's menu

void CollectorTimelinePostsController::OnOpenPostMenuSelected(const Post& post) {
  const bool isMine = IsMine(*post);
  // The order matters, because the choice comes back as an index. One's own post has the single
  // option to delete; for others, index 0 flags the post and index 1 mutes its author.
  std::vector<std::string> options{TermLookup::Get(isMine ? "Common/DELETE" : "Common/FLAG")};
  if (!isMine) options.push_back(TermLookup::Get("Common/MUTE"));
  // The popup may be answered after this screen has gone, so the reference is tested before use.
  // The post is held by copy for the same reason.
  const auto choose = [self = Ref(this), post, isMine](int index) {
    if (self)
      Forget(isMine ? self->DeletePost(post) : index == 0 ? self->FlagPost(post) : self->MuteAuthor(post));
  };
  PopupManager::Instance()->InstantiateButtonListPopup(options, choose, {});
  Report(AnalyticsConstants::COLLECTOR_TIMELINE_POST_MENU_OPEN, *post);
}

Task<> CollectorTimelinePostsController::DeletePost(Post post) {
  if (!co_await Confirms("CollectorTimeline/DELETE_POST_MSG", "CollectorTimeline/DELETE_POST_TITLE",
                         "Common/Yes"))
    co_return;
  LoadingLease loading;
  const auto result = co_await collectorTimelineService->DeletePosts({post->GetId()});
  loading.Release();
  // The post leaves the list only after the server has deleted it. On an error it stays, and the
  // user can try again.
  if (!CheckError(result, "delete timeline posts")) co_return;
  AnalyticsManager::TrackEvent(AnalyticsConstants::COLLECTOR_TIMELINE_POST_DELETED,
                               {AnalyticsConstants::FEED_POST_ID_META, post->GetId()});
  Drop(post);
}

Task<> CollectorTimelinePostsController::FlagPost(Post post) {
  if (!co_await Confirms("CollectorTimeline/FLAG_POST_MSG", "CollectorTimeline/FLAG_POST_TITLE", "Common/Ok"))
    co_return;
  LoadingLease loading;
  const auto result = co_await collectorTimelineService->FlagPosts({post->GetId()});
  loading.Release();
  // A post flagged before is handled like one flagged now: no error is shown and it leaves the
  // list. The code is compared first so that CheckError isn't called for it.
  if (result.Code != FlagPostsResultCode::ALREADY_FLAGGED && !CheckError(result, "flag timeline posts"))
    co_return;
  AnalyticsManager::TrackEvent(
      AnalyticsConstants::COLLECTOR_TIMELINE_POST_FLAGGED,
      {AnalyticsConstants::FEED_POST_ID_META, post->GetId(), AnalyticsConstants::PROFILE_ID_EVENT,
       post->GetProfileId(), AnalyticsConstants::COMMENT, post->GetText()});
  Drop(post);
}

Task<> CollectorTimelinePostsController::MuteAuthor(Post post) {
  if (!co_await Confirms("CollectorTimeline/MSG_SURE_TO_MUTE_USER", nullptr, "Common/Yes")) co_return;
  LoadingLease loading;
  const auto result = co_await collectorTimelineService->MuteUsers({post->GetProfileId()}, true);
  loading.Release();
  if (result.Code != MuteUsersResultCode::ALREADY_MUTED && !CheckError(result, "mute user's timeline"))
    co_return;
  AnalyticsManager::TrackEvent(
      AnalyticsConstants::COLLECTOR_TIMELINE_USER_MUTED,
      {AnalyticsConstants::PROFILE_ID_EVENT, post->GetProfileId(), AnalyticsConstants::FEED_POST_ID_META,
       post->GetId(), AnalyticsConstants::COMMENT, post->GetText()});
  // Muting can affect several loaded posts by the same author, so the list is refreshed as a whole
  // instead of dropping the one that was tapped.
  co_await list->Refresh();
}

void CollectorTimelinePostsController::Drop(const Post& post) {
  Remove(post, IdOfPost);
}

// ---- A new post

void CollectorTimelinePostsController::OnAddPostClicked() {
  // Null means that the writing was cancelled, and then there is nothing to add. The reference is
  // tested because this screen may be gone by the time the editor is done.
  const auto completed = [self = Ref(this)](const ITimelinePostInfo* post) {
    if (self && post) self->OnPostCreated(*post);
  };
  Navigator::Open(LayoutDefinitions::GetCollectorTimelinePostsMenuScreen(
      CollectorTimelinePostsMenuData{.OnCompleted = completed}));
  AnalyticsManager::TrackEvent(AnalyticsConstants::COLLECTOR_TIMELINE_ADD_POST_CLICKED,
                               {AnalyticsConstants::POSTS_MODE, GetModeName()});
}

void CollectorTimelinePostsController::OnPostCreated(const ITimelinePostInfo& post) {
  AnalyticsManager::Pairs facts = DescribeAddedPost(post);
  // The mode is put before the facts about the post, in the same leading place that it has in the
  // other events of this screen that carry it.
  facts.insert(facts.begin(), {AnalyticsConstants::POSTS_MODE, GetModeName()});
  AnalyticsManager::TrackEvent(AnalyticsConstants::COLLECTOR_TIMELINE_POST_ADDED, facts);
  // In the public mode the new post is only announced, and what happens next is left to the
  // listeners. The personal mode is opened again right here, so that the post can appear in it.
  if (GetMode() == Mode::PUBLIC) return PostAdded.Raise();
  // Set again because opening loads the posts, and the next update would otherwise refresh them
  // once more.
  isFresh = true;
  Open(Mode::PERSONAL);
}

// ---- Reports

bool CollectorTimelinePostsController::IsMine(const ITimelinePostInfo& post) {
  return post.GetProfileId() == ProfileManager::GetCurrentId();
}

const char* CollectorTimelinePostsController::GetModeName() const {
  return GetMode() == Mode::PUBLIC ? "public_posts" : "personal_posts";
}

// For one's own posts the profile id is left blank, so the event tells own posts from those of
// others without naming the user.
void CollectorTimelinePostsController::Report(const char* event, const ITimelinePostInfo& post) const {
  AnalyticsManager::TrackEvent(
      event, {AnalyticsConstants::POSTS_MODE, GetModeName(), AnalyticsConstants::PROFILE_ID_EVENT,
              IsMine(post) ? "" : post.GetProfileId(), AnalyticsConstants::FEED_POST_ID_META, post.GetId()});
}

std::string CollectorTimelinePostsController::GetUnregisteredText() {
  return TermLookup::Get("CollectorTimeline/MSG_UNREGISTERED");
}
}  // namespace Corvid
