/*
 * Builds the requests for the feeds, and names their fields on the wire. The constructors copy the
 * caller's paging first and then add the address, filters and sorting, so callers pass only what
 * varies. A FeedPostRequest can be turned into a FindFeedRequest that looks for the comment it has
 * sent.
 */
#include "app/social/feed/FeedRequests.h"

#include "engine/base/records/FieldList.h"

namespace Corvid {
RECORD(FindFeedOptionsRequestData, BASE(PagedRequest))
RECORD(FindFeedOptionsResponseData, FIELD(FeedDefinitions, "feed_definitions"))
RECORD(FindFeedRequest, FIELD(FeedDefinitionId, "feed_definition_id"), FIELD(SourceId, "source_id"),
       BASE(PagedRequest))
RECORD(FindFeedResponse, FIELD(FeedDefinition, "feed_definition"), FIELD(FeedData, "feed"))
RECORD(FeedPostRequest, FIELD(FeedDefinitionId, "feed_definition_id"), FIELD(SourceId, "source_id"),
       FIELD(Comment, "comment"), BASE(Request))
RECORD(FeedShowThreadRequest, FIELD(PostId, "post_id"), FIELD(IncludeSource, "include_source"),
       BASE(PagedRequest))
RECORD(SourceInfo, FIELD(SourceId, "source_id"))
RECORD(FeedShowThreadResponse, FIELD(SourceInfo, "source_info"), BASE(FeedData))
RECORD(FeedThreadsForProfileRequest, FIELD(IncludeActivity, "include_activity"),
       FIELD(IncludeArticle, "include_article"), FIELD(IncludeJourney, "include_journey"), BASE(PagedRequest))

static constexpr char SOURCE[] = "source";

std::string SourceTypeToString(FeedType type) {
  // Indexed by the enum's value: the order must match that of FeedType, and a new type needs a
  // name here.
  static constexpr const char* NAMES[] = {"trading", "article", "contest", "campaigns"};
  return NAMES[int(type)];
}

// A feed is named by one of two ids. The other stays empty.
template <class TRequest>
static void SetAddress(TRequest& request, const FeedAddress& feed) {
  // With a definition id, SourceId stays empty and no source filter is added. Without one, the
  // source id goes out along with a filter for its type, since the id alone doesn't tell what kind
  // of thing it names.
  request.FeedDefinitionId = feed.DefinitionId;
  if (feed.DefinitionId.empty()) {
    request.SourceId = feed.SourceId;
    request.AddFilter(SOURCE, SourceTypeToString(feed.Type));
  }
  request.AddAppFilter();
}

FindFeedOptionsRequestData::FindFeedOptionsRequestData(FeedType type) {
  AddFilter(SOURCE, SourceTypeToString(type));
  AddFilter("status", "enabled");
  AddAppFilter();
  AddSort("created_at", true);
}

FindFeedRequest::FindFeedRequest(const PagedRequest& page, const FeedAddress& feed, bool myPostsOnly) {
  // Replaces the whole paging part, so it must come before filters are added there. The same holds
  // for the other constructors that take a page.
  static_cast<PagedRequest&>(*this) = page;
  SetAddress(*this, feed);
  if (myPostsOnly) AddFilter("my_posts_only", true);
}

FindFeedRequest::FindFeedRequest(const FeedPostRequest& post)
    : FeedDefinitionId(post.FeedDefinitionId), SourceId(post.SourceId) {
  // These already hold the app filter and, for a feed named by its source, the source filter, so
  // SetAddress isn't needed again.
  FilterFields = post.FilterFields;
  AddFilter("my_posts_only", true);
  // The newest come first, so that a comment just sent is to be found on the first page.
  AddSort("created_at", false);
}

FeedPostRequest::FeedPostRequest(const FeedAddress& feed, std::string comment) : Comment(std::move(comment)) {
  SetAddress(*this, feed);
}

FeedShowThreadRequest::FeedShowThreadRequest(const PagedRequest& page, std::string postId)
    : PostId(std::move(postId)) {
  static_cast<PagedRequest&>(*this) = page;
  AddAppFilter();
  // Replies read from the oldest on. HasReply in FeedService.cpp replaces this order.
  AddSort("created_at", true);
}

FeedThreadsForProfileRequest::FeedThreadsForProfileRequest(const PagedRequest& page) {
  static_cast<PagedRequest&>(*this) = page;
  AddAppFilter();
  // Unlike a thread's replies, threads start with the latest activity.
  AddSort("last_activity_at", false);
}
}  // namespace Corvid
