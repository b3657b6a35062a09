// What the comment feeds are asked for, and what they answer.
#pragma once
#include "app/net/Request.h"
#include "app/social/feed/FeedData.h"
#include "app/social/feed/FeedType.h"

namespace Corvid {
// As the server calls it: "trading".
std::string SourceTypeToString(FeedType type);

// Which feed: the one of a definition, else the one that a thing of that type has.
struct FeedAddress {
  FeedType Type = FeedType::Articles;
  std::string DefinitionId, SourceId;
};

struct FindFeedOptionsRequestData : PagedRequestOf<FindFeedOptionsRequestData> {
  FindFeedOptionsRequestData() = default;
  // Its enabled feeds, the oldest first.
  explicit FindFeedOptionsRequestData(FeedType type);
};
struct FindFeedOptionsResponseData {
  std::vector<FeedDefinitionData> FeedDefinitions;
};

struct FeedPostRequest;
struct FindFeedRequest : PagedRequestOf<FindFeedRequest> {
  FindFeedRequest() = default;
  FindFeedRequest(const PagedRequest& page, const FeedAddress& feed, bool myPostsOnly);
  // The user's latest where this one goes.
  explicit FindFeedRequest(const FeedPostRequest& post);

  std::string FeedDefinitionId, SourceId;
};
struct FindFeedResponse {
  FeedDefinitionData FeedDefinition;
  Corvid::FeedData FeedData;
};

struct FeedPostRequest : Request {
  FeedPostRequest() = default;
  FeedPostRequest(const FeedAddress& feed, std::string comment);

  std::string FeedDefinitionId, SourceId, Comment;
};

// Only the replies: the first comment isn't among them.
struct FeedShowThreadRequest : PagedRequestOf<FeedShowThreadRequest> {
  FeedShowThreadRequest() = default;
  FeedShowThreadRequest(const PagedRequest& page, std::string postId);

  std::string PostId;
  bool IncludeSource = true;
};
struct SourceInfo {
  std::string SourceId;
};
struct FeedShowThreadResponse : FeedData {
  Corvid::SourceInfo SourceInfo;
};

// The threads that the signed-in user has a part in.
struct FeedThreadsForProfileRequest : PagedRequestOf<FeedThreadsForProfileRequest> {
  FeedThreadsForProfileRequest() = default;
  explicit FeedThreadsForProfileRequest(const PagedRequest& page);

  bool IncludeActivity = true, IncludeArticle = true, IncludeJourney = true;
};
}  // namespace Corvid
