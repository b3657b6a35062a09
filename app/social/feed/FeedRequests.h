// What the comment feeds are asked for, and what they answer.
#pragma once
#include "app/net/Request.h"
#include "app/social/feed/FeedData.h"
#include "app/social/feed/FeedType.h"

namespace Corvid {
// The server's word for the type, such as "trading".
std::string SourceTypeToString(FeedType type);

// Names a feed: by its definition, or else by the thing of that type to which it belongs.
struct FeedAddress {
  FeedType Type = FeedType::Articles;
  std::string DefinitionId, SourceId;
};

struct FindFeedOptionsRequestData : PagedRequestOf<FindFeedOptionsRequestData> {
  FindFeedOptionsRequestData() = default;
  // Asks for the enabled feeds of this type, the oldest first.
  explicit FindFeedOptionsRequestData(FeedType type);
};
struct FindFeedOptionsResponseData {
  std::vector<FeedDefinitionData> FeedDefinitions;
};

struct FeedPostRequest;
struct FindFeedRequest : PagedRequestOf<FindFeedRequest> {
  FindFeedRequest() = default;
  FindFeedRequest(const PagedRequest& page, const FeedAddress& feed, bool myPostsOnly);
  // Asks for the user's latest comments in the feed to which this post goes.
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

// Asks for the replies alone: the first comment isn't among them.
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

// Asks for the threads in which the signed-in user has a part.
struct FeedThreadsForProfileRequest : PagedRequestOf<FeedThreadsForProfileRequest> {
  FeedThreadsForProfileRequest() = default;
  explicit FeedThreadsForProfileRequest(const PagedRequest& page);

  bool IncludeActivity = true, IncludeArticle = true, IncludeJourney = true;
};
}  // namespace Corvid
