// What a collection, and each of its lists, is set up with.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/cards/CollectibleCreationData.h"
#include "app/collectibles/collection/CollectibleDataController.h"
#include "app/collectibles/detail/CollectibleDetailModeData.h"
#include "app/net/Request.h"

namespace Corvid {
struct CollectionInitializationData {
  std::string type;   // one of ScreenTypes: it decides on the binder's mode, categories, sorts and filters
  int pageCount = 0;  // 0: the usual
  std::string profileId;           // empty: the signed-in user's
  std::string otherUserProfileId;  // whose binder is asked while the filter "they_need" is on
  JsonMap permanentFiltersDict;

  // What holds until the user has chosen. Sorts and filters go by their English labels.
  std::optional<std::string> defaultSortName;
  std::vector<std::string> defaultFilterNames;
  std::optional<std::string> defaultCategoryName;
  std::optional<std::string> defaultCategoryFilterKey;  // the page to open at
  bool retainCategoryFilterKey = false;                 // the collection opens at the page seen last

  std::string categoryNameOverride;      // the name that all pages get
  std::string saveSortFilterFeatureKey;  // keeps the choices of one feature apart from those of others

  CollectibleCreationData collectibleCreationData{.AllowRotation = true};
  CollectibleDetailModeData collectibleDetailMode;
  // Null: the collection makes one of its own.
  std::shared_ptr<CollectibleDataController> collectibleDataController;
};

struct CollectionListInitializationData {
  std::string profileId;           // empty: the signed-in user's
  std::optional<double> position;  // 1 is the top, as is no position
  CollectibleDetailModeData modeData;
};
}  // namespace Corvid
