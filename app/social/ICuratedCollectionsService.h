// ICuratedCollectionsService: the road to the collections that users put together, and what it tells of one.
#pragma once
#include "app/net/ServiceResult.h"
#include "engine/base/Enum.h"

namespace Corvid {
class ICollectionInfo {
 public:
  virtual ~ICollectionInfo() = default;
  virtual const std::string& GetId() const = 0;
};

class ICollectionDetailedInfo : public ICollectionInfo {};

enum class GetCollectionsResultCode {
  UNKNOWN_ERROR = -1,
  SUCCESS,
  CANCELLED,
  UNDER_MAINTENANCE,
  NO_INTERNET,
  CLOCK_ERROR,
  NOT_EXISTS,
  UNREGISTERED,
  FORBIDDEN,
  COMING_SOON
};
BOOST_DESCRIBE_ENUM(GetCollectionsResultCode, UNKNOWN_ERROR, SUCCESS, CANCELLED, UNDER_MAINTENANCE,
                    NO_INTERNET, CLOCK_ERROR, NOT_EXISTS, UNREGISTERED, FORBIDDEN, COMING_SOON)

class ICuratedCollectionsService {
 public:
  using DetailedInfoResult =
      ServiceResult<std::vector<std::shared_ptr<ICollectionDetailedInfo>>, GetCollectionsResultCode>;

  // In the server's order. NOT_EXISTS unless all of them are there.
  virtual Task<DetailedInfoResult> GetCollectionsDetailedInfo(std::vector<std::string> collectionIdList,
                                                              std::stop_token cancellationToken = {}) = 0;

 protected:
  ~ICuratedCollectionsService() = default;
};
}  // namespace Corvid
