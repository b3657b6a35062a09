// CuratedCollectionsService: the client of the curated collections. It keeps nothing: each call asks anew.
#pragma once
#include "app/core/startup/IStartupSystemAsync.h"
#include "app/social/curated/ICuratedCollectionsService.h"
#include "engine/base/Singleton.h"

namespace Corvid {
// Creating and duplicating share CreateCollectionResultCode, and the two collection reads share
// GetCollectionsResultCode, so a change to either enum reaches the callers of two methods.
class CuratedCollectionsService final : public StartupSingleton<CuratedCollectionsService>,
                                        public ICuratedCollectionsService,
                                        public IStartupSystemAsync {
 public:
  // 12012 lies outside the run from 13120 to 13124, so a range check on that run alone would miss
  // the inappropriate name.
  static constexpr int ERROR_CODE_DUPLICATE_NAME = 13120, ERROR_CODE_INVALID_NAME = 13121,
                       ERROR_CODE_ABOVE_MAX_CURATED_COLLECTIONS = 13122,
                       ERROR_CODE_ABOVE_MAX_COLLECTIBLES_PER_CC = 13123,
                       ERROR_CODE_CURATED_COLLECTIONS_LIMIT_IMPOSED = 13124,
                       ERROR_CODE_INAPPROPRIATE_CURATED_COLLECTION_NAME = 12012;

  // True where the edition has curated collections.
  std::optional<bool> IsEnabled() const override;
  // Awaits nothing and loads nothing; co_return is what turns the body into a coroutine that
  // yields true.
  Task<bool> StartupAsync() override { co_return true; }

  // These defaults serve calls made through this class. A call through ICuratedCollectionsService
  // takes the defaults declared there, so the two must be kept alike.
  Task<ServiceResult<Info, CreateCollectionResultCode>> CreateCollection(std::string name,
                                                                         std::string featuredCollectibleId,
                                                                         Texts collectibleDefinitionIdList,
                                                                         Texts tags = {}) override;
  // A default stop_token has no stop state behind it, so a call that leaves it out can't be
  // cancelled through it.
  Task<ServiceResult<CollectionsInfo, GetCollectionsResultCode>> GetCollectionsInfo(
      int page, int pageCount, std::string profileId, std::string search, std::vector<JsonMap> sorts,
      JsonMap filter, std::stop_token cancellationToken = {}) override;
  Task<ServiceResult<std::vector<DetailedInfo>, GetCollectionsResultCode>> GetCollectionsDetailedInfo(
      Texts collectionIdList, std::stop_token cancellationToken = {}) override;
  // Cards travel as a difference in two lists, but name and featured card are plain strings, so
  // the caller passes a value for both even when only cards change.
  Task<ServiceResult<DetailedInfo, UpdateCollectionResultCode>> UpdateCollection(
      std::string collectionId, std::string name, std::string featuredCollectibleId, Texts collectiblesToAdd,
      Texts collectiblesToRemove) override;
  Task<ServiceResult<Info, CreateCollectionResultCode>> DuplicateCollection(std::string collectionId,
                                                                            std::string name) override;
  // The flag is the wanted state, not a toggle.
  Task<ServiceResult<bool, LikeCollectionResultCode>> LikeCollection(std::string collectionId,
                                                                     bool like) override;
  Task<ServiceResult<Texts, GetCollectionLikersResultCode>> GetCollectionLikers(
      std::string collectionId, std::stop_token cancellationToken = {}) override;
  // A single bool is the payload for the whole list, with no answer per id.
  Task<ServiceResult<bool, DeleteCollectionsResultCode>> DeleteCollections(Texts collectionIdList) override;
};
}  // namespace Corvid
