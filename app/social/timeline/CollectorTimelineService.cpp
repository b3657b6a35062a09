/*
 * Talks to the server about timeline posts: it fetches, adds, deletes and flags them, and sets and
 * lists likes and mutes. An operation checks its arguments, fills a request record, awaits the
 * call and answers a ServiceResult. Failed makes that result from a bad reply, and CodeOf picks
 * the code that fits the operation's own enum. AddPost and DeletePosts go further: after a failed
 * call they can look through GetPostsInfo whether the work was done all the same.
 */
#include "app/social/timeline/CollectorTimelineService.h"

#include "app/core/config/FeatureStateSettings.h"
#include "app/core/config/GameConfig.h"
#include "app/core/time/JustNow.h"
#include "app/net/FindMade.h"
#include "app/profile/ProfileManager.h"
#include "app/social/CallTiming.h"
#include "app/social/timeline/TimelinePostInfo.h"
#include "engine/base/records/FieldList.h"
#include "engine/base/text/Text.h"

namespace Corvid {
// Authors come apart from the posts, keyed by profile id, so one with several posts on the page is
// sent once. GetPostsInfo joins the two.
struct TimelinePostsPage {
  std::vector<TimelinePostData> Posts;
  OrderedMap<std::string, TimelinePostAuthor> Profiles;
  int TotalCount = 0;
};

struct GetPostsInfoResponseDTO {
  TimelinePostsPage CollectorTimelinePosts;
};

// The server answers with a list, though AddPost sends one post and reads only the first.
struct AddPostInfoResponseDTO {
  std::vector<TimelinePostData> Posts;
};

struct TimelinePostLikerInfo {
  std::string ProfileId, Id;
};

struct GetPostLikersResponseDTO {
  std::vector<TimelinePostLikerInfo> Likers;
};

// GetMutedUsers asks for the fields that this record lists, so a field added here is requested as
// well.
struct MuterInfo {
  std::string MutedProfileId;
};

struct GetMutedUsersResponseDTO {
  std::vector<MuterInfo> Muters;
};

struct GetPostsInfoRequest : SortedPagedRequest {
  std::string Search;
};

// Parts that a post doesn't have travel as null.
struct AddPostRequest {
  std::optional<std::string> Text;
  std::optional<std::vector<JsonMap>> Items;
  std::optional<std::string> CuratedCollectionId;
  std::optional<int> TotalNumber;
  std::optional<std::string> ListType;
};

struct FlagPostRequest {
  std::string PostId;
};

// Tells, by the id of a post or a profile, what is liked or muted from now on, and what no longer is.
struct TimelinePreferencesRequestDTO {
  OrderedMap<std::string, bool> Preferences;
};

// The quoted names are those on the wire: a C++ field may be renamed freely, but its quoted name
// has to match the server's.
RECORD(TimelinePostsPage, FIELD(Posts, "posts"), FIELD(Profiles, "profiles"),
       FIELD(TotalCount, "total_count"))
RECORD(GetPostsInfoResponseDTO, FIELD(CollectorTimelinePosts, "collector_timeline_posts"))
RECORD(AddPostInfoResponseDTO, FIELD(Posts, "collector_timelines"))
RECORD(TimelinePostLikerInfo, FIELD(ProfileId, "liker_profile_id"), FIELD(Id, "id"))
RECORD(GetPostLikersResponseDTO, FIELD(Likers, "collector_timeline_likers"))
RECORD(MuterInfo, FIELD(MutedProfileId, "muted_profile_id"))
RECORD(GetMutedUsersResponseDTO, FIELD(Muters, "collector_timeline_muters"))
RECORD(GetPostsInfoRequest, FIELD(Search, "search"), BASE(SortedPagedRequest))
RECORD(AddPostRequest, FIELD(Text, "post_text"), FIELD(Items, "items"),
       FIELD(CuratedCollectionId, "curated_collection_id"), FIELD(TotalNumber, "total_number"),
       FIELD(ListType, "list_type"))
RECORD(FlagPostRequest, FIELD(PostId, "post_id"))
RECORD(TimelinePreferencesRequestDTO, FIELD(Preferences, "preferences"))

namespace {
constexpr char POSTS_ENDPOINT[] = "social://collector_timelines";
constexpr char FIND_ENDPOINT[] = "social://collector_timelines/find";
constexpr char LIKE_ENDPOINT[] = "social://collector_timelines/like";
constexpr char LIKERS_ENDPOINT[] = "social://collector_timelines/likers";
constexpr char MUTERS_ENDPOINT[] = "social://collector_timelines/muters";
constexpr char MUTE_ENDPOINT[] = "social://collector_timelines/mute";
constexpr char FLAG_ENDPOINT[] = "social://collector_timelines/flag";
constexpr char NO_ID[] = "The post ID cannot be empty", NO_IDS[] = "The post ID list cannot be empty";
// Some servers pass on their database's words in place of the code.
constexpr char SECOND_TIME[] = "duplicate key value violates unique constraint";
// Names the constraint, so that LikePost doesn't take a clash over some other one for a second
// like.
constexpr char SECOND_LIKE[] = "duplicate key value violates unique constraint \"unique_liker_per_owner\"";

CallTiming TimeOf(const char* operation) {
  return {"CollectorTimelineService", operation};
}

// Either the code or the message is enough. Only the message is put into lower case, so `words`
// has to be in lower case already.
bool IsAlreadyDone(const ResponseInfo& reply, const char* words = SECOND_TIME) {
  return reply.ErrorCode == CollectorTimelineService::ERROR_CODE_ALREADY_DONE ||
         ToLower(reply.Message).find(words) != std::string::npos;
}

// Serves the enums without a specialization below. A new specialization has to be declared before
// the first use that would instantiate this general form.
template <class Code>
Code CodeOf(const ResponseInfo& reply) {
  return reply.CodeAs<Code>();
}

template <>
AddPostResultCode CodeOf(const ResponseInfo& reply) {
  using enum AddPostResultCode;
  // Only the codes particular to adding a post are matched here; the rest go to the general
  // mapping. A reply without a code is looked up as 0.
  switch (reply.ErrorCode.value_or(0)) {
    case CollectorTimelineService::ERROR_CODE_TOO_LONG_TEXT:
      return TOO_LONG_TEXT;
    case CollectorTimelineService::ERROR_CODE_INAPPROPRIATE_TEXT:
      return INAPPROPRIATE_TEXT;
    case CollectorTimelineService::ERROR_CODE_COLLECTIBLES_LIMIT_EXCEEDED:
      return COLLECTIBLES_LIMIT_EXCEEDED;
  }
  return reply.CodeAs<AddPostResultCode>();
}

template <>
LikePostResultCode CodeOf(const ResponseInfo& reply) {
  return IsAlreadyDone(reply, SECOND_LIKE) ? LikePostResultCode::ALREADY_LIKED
                                           : reply.CodeAs<LikePostResultCode>();
}

template <>
MuteUsersResultCode CodeOf(const ResponseInfo& reply) {
  return IsAlreadyDone(reply) ? MuteUsersResultCode::ALREADY_MUTED : reply.CodeAs<MuteUsersResultCode>();
}

template <>
FlagPostsResultCode CodeOf(const ResponseInfo& reply) {
  return IsAlreadyDone(reply) ? FlagPostsResultCode::ALREADY_FLAGGED : reply.CodeAs<FlagPostsResultCode>();
}

// What an operation answers for a call that failed, which `what` names.
template <class Result>
Result Failed(const ResponseInfo& reply, const std::string& what) {
  using Code = decltype(Result::Code);
  // Cancelling is told apart before CodeOf is asked, and carries no message. The Code enum of a
  // Result used here therefore needs a CANCELLED.
  if (reply.IsCancelled()) return {.Code = Code::CANCELLED};
  return {.Code = CodeOf<Code>(reply), .Message = what + reply.Message};
}

// An empty text counts as a part that the post doesn't have.
std::optional<std::string> GivenText(std::string text) {
  return text.empty() ? std::nullopt : std::optional(std::move(text));
}

AddPostRequest RequestFor(const ITimelinePostBaseInfo& info) {
  AddPostRequest request{.Text = GivenText(info.GetText()),
                         .CuratedCollectionId = GivenText(info.GetCuratedCollectionId()),
                         .TotalNumber = info.GetTotalNumber(),
                         .ListType = GivenText(TimelinePostInfo::GetListType(info.GetType()))};
  // Without items the field stays unset and travels as null, not as an empty list.
  if (info.GetItems().empty()) return request;
  request.Items.emplace();
  for (const RedeemableItemData& item : info.GetItems())
    request.Items->push_back(TimelinePostInfo::WriteItem(item));
  return request;
}
}  // namespace

bool CollectorTimelineService::IsOffered() {
  using Features = FeatureStateSettings;
  // Any state but On counts as not offered.
  return Features::GetStateHere(Features::FEATURE_KEY_COLLECTOR_TIMELINE) == FeatureState::On;
}

std::optional<bool> CollectorTimelineService::IsEnabled() const {
  return GameConfig::HasCollectorTimelineFor(GameConfig::GetBundle());
}

// ---- Posts

Task<ServiceResult<TimelinePosts, GetPostsInfoResultCode>> CollectorTimelineService::GetPostsInfo(
    int page, int pageCount, std::string profileId, std::string search, std::vector<JsonMap> sorts,
    JsonMap filter, std::stop_token cancellationToken) {
  using Result = ServiceResult<TimelinePosts, GetPostsInfoResultCode>;
  // Pages count from 1. A refused argument is answered without a call: the message says why, and
  // Code keeps its default.
  if (page < 1) co_return Result{.Message = "Page cannot be less than 1"};
  if (pageCount < 0) co_return Result{.Message = "Page count cannot be less than 0"};

  GetPostsInfoRequest request;
  request.Page = page;
  request.PageCount = pageCount;
  request.Search = std::move(search);
  // Without an order from the caller, posts are sorted by their creation time.
  request.Sorts = sorts.empty() ? std::vector<JsonMap>{{{"created_at", true}}} : std::move(sorts);
  // No id asks with personal = false, and the signed-in user's own id with personal = true.
  // Another user's id leaves `personal` out and filters by profile_id instead.
  if (profileId.empty() || profileId == ProfileManager::GetCurrentId())
    request.FilterFields["personal"] = !profileId.empty();
  else
    request.FilterFields["profile_id"] = Operand(profileId).Value;
  // The caller's filter goes in last, so it replaces a field of the same name that was set above.
  for (const auto& [field, value] : filter) request.FilterFields[field] = value;

  CallTiming timing = TimeOf("GetPostsInfo");
  const auto reply = co_await Call<GetPostsInfoResponseDTO>(Asks(FIND_ENDPOINT), request, cancellationToken);
  if (!reply) co_return Failed<Result>(reply, "Failed to get timeline posts info: ");
  const TimelinePostsPage& found = reply.Data->CollectorTimelinePosts;
  Result result{{.TotalCount = found.TotalCount}, GetPostsInfoResultCode::SUCCESS};
  for (const TimelinePostData& post : found.Posts) {
    // A post whose author is missing from the page is kept, with an empty author.
    const auto author = found.Profiles.find(post.ProfileId);
    result.Value.Items.push_back(std::make_shared<TimelinePostInfo>(
        post, author == found.Profiles.end() ? TimelinePostAuthor() : author->second));
  }
  timing.Stop();
  timing.Log();
  co_return result;
}

// Finds the user's new post when only the answer to it was lost.
static Task<CollectorTimelineService::Post> FindSent(std::shared_ptr<const ITimelinePostBaseInfo> info,
                                                     DateTime since) {
  static constexpr int MOST_RECENT = 5;
  const auto own = co_await CollectorTimelineService::Instance()->GetPostsInfo(
      1, MOST_RECENT, ProfileManager::GetCurrentId(), {}, {{{"created_at", false}}}, {});
  // Posts have no id in common with what was sent, so text, type and time have to do. The time
  // keeps an older post with the same words from being taken for the new one. A lookup that failed
  // has no items and ends in null too.
  for (const CollectorTimelineService::Post& post : own.Value.Items)
    if (post->GetText() == info->GetText() && post->GetType() == info->GetType() &&
        post->GetCreateTime() >= since)
      co_return post;
  co_return nullptr;
}

Task<ServiceResult<CollectorTimelineService::Post, AddPostResultCode>> CollectorTimelineService::AddPost(
    std::shared_ptr<const ITimelinePostBaseInfo> info) {
  using Result = ServiceResult<Post, AddPostResultCode>;
  if (!info) co_return Result{.Message = "Info cannot be null"};

  // Taken before the call, because FindSent accepts only posts created from this moment on.
  const DateTime begun = JustNow();
  CallTiming timing = TimeOf("AddPost");
  const auto reply = co_await Call<AddPostInfoResponseDTO>(Adds(POSTS_ENDPOINT), RequestFor(*info));
  timing.Stop();
  // Has to come before the check of the reply: a post found here makes the operation a success
  // although its answer was lost, so the user isn't led to post it again. The lambda copies
  // `info`, which keeps it alive during the search.
  if (const Post sent = co_await FindMade<Post>(reply, [=] { return FindSent(info, begun); }))
    co_return Result{sent, AddPostResultCode::SUCCESS};
  if (!reply) co_return Failed<Result>(reply, "Failed to add timeline post: ");
  timing.Log();
  Result result{.Code = AddPostResultCode::SUCCESS};
  // A good reply may hold no post. The result is then SUCCESS with a null Value, which callers
  // have to expect.
  if (!reply.Data->Posts.empty())
    result.Value = std::make_shared<TimelinePostInfo>(reply.Data->Posts.front());
  co_return result;
}

// Posts that were deleted before, unheard by the user, can't be deleted again.
static Task<bool> ArePostsGone(CollectorTimelineService::Texts ids) {
  // A page of one is enough, since a single post that is left settles the matter: with ids a and
  // b, if b still exists, the page holds b and the answer is false.
  const auto left = co_await CollectorTimelineService::Instance()->GetPostsInfo(
      1, 1, ProfileManager::GetCurrentId(), {}, {}, {{"id", Operand(ids).Value}});
  // The code has to be checked as well, because a lookup that failed also comes with no items and
  // would pass for a deletion.
  co_return left.Code == GetPostsInfoResultCode::SUCCESS&& left.Value.Items.empty();
}

Task<ServiceResult<bool, DeletePostsResultCode>> CollectorTimelineService::DeletePosts(Texts postIdList) {
  using Result = ServiceResult<bool, DeletePostsResultCode>;
  if (postIdList.empty()) co_return Result{.Message = NO_IDS};

  FilterRequest request;  // a list of one travels as its only id
  request.FilterFields["id"] =
      postIdList.size() == 1 ? Operand(postIdList.front()).Value : Operand(postIdList).Value;
  CallTiming timing = TimeOf("DeletePosts");
  // The endpoint is the one that AddPost uses; the verb makes it a deletion.
  const Reply<> reply = co_await Call(Adds(POSTS_ENDPOINT), request, {}, {}, {.Verb = HttpVerb::Delete});
  timing.Stop();
  // The order of the tests matters. A good reply needs no lookup, and a cancelled call fails at
  // once without another request. Only after another failure is the server asked, and if the posts
  // are gone, the operation goes on as a success.
  if (!reply && (reply.IsCancelled() || !co_await ArePostsGone(postIdList)))
    co_return Failed<Result>(reply, "Failed to delete timeline posts: ");
  timing.Log();
  co_return Result{true, DeletePostsResultCode::SUCCESS};
}

Task<ServiceResult<bool, FlagPostsResultCode>> CollectorTimelineService::FlagPosts(Texts postIdList) {
  using Result = ServiceResult<bool, FlagPostsResultCode>;
  if (postIdList.empty()) co_return Result{.Message = NO_IDS};
  // The request has room for one id, so a longer list is refused rather than cut down to its
  // first.
  if (postIdList.size() > 1) co_return Result{.Message = "The post ID list count must be 1"};

  CallTiming timing = TimeOf("FlagPosts");
  const Reply<> reply = co_await Call(Adds(FLAG_ENDPOINT), FlagPostRequest{postIdList.front()});
  timing.Stop();
  if (!reply) co_return Failed<Result>(reply, "Failed to flag timeline posts: ");
  timing.Log();
  co_return Result{true, FlagPostsResultCode::SUCCESS};
}

// ---- Likes

Task<ServiceResult<bool, LikePostResultCode>> CollectorTimelineService::LikePost(std::string postId,
                                                                                 bool like) {
  using Result = ServiceResult<bool, LikePostResultCode>;
  if (postId.empty()) co_return Result{.Message = NO_ID};

  CallTiming timing = TimeOf("LikePost");
  // Liking and taking a like back are the same call: for the post p1 the map holds p1 with true or
  // with false.
  const Reply<> reply =
      co_await Call(Sets(LIKE_ENDPOINT, postId), TimelinePreferencesRequestDTO{{{postId, like}}});
  timing.Stop();
  // A second like of the same post ends here and comes out as ALREADY_LIKED, not as SUCCESS, so
  // callers who don't mind it have to check for that code.
  if (!reply)
    co_return Failed<Result>(reply, fmt::format("Failed to {} timeline posts: ", like ? "like" : "unlike"));
  timing.Log();
  co_return Result{true, LikePostResultCode::SUCCESS};
}

Task<ServiceResult<CollectorTimelineService::Texts, GetPostLikersResultCode>>
CollectorTimelineService::GetPostLikers(std::string postId, std::stop_token cancellationToken) {
  using Result = ServiceResult<Texts, GetPostLikersResultCode>;
  if (postId.empty()) co_return Result{.Message = NO_ID};

  SimpleRequest request;
  request.FilterFields["collector_timeline_post_id"] = Operand(postId).Value;
  // Asks only for the field that is read below.
  request.SelectFields = {"liker_profile_id"};
  CallTiming timing = TimeOf("GetPostLikers");
  const auto reply =
      co_await Call<GetPostLikersResponseDTO>(Asks(LIKERS_ENDPOINT), request, cancellationToken);
  timing.Stop();
  if (!reply) co_return Failed<Result>(reply, "Failed to get timeline posts likers: ");
  Result result{.Code = GetPostLikersResultCode::SUCCESS};
  for (const TimelinePostLikerInfo& liker : reply.Data->Likers) result.Value.push_back(liker.ProfileId);
  timing.Log();
  co_return result;
}

// ---- Muting

Task<CollectorTimelineService::MutedUsersResult> CollectorTimelineService::GetMutedUsers(
    Texts userIdFilter, std::stop_token cancellationToken) {
  SimpleRequest request;
  // An empty list sets no filter, so the question isn't narrowed to certain profiles.
  if (!userIdFilter.empty()) request.FilterFields["muted_profile_id"] = Operand(userIdFilter).Value;
  for (const std::string& name : FieldNames<MuterInfo>()) request.SelectFields.emplace_back(name);
  CallTiming timing = TimeOf("GetMutedUsers");
  const auto reply =
      co_await Call<GetMutedUsersResponseDTO>(Asks(MUTERS_ENDPOINT), request, cancellationToken);
  timing.Stop();
  if (!reply) co_return Failed<MutedUsersResult>(reply, "Failed to get muted users: ");
  MutedUsersResult result{.Code = GetMutedUsersResultCode::SUCCESS};
  for (const MuterInfo& muter : reply.Data->Muters) result.Value.push_back(muter.MutedProfileId);
  timing.Log();
  co_return result;
}

Task<CollectorTimelineService::MuteResult> CollectorTimelineService::MuteUsers(Texts profileIdList,
                                                                               bool mute) {
  if (profileIdList.empty()) co_return MuteResult{.Message = "The profile ID list cannot be empty"};

  TimelinePreferencesRequestDTO request;
  // The map holds one entry per id, so an id that is given twice is sent once.
  for (const std::string& id : profileIdList) request.Preferences[id] = mute;
  CallTiming timing = TimeOf("MuteUsers");
  const Reply<> reply = co_await Call(Sets(MUTE_ENDPOINT), request);
  timing.Stop();
  if (!reply)
    co_return Failed<MuteResult>(reply,
                                 fmt::format("Failed to {} timeline posts: ", mute ? "mute" : "unmute"));
  timing.Log();
  // The value tells that the call worked, not that the users are muted: it is true after unmuting
  // too.
  co_return MuteResult{true, MuteUsersResultCode::SUCCESS};
}
}  // namespace Corvid
