// CraftingService: the client of the crafting servers. CraftingManager is its one caller.
#pragma once
#include "app/crafting/CraftingData.h"
#include "app/net/ResponseInfo.h"
#include "app/net/Service.h"
#include "app/rewards/RedemptionResponse.h"

namespace Corvid {
struct CraftingHubGetResponse {
  Corvid::CraftingHubInstanceData CraftingHubInstanceData;
  CraftingProgressById CraftingProgressData;
};
struct CraftingStartResponse {
  CurrentCraftData CurrentCraft;
  CraftingProgressById CraftingProgressData;
};
struct CraftingSkipResponse {
  CurrentCraftData Craft;
};
struct CraftingClaimResponse {
  std::optional<CurrentCraftData> Craft;  // none: it was the last time
  std::optional<RedemptionResponseData> RedemptionResult;
  CraftingProgressById CraftingProgressData;
};

class CraftingService : public Service<CraftingService> {
 public:
  // The refusal of what can't be started, skipped or claimed as the craft stands.
  static constexpr int CRAFT_NOT_READY = 13002;

  Task<Reply<CraftingHubGetResponse>> FetchCraftingHubAsync(std::stop_token token = {});
  // `inputs` are the cards that go in, by their ids.
  Task<Reply<CraftingStartResponse>> StartCraftAsync(std::string craftId, CountsById inputs);
  // `cost`: the gems that the user was shown.
  Task<Reply<CraftingSkipResponse>> SkipCraftAsync(std::string craftId, int cost);
  Task<Reply<CraftingClaimResponse>> ClaimCraftAsync(std::string craftId);
  Task<std::optional<int>> GetClaimableCraftsCountOnly();

  // Tells the user why a call has failed. False when it hasn't.
  static bool CheckForCraftingErrors(const ResponseInfo& reply);
};
}  // namespace Corvid
