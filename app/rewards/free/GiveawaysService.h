// GiveawaysService: the client of the bonuses that a user gets once. GiveawaysManager is its one caller.
#pragma once
#include "app/net/Service.h"
#include "app/rewards/RedemptionResponse.h"

namespace Corvid {
struct BonusDefinitionData {
  std::string Id, App, Type, Status, InternalTag;
};

struct BonusInstanceData {
  std::string Id, App, ProfileId, BonusDefinitionId;
  std::optional<Corvid::BonusDefinitionData> BonusDefinitionData;

  static constexpr char TYPE_LOGIN[] = "login";
  bool IsSignupBonus() const { return BonusDefinitionData && BonusDefinitionData->Type == TYPE_LOGIN; }
};

class GiveawaysService : public Service<GiveawaysService> {
 public:
  // The bonuses that wait for the user. Empty when the call failed.
  Task<std::vector<BonusInstanceData>> FetchAllGiveaways();
  Task<std::optional<RedemptionResponseData>> ClaimBonus(std::string bonusId);
};
}  // namespace Corvid
