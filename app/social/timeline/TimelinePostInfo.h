// TimelinePostInfo: a post as the server tells of it.
#pragma once
#include "app/net/Request.h"
#include "app/social/timeline/ITimelinePostInfo.h"

namespace Corvid {
// Holds one post as the server sent it, beside its author, and answers the post interface from
// both. The structs are plain records that are filled from the server's data; the class adds the
// item list and the first like state, both derived when it is built. After that only SetLiked
// changes anything.
struct TimelinePostLiker {
  std::string ProfileId, UserName, AvatarId;
};

// Handed over apart from the post, whose own record names the writer only by profile id.
struct TimelinePostAuthor {
  std::string UserName, AvatarId;
  double TraderRating = 0, CollectionValueTotal = 0;
};

struct TimelinePostData {
  std::string Id, ProfileId;
  DateTime CreatedAt, ModifiedAt;
  // SetLiked moves this together with LikedByMe.
  int LikerCount = 0;
  std::string Text;
  std::vector<std::string> CollectibleDefinitionIds;  // older posts have these in place of the items
  std::vector<JsonMap> Items;
  std::string CuratedCollectionId;
  std::optional<int> TotalNumber;
  // The server's word for the kind, which GetType translates.
  std::string ListType;
  std::vector<TimelinePostLiker> MostRecentLikers;  // the latest first
  bool LikedByMe = false;
};

class TimelinePostInfo final : public ITimelinePostInfo {
 public:
  explicit TimelinePostInfo(TimelinePostData post, TimelinePostAuthor writer = {});

  // These write a post as the server takes it.
  static std::string GetListType(TimelinePostInfoType type);
  // Gives a map of one entry, id to kind. The number of copies isn't written.
  static JsonMap WriteItem(const RedeemableItemData& item);

  // The getters that return references point into this object, so they hold only while it lives.
  const std::string& GetText() const override { return info.Text; }
  const std::vector<RedeemableItemData>& GetItems() const override { return items; }
  const std::string& GetCuratedCollectionId() const override { return info.CuratedCollectionId; }
  std::optional<int> GetTotalNumber() const override;
  TimelinePostInfoType GetType() const override;

  const std::string& GetId() const override { return info.Id; }
  const std::string& GetProfileId() const override { return info.ProfileId; }
  DateTime GetCreateTime() const override { return info.CreatedAt; }
  DateTime GetUpdateTime() const override { return info.ModifiedAt; }

  bool IsLiked() const override { return info.LikedByMe; }
  int GetLikeCount() const override { return info.LikerCount; }
  // These three look up the liker at each call, so they follow SetLiked. They return copies
  // because the liker is a temporary.
  std::string GetRecentLikeProfileId() const override { return GetRecentLiker().ProfileId; }
  std::string GetRecentLikeName() const override { return GetRecentLiker().UserName; }
  std::string GetRecentLikeAvatarId() const override { return GetRecentLiker().AvatarId; }
  bool SetLiked(bool isLiked) override;

  const std::string& GetUserName() const override { return author.UserName; }
  const std::string& GetAvatarId() const override { return author.AvatarId; }
  double GetCollectionScore() const override { return author.CollectionValueTotal; }
  double GetTradeScore() const override { return author.TraderRating; }

 private:
  TimelinePostLiker GetRecentLiker() const;

  // Must stay declared before items and initiallyLikedByMe, which are initialized from it.
  TimelinePostData info;
  TimelinePostAuthor author;
  std::vector<RedeemableItemData> items;
  // The like state at construction. It stays as it was, to tell a fresh change from what the
  // server knew.
  bool initiallyLikedByMe;
};
}  // namespace Corvid
