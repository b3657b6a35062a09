// ICuratedCollectionsService: the road to the collections that users put together. No operation throws.
#pragma once
#include "app/net/Request.h"
#include "app/net/ServiceResult.h"
#include "app/social/curated/ICollectionInfo.h"

namespace Corvid {
RESULT_CODES(CreateCollectionResultCode, INVALID_NAME, NAME_ALREADY_USED, INAPPROPRIATE_NAME,
             COLLECTIONS_CREATION_LIMITED, COLLECTIONS_LIMIT_EXCEEDED, COLLECTIBLES_LIMIT_EXCEEDED,
             UNREGISTERED, FORBIDDEN)
RESULT_CODES(GetCollectionsResultCode, NOT_EXISTS, UNREGISTERED, FORBIDDEN, COMING_SOON)
RESULT_CODES(UpdateCollectionResultCode, INVALID_NAME, NAME_ALREADY_USED, INAPPROPRIATE_NAME,
             COLLECTIBLES_LIMIT_EXCEEDED, UNREGISTERED, FORBIDDEN)
RESULT_CODES(LikeCollectionResultCode, NOT_EXISTS, UNREGISTERED, ALREADY_LIKED, FORBIDDEN)
RESULT_CODES(GetCollectionLikersResultCode, NOT_EXISTS, UNREGISTERED, FORBIDDEN)
RESULT_CODES(DeleteCollectionsResultCode, NOT_EXISTS, UNREGISTERED, FORBIDDEN)

// One page of a list of collections.
struct CollectionsInfo {
  std::vector<std::shared_ptr<ICollectionInfo>> Items;
  int TotalCount = 0;           // on all pages
  std::optional<int> MaxCount;  // the most collections that one collector may have
};

class ICuratedCollectionsService {
 public:
  using Texts = std::vector<std::string>;
  using Info = std::shared_ptr<ICollectionInfo>;
  using DetailedInfo = std::shared_ptr<ICollectionDetailedInfo>;

  virtual Task<ServiceResult<Info, CreateCollectionResultCode>> CreateCollection(
      std::string name, std::string featuredCollectibleId, Texts collectibleDefinitionIdList,
      Texts tags = {}) = 0;

  // Pages count from 1. Without a profile everybody's collections are listed.
  // Those of others need a featured card.
  virtual Task<ServiceResult<CollectionsInfo, GetCollectionsResultCode>> GetCollectionsInfo(
      int page, int pageCount, std::string profileId, std::string search, std::vector<JsonMap> sorts,
      JsonMap filter, std::stop_token cancellationToken = {}) = 0;

  // The collections come in the server's order. The answer is NOT_EXISTS unless all of them are there.
  virtual Task<ServiceResult<std::vector<DetailedInfo>, GetCollectionsResultCode>> GetCollectionsDetailedInfo(
      Texts collectionIdList, std::stop_token cancellationToken = {}) = 0;

  // Values that are empty stay as they are on the server.
  virtual Task<ServiceResult<DetailedInfo, UpdateCollectionResultCode>> UpdateCollection(
      std::string collectionId, std::string name, std::string featuredCollectibleId, Texts collectiblesToAdd,
      Texts collectiblesToRemove) = 0;

  virtual Task<ServiceResult<Info, CreateCollectionResultCode>> DuplicateCollection(std::string collectionId,
                                                                                    std::string name) = 0;
  virtual Task<ServiceResult<bool, LikeCollectionResultCode>> LikeCollection(std::string collectionId,
                                                                             bool like) = 0;
  // Answers the profile ids of those who like the collection.
  virtual Task<ServiceResult<Texts, GetCollectionLikersResultCode>> GetCollectionLikers(
      std::string collectionId, std::stop_token cancellationToken = {}) = 0;
  virtual Task<ServiceResult<bool, DeleteCollectionsResultCode>> DeleteCollections(
      Texts collectionIdList) = 0;

 protected:
  ~ICuratedCollectionsService() = default;
};
}  // namespace Corvid
