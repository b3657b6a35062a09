// SetCollectionManager: the one way into a set, for screens, links and buttons.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/sets/SetDetailInitializationData.h"

namespace Corvid {
class SetCollectionManager {
 public:
  // When `data` has no set, the one with this id is fetched first.
  // Ends when the screen was asked for, or the user was told why not.
  static Task<> OpenSetDetails(SetDetailInitializationData data, std::string setId = {},
                               bool clearStack = false);
  static void NavigateToSetDetails(SetDetailInitializationData data, bool clearStack);
  static void ShowInvalidSet();
};
}  // namespace Corvid
