// ICollectionInfo: what the screens read of a curated collection, a showcase of cards that a collector has
// named. ICollectionDetailedInfo tells of its cards too.
#pragma once
#include "app/Corvid.h"
#include "engine/base/text/DateTime.h"

namespace Corvid {
class ICollectionInfo {
 public:
  virtual ~ICollectionInfo() = default;
  virtual const std::string& GetId() const = 0;
  virtual const std::string& GetOwnerProfileId() const = 0;
  virtual const std::string& GetName() const = 0;
  virtual DateTime GetUpdateTime() const = 0;
  virtual bool IsLiked() const = 0;  // by the signed-in user
  virtual int GetLikeCount() const = 0;
  virtual const std::string& GetFeaturedCollectibleId() const = 0;  // empty: no card is featured

  // Changes the like only in this record: the server is told apart. False when the record had it so already.
  virtual bool SetLiked(bool isLiked) = 0;
};

class ICollectionDetailedInfo : public ICollectionInfo {
 public:
  virtual int GetTotalCount() const = 0;
  virtual int GetOwnedCount() const = 0;               // by the signed-in user
  virtual std::optional<int> GetMaxCount() const = 0;  // the most cards that the collection may hold
  virtual const std::vector<std::string>& GetCollectibleIdList() const = 0;
};
}  // namespace Corvid
