/*
 * Answers questions about one comment from its wire record and changes that record when the user
 * likes, replies or opens the thread. Those changes raise Changed, so the views sharing the model
 * can refresh. PostsIn builds the models from a page, joining comments to their authors.
 */
#include "app/social/feed/FeedPostModel.h"

#include "app/profile/ProfileManager.h"
#include "app/ui/formatting/RichTextExtensions.h"
#include "engine/base/text/DateText.h"

namespace Corvid {
static DateTime ReadTime(const std::string& text) {
  // Missing or unreadable times become the earliest one, so comparisons still work.
  return ParseDate(text).value_or(DateTime::Least());
}

const std::string& FeedPostModel::GetPlainCommentText() const {
  // Stripped at the first call and then kept, as the comment's text doesn't change in this model.
  if (!plainCommentText) plainCommentText = RichTextExtensions::RemoveHtmlTags(data.CommentText);
  return *plainCommentText;
}

DateTime FeedPostModel::GetCreatedAt() const {
  return ReadTime(data.CreatedAt);
}

bool FeedPostModel::IsUserPost() const {
  return data.ProfileId == ProfileManager::GetCurrentId();
}

bool FeedPostModel::IsLikedBy(const std::string& profileId) const {
  return std::ranges::count(data.LikedUserIds, profileId) > 0;
}

void FeedPostModel::SetLiked(const std::string& profileId, bool liked) {
  // Erasing first keeps an id from standing twice: liking a comment again leaves the count as it
  // was.
  std::erase(data.LikedUserIds, profileId);
  if (liked) data.LikedUserIds.push_back(profileId);
  Changed.Raise();
}

void FeedPostModel::AddReplies(int change) {
  data.ReplyCount = std::max(data.ReplyCount + change, 0);
  Changed.Raise();
}

CampaignStatus FeedPostModel::GetJourneyStatus() const {
  if (!data.Journey) return CampaignStatus::ComingSoon;
  const auto known = CampaignModel::CampaignStatusLookup.find(data.Journey->Status);
  return known == CampaignModel::CampaignStatusLookup.end() ? CampaignStatus::ComingSoon : known->second;
}

bool FeedPostModel::HasBeenViewed() const {
  // Last viewed at 10:00 with activity at 10:05 means unviewed; equal times count as viewed.
  return wasOpened || !data.Activity ||
         ReadTime(data.Activity->LastViewedAt) >= ReadTime(data.Activity->LastActivityAt);
}

void FeedPostModel::MarkAsViewed() {
  wasOpened = true;
  Changed.Raise();
}

std::vector<FeedPost> PostsIn(const FeedData& page) {
  std::map<std::string, std::shared_ptr<ProfileModel>> authors;
  for (const auto& [id, record] : page.ProfileDataDictionary) {
    if (!record) continue;
    // The id comes from the map's key and is written through the pointer into the page's own
    // record.
    record->Id = id;
    authors[id] = std::make_shared<ProfileModel>(*record);
  }
  std::vector<FeedPost> posts;
  for (const FeedPostData& record : page.FeedPosts) {
    // A missing author gets an empty entry here, filled below, so further comments by the same
    // profile share one model.
    std::shared_ptr<ProfileModel>& author = authors[record.ProfileId];
    if (!author) author = std::make_shared<ProfileModel>(ProfileData{.Id = record.ProfileId});
    posts.push_back(std::make_shared<FeedPostModel>(record, author));
  }
  return posts;
}
}  // namespace Corvid
