// ITimelinePostBaseInfo: what a post on the collectors' timeline says. ITimelinePostInfo: a post that stands
// there, with its author and its likes.
#pragma once
#include <boost/describe/enum.hpp>

#include "app/Corvid.h"
#include "app/rewards/panel/RedeemableItemData.h"
#include "engine/base/text/DateTime.h"

namespace Corvid {
BOOST_DEFINE_ENUM_CLASS(TimelinePostInfoType, Regular, WishList, TradeList, Curated)

class ITimelinePostBaseInfo {
 public:
  virtual ~ITimelinePostBaseInfo() = default;
  virtual const std::string& GetText() const = 0;
  virtual const std::vector<RedeemableItemData>& GetItems() const = 0;
  virtual const std::string& GetCuratedCollectionId() const = 0;
  // How many items the post stands for: a list may hold more than a post carries.
  virtual std::optional<int> GetTotalNumber() const = 0;
  virtual TimelinePostInfoType GetType() const = 0;

  // The ids of all items that are cards.
  std::vector<std::string> GetCollectibleIds() const;
};

class ITimelinePostInfo : public ITimelinePostBaseInfo {
 public:
  virtual const std::string& GetId() const = 0;
  virtual const std::string& GetProfileId() const = 0;
  virtual DateTime GetCreateTime() const = 0;
  virtual DateTime GetUpdateTime() const = 0;

  virtual bool IsLiked() const = 0;  // by the signed-in user
  virtual int GetLikeCount() const = 0;
  // These are about the latest liker. All may be empty.
  virtual std::string GetRecentLikeProfileId() const = 0;
  virtual std::string GetRecentLikeName() const = 0;
  virtual std::string GetRecentLikeAvatarId() const = 0;
  // Changes the like only in this record: the server is told apart. False when the record had it so already.
  virtual bool SetLiked(bool isLiked) = 0;
  Engine::Event<> LikeChanged;

  // These are about the post's author. They are empty or 0 for a post that was only just written.
  virtual const std::string& GetUserName() const = 0;
  virtual const std::string& GetAvatarId() const = 0;
  virtual double GetCollectionScore() const = 0;
  virtual double GetTradeScore() const = 0;
};
}  // namespace Corvid
