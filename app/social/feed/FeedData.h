// The wire records of comments and their feeds.
#pragma once
#include "app/articles/BaseArticleData.h"
#include "app/campaigns/JourneyFeedDTO.h"
#include "app/profile/ProfileData.h"

namespace Corvid {
// When something was last written in a thread, and when the signed-in user last saw it.
struct ActivityData {
  std::string LastActivityAt, LastViewedAt;
};

struct FeedPostData {
  std::string PrimaryId, FeedDefinitionId, ProfileId, CommentText;
  std::optional<std::string> ParentId = "";  // null only for a root comment
  std::vector<std::string> LikedUserIds;
  std::string CreatedAt;
  int ReplyCount = 0;
  std::optional<ActivityData> Activity;
  std::optional<BaseArticleData> Article;
  std::optional<JourneyFeedDTO> Journey;
};

struct FeedDefinitionData {
  std::string DefinitionId, Source, SourceID, Status;
  int RootPostCount = 0, ReplyPostCount = 0;
  int CharMax = 0;
  int PostCooldownTime = 0;  // seconds between two comments of a user
};

// A page of comments with their authors.
struct FeedData {
  std::vector<FeedPostData> FeedPosts;
  ProfileMap ProfileDataDictionary;
};
}  // namespace Corvid
