// CollectionInfo and CollectionDetailedInfo: curated collections as the server tells of them.
#pragma once
#include "app/social/curated/ICollectionInfo.h"

namespace Corvid {
struct CollectionDefinition {
  std::string Id, OwnerProfileId, Name;
  std::string Featured;  // the id of the featured card; empty: there is none
  DateTime CreatedAt, ModifiedAt;
  int LikerCount = 0;
  bool LikedByMe = false;
  int TotalCount = 0, OwnedCount = 0;
  // Both limits are optional, so that a record without a limit stays distinct from one with a
  // limit of 0.
  std::optional<int> MaxCollectibles;  // the most cards in a collection
  std::optional<int> MaxCollections;   // the most collections of a collector
};

struct DetailedCollectionDefinition : CollectionDefinition {
  std::vector<std::string> CollectibleDefinitionIds;
};

// One set of getters serves the short and the detailed interface. `Definition` must have at least
// the fields of CollectionDefinition. The string getters return references into the record, so
// they hold no longer than this object does.
template <class Interface, class Definition>
class CollectionInfoOf : public Interface {
 public:
  explicit CollectionInfoOf(Definition record) : definition(std::move(record)) {}

  const std::string& GetId() const override { return definition.Id; }
  const std::string& GetOwnerProfileId() const override { return definition.OwnerProfileId; }
  const std::string& GetName() const override { return definition.Name; }
  DateTime GetUpdateTime() const override { return definition.ModifiedAt; }
  bool IsLiked() const override { return definition.LikedByMe; }
  int GetLikeCount() const override { return definition.LikerCount; }
  const std::string& GetFeaturedCollectibleId() const override { return definition.Featured; }

  // Returns true only if the state has changed, which tells the caller whether to redraw. Setting
  // the same state twice leaves the count alone: from 7 likes without the user's own,
  // SetLiked(true) gives 8, a second SetLiked(true) returns false and stays at 8, and
  // SetLiked(false) goes back to 7.
  bool SetLiked(bool isLiked) override {
    if (definition.LikedByMe == isLiked) return false;
    definition.LikedByMe = isLiked;
    definition.LikerCount += isLiked ? 1 : -1;
    return true;
  }

 protected:
  Definition definition;
};

using CollectionInfo = CollectionInfoOf<ICollectionInfo, CollectionDefinition>;

class CollectionDetailedInfo final
    : public CollectionInfoOf<ICollectionDetailedInfo, DetailedCollectionDefinition> {
 public:
  using CollectionInfoOf::CollectionInfoOf;

  int GetTotalCount() const override { return definition.TotalCount; }
  int GetOwnedCount() const override { return definition.OwnedCount; }
  std::optional<int> GetMaxCount() const override { return definition.MaxCollectibles; }
  const std::vector<std::string>& GetCollectibleIdList() const override {
    return definition.CollectibleDefinitionIds;
  }
};
}  // namespace Corvid
