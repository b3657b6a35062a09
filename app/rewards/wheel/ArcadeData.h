// The wire records of the arcade: a wheel of prizes made for the user, and what its plays cost.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/models/CollectibleDefinitionDTO.h"
#include "app/net/Response.h"
#include "app/profile/customization/CustomizationData.h"
#include "app/rewards/Redeemable.h"
#include "app/rewards/RedemptionResponse.h"
#include "app/store/CurrencyCostData.h"
#include "engine/base/text/DateTime.h"

namespace Corvid {
struct PrizeData {
  bool Claimed = false;
  RedeemableData Redeemable;
};

struct ArcadeDefinition {
  std::vector<CurrencyCostData> PlayCost;  // by the number of prizes that are claimed; in tickets
};

struct ArcadeInstanceData {
  std::string Id, App, ProfileId, Status;
  DateTime ExpireTime;
  std::vector<PrizeData> Prizes;  // by their places
  std::string ArcadeDefinitionId;
  Corvid::ArcadeDefinition ArcadeDefinition;
  DateTime CreateTime, ModifyTime;
};

struct TicketData {
  int Max = 0, Level = 0, Number = 0, CommitNumber = 0;
  int ArcadeEnergy = 0;  // earned with videos; pays like tickets
  DateTime NextUpdateTS;
};

// How the wallet fills up by itself.
struct ArcadeConfigData {
  DateTime ModifiedAt, CreatedAt;
  std::string Id, App;
  int MaxWallet = 0;
  int DripInterval = 0;  // seconds
  int DripAmount = 0;
};

struct ArcadeFindResponse {
  std::optional<Corvid::ArcadeInstanceData> ArcadeInstanceData;
  OrderedMap<std::string, CollectibleRecord> CardsMap;
  PackDefinitionsById PackMap;
  OrderedMap<std::string, CustomizationDefinitionData> CustomizationMap;
  int MaxAdsPerDay = 0, AdsWatchedLast24Hours = 0;
};

struct ArcadePlayResponse {
  std::optional<Corvid::ArcadeInstanceData> ArcadeInstanceData;
  std::optional<RedemptionResponseData> RedeemableResponse;
  int PrizeIndex = 0;
  std::optional<Corvid::TicketData> TicketData;
};

struct TicketWalletResponse {
  std::optional<Corvid::TicketData> TicketData;
  std::optional<Corvid::ArcadeConfigData> ArcadeConfigData;
};
}  // namespace Corvid
