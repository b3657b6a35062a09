// What the list of curated collections, and the screen of one, are opened with.
#pragma once
#include "app/routes/LayoutDefinitions.h"

namespace Corvid {
enum class CuratedCollectionsMode {
  INVALID,
  USER_COLLECTIONS,
  ADD_COLLECTIBLE,
  ALL_COLLECTIONS,
  SELECT_COLLECTION
};

struct CuratedCollectionsInitializationData {
  CuratedCollectionsMode Mode = CuratedCollectionsMode::INVALID;
  std::string ProfileId;  // whose collections are listed; empty: everybody's
  // For the modes in which the user chooses a collection: the card that it is to take, if any, and who is
  // told.
  std::shared_ptr<CollectibleModel> CollectibleToAdd;
  std::function<void(std::shared_ptr<ICollectionDetailedInfo>)> OnAdded;
  std::function<void(std::shared_ptr<ICollectionInfo>)> OnSelected;
  std::function<void()> OnCancelled;
};

struct CuratedCollectionInitializationData {
  std::string ProfileId;  // the owner, as far as the opener knows
  std::string CollectionId;
  LayoutDefinitions::CuratedCollectionScreenInitMode InitMode =
      LayoutDefinitions::CuratedCollectionScreenInitMode::VIEW;
};
}  // namespace Corvid
