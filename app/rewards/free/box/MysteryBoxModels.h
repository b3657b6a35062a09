// The mystery box: when the next one is ready, what it gave, and which sets it may draw from.
#pragma once
#include "app/rewards/RedemptionResponse.h"
#include "engine/base/records/Enum.h"

namespace Corvid {
struct MysteryBoxInfoModel {
  std::optional<DateTime> NextClaimableTime;
};

struct MysteryBoxClaimModel {
  std::string ContainerType;
  std::optional<DateTime> NextClaimableTime;
  std::optional<RedemptionResponseData> RedemptionResponse;
};

struct MysteryBoxDetailVariantsModel {
  std::string VariantID, VariantName;
  int MaxCardCount = 0, OwnedCollectibles = 0;
};
struct MysteryBoxDetailWavesModel {
  std::string WaveID, WaveName;
  std::vector<MysteryBoxDetailVariantsModel> Variants;
};
struct MysteryBoxDetailSummaryModel {
  std::string SetID, SetName, SetImage, SetDescription;
  std::vector<MysteryBoxDetailWavesModel> Waves;
};
struct MysteryBoxDetailModel {
  std::string ID, Description;
  std::vector<MysteryBoxDetailSummaryModel> Summaries;
};

// The first ends the reminder for a box, and the second asks for one.
struct MysteryBoxClaimedEvent {};
struct MysteryBoxReadyEvent {
  DateTime timeData;  // in UTC
};
}  // namespace Corvid
