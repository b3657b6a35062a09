// Sets as the server sends them. A set is released in waves, a wave has variants, a variant names its cards.
#pragma once
#include "app/Corvid.h"
#include "app/rewards/awards/AwardModel.h"

namespace Corvid {
// What sets, waves and variants have in common.
struct SetLevelData {
  std::string id;
  std::string publish_status;
  std::string name;
  std::string modified_at, created_at;
};

struct WaveData : SetLevelData {
  std::string set_id;
};

struct SetData : SetLevelData {
  std::string image;
  std::string year;
  std::string app;
  std::vector<WaveData> waves;
  std::string Description;
};

struct VariantData : SetLevelData {
  std::string wave_id;
  std::vector<std::string> card_ids;
  int total_collectibles = 0, owned_collectibles = 0;
  std::vector<AwardData> AwardsData;
};

struct VariantSummaryData {
  std::string SetId, SetName, SetImage;
  std::string WaveId, WaveName;  // empty for a set without named waves
  std::string VariantId, VariantName;
  int MaxCardCount = 0, OwnedCount = 0;
};
}  // namespace Corvid
