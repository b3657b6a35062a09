// ICuratedCollectionsService: the road to the collections that users put together, and what it tells of one.
#pragma once
#include "app/net/ServiceResult.h"

namespace Corvid {
class ICollectionInfo {
 public:
  virtual ~ICollectionInfo() = default;
  virtual const std::string& GetId() const = 0;
  virtual const std::string& GetName() const = 0;
};

class ICollectionDetailedInfo : public ICollectionInfo {};

RESULT_CODES(GetCollectionsResultCode, NOT_EXISTS, UNREGISTERED, FORBIDDEN, COMING_SOON)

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
