// FeedPostModel: a comment, shared by all that show it. What is changed through it, they show at once.
#pragma once
#include "app/campaigns/CampaignModel.h"
#include "app/social/feed/FeedData.h"
#include "engine/base/text/DateTime.h"

namespace Corvid {
class ProfileModel;

class FeedPostModel {
 public:
  FeedPostModel(FeedPostData record, std::shared_ptr<ProfileModel> author)
      : data(std::move(record)), author(std::move(author)) {}

  Engine::Event<> Changed;

  const std::string& GetPrimaryId() const { return data.PrimaryId; }
  const std::string& GetFeedDefinitionId() const { return data.FeedDefinitionId; }
  const std::string& GetProfileId() const { return data.ProfileId; }
  const std::shared_ptr<ProfileModel>& GetAuthor() const { return author; }
  const std::string& GetCommentText() const { return data.CommentText; }
  const std::string& GetPlainCommentText() const;
  DateTime GetCreatedAt() const;
  bool IsUserPost() const;  // whether the signed-in user has written it
  // Unset only for a root comment.
  const std::optional<std::string>& GetParentId() const { return data.ParentId; }

  const std::vector<std::string>& GetLikedUserIds() const { return data.LikedUserIds; }
  int GetLikesCount() const { return int(data.LikedUserIds.size()); }
  bool IsLikedBy(const std::string& profileId) const;
  void SetLiked(const std::string& profileId, bool liked);

  int GetReplyCount() const { return data.ReplyCount; }
  void AddReplies(int change);

  // What the comment's thread belongs to, if the server told.
  bool IsOfArticle() const { return data.Article && !data.Article->Id.empty(); }
  bool IsOfJourney() const { return data.Journey && !data.Journey->JourneyDefinitionId.empty(); }
  std::string GetArticleTitle() const { return data.Article ? data.Article->Title : ""; }
  std::string GetArticleSourceId() const { return data.Article ? data.Article->Id : ""; }
  std::string GetCampaignTitle() const { return data.Journey ? data.Journey->Title : ""; }
  std::string GetCampaignSourceId() const { return data.Journey ? data.Journey->CampaignID : ""; }
  std::string GetJourneySourceID() const { return data.Journey ? data.Journey->JourneyDefinitionId : ""; }
  CampaignStatus GetJourneyStatus() const;

  // A comment without activity counts as viewed.
  bool HasBeenViewed() const;
  void MarkAsViewed();

 private:
  FeedPostData data;
  std::shared_ptr<ProfileModel> author;
  mutable std::optional<std::string> plainCommentText;
  bool wasOpened = false;
};

using FeedPost = std::shared_ptr<FeedPostModel>;

// Comments come in the server's order. An author who didn't come along has no name.
std::vector<FeedPost> PostsIn(const FeedData& page);
}  // namespace Corvid
