// SampleRewards: something to celebrate that nobody has granted, named by ids of the sample data.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/sets/SetData.h"
#include "app/rewards/celebration/RedemptionCelebrationData.h"

namespace Corvid {
struct SampleContainer {
  std::vector<std::string> Cards;
  std::string Key = "none", Picture, Material;
};

struct SampleVariant {
  VariantSummaryData Summary;
  int Before = 0;
};

struct SampleRewards {
  std::vector<SampleContainer> Containers;
  int Coins = 0, Gems = 0;
  std::vector<std::string> Avatars, Trophies;
  std::vector<SampleVariant> Variants;

  // Things that the servers don't know are left out.
  static Task<RedemptionCelebrationData> Fetch(SampleRewards rewards);
  static std::string GetCampaignPicture();
};
}  // namespace Corvid
