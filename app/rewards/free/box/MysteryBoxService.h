// MysteryBoxService: the client of the mystery box. MysteryBoxManager is its one caller.
#pragma once
#include "app/net/ResponseInfo.h"
#include "app/net/Service.h"
#include "app/net/ServiceResult.h"
#include "app/rewards/free/box/MysteryBoxModels.h"

namespace Corvid {
class MysteryBoxService : public Service<MysteryBoxService> {
 public:
  enum class ClaimResultCode { SUCCESS, NOT_CLAIMABLE_YET, UNANSWERED, UNKNOWN_ERROR };
  using ClaimResult = ServiceResult<std::optional<MysteryBoxClaimModel>, ClaimResultCode>;

  Task<Reply<MysteryBoxInfoModel>> FetchMysteryBoxAsync();
  Task<ClaimResult> ClaimAsync();
  Task<Reply<MysteryBoxDetailModel>> FetchMysteryBoxDetailAsync();
};
}  // namespace Corvid
