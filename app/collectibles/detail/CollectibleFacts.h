// CollectibleFacts: what both the panel under a card and its info page say of it, in words.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class CollectibleModel;
}

namespace Corvid::CollectibleFacts {
inline constexpr char NoValueText[] = "-";

// How many copies there are, unless that is kept secret.
std::string InstanceCount(const CollectibleModel& card);
// For sale, sold out or coming soon.
std::string SaleState(const CollectibleModel& card);
}  // namespace Corvid::CollectibleFacts
