// What the list of curated collections is opened for.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
enum class CuratedCollectionsMode {
  INVALID,
  USER_COLLECTIONS,
  ADD_COLLECTIBLE,
  ALL_COLLECTIONS,
  SELECT_COLLECTION
};
}  // namespace Corvid
