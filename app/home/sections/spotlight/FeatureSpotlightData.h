// FeatureSpotlightData: what one entry of a home section shows, and whom it tells of a tap. Each section has
// its own.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
struct FeatureSpotlightData {
  virtual ~FeatureSpotlightData() = default;
};

using SpotlightRecord = std::shared_ptr<FeatureSpotlightData>;
using SpotlightRecords = std::vector<SpotlightRecord>;
}  // namespace Corvid
