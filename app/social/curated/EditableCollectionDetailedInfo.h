// EditableCollectionDetailedInfo: a collection as its owner is changing it. It reads as if the changes were
// made, and tells what they are; the server hears of them all at once.
#pragma once
#include "app/social/curated/ICollectionInfo.h"
#include "engine/base/OrderedMap.h"

namespace Corvid {
class CollectibleModel;

class EditableCollectionDetailedInfo final : public ICollectionDetailedInfo {
 public:
  using Card = std::shared_ptr<CollectibleModel>;
  using Cards = OrderedMap<std::string, Card>;  // by id

  explicit EditableCollectionDetailedInfo(std::shared_ptr<ICollectionDetailedInfo> original)
      : original(std::move(original)) {}

  const ICollectionDetailedInfo& GetOriginalValue() const { return *original; }
  const Cards& GetAddedCollectibleModels() const { return added; }
  const Cards& GetRemovedCollectibleModels() const { return removed; }
  bool HasChanges() const { return name || featuredCollectibleId || HasCollectiblesChanges(); }
  bool HasCollectiblesChanges() const { return !added.empty() || !removed.empty(); }

  // Answers whether the name has changed.
  bool SetName(const std::string& value);
  struct FeaturedChange {
    bool IsChanged = false, IsAdded = false;  // added: the card wasn't in the collection before
  };
  // Null clears the featured card.
  FeaturedChange SetFeaturedCollectibleId(const Card& card);
  // Both answer how many cards have changed.
  int AddCollectibles(const std::vector<Card>& cards);
  int RemoveCollectibles(const std::vector<Card>& cards);
  void DiscardChanges();

  const std::string& GetId() const override { return original->GetId(); }
  const std::string& GetOwnerProfileId() const override { return original->GetOwnerProfileId(); }
  const std::string& GetName() const override { return name ? *name : original->GetName(); }
  DateTime GetUpdateTime() const override { return original->GetUpdateTime(); }
  bool IsLiked() const override { return original->IsLiked(); }
  int GetLikeCount() const override { return original->GetLikeCount(); }
  bool SetLiked(bool isLiked) override { return original->SetLiked(isLiked); }
  const std::string& GetFeaturedCollectibleId() const override;
  int GetTotalCount() const override;
  int GetOwnedCount() const override;
  std::optional<int> GetMaxCount() const override { return original->GetMaxCount(); }
  // Removed cards are left out. Added ones come last, in the order in which they were added.
  const std::vector<std::string>& GetCollectibleIdList() const override;

 private:
  bool Holds(const std::string& id) const;  // whether the original holds the card
  bool Add(const Card& card);
  bool Remove(const Card& card);

  std::shared_ptr<ICollectionDetailedInfo> original;
  // These are set only while they differ from the original's.
  std::optional<std::string> name, featuredCollectibleId;
  Cards added, removed;
  mutable std::optional<std::vector<std::string>> cachedCollectibleIdList;
};
}  // namespace Corvid
