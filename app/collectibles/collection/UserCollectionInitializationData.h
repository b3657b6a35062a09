// What a collector's cards are opened with.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
struct UserCollectionInitializationData {
  std::string profileId;
};
}  // namespace Corvid
