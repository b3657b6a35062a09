// ArcadeService: the client of the arcade. Only ArcadeManager calls it.
#pragma once
#include "app/Corvid.h"
#include "app/net/Service.h"
#include "app/net/UntypedReply.h"
#include "app/rewards/wheel/ArcadeData.h"

namespace Corvid {
class ArcadeService : public Service<ArcadeService> {
 public:
  // None when the call failed. The caller tells the user.
  Task<std::optional<ArcadeFindResponse>> FindAvailableAsync(std::string profileId);
  // None when the call failed, of which the user has been told.
  Task<std::optional<TicketWalletResponse>> GetTicketWallet(std::string profileId);
  // The caller deals with a refusal too.
  Task<Reply<ArcadePlayResponse>> PlayAsync(std::string profileId, std::string instanceId);
};
}  // namespace Corvid
