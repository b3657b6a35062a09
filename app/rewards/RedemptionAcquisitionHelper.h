// RedemptionAcquisitionHelper: the one road that every grant takes. Its packs are opened, all of it is
// celebrated, and then the app hears of it by RedemptionAcquiredEvent and HoldingsChanged. It goes to its end
// whatever becomes of the caller.
//
// It leaves the profile alone. Claim (Claim.h) does the whole, from the request to the new balance.
#pragma once
#include "app/Corvid.h"
#include "app/rewards/RedemptionResponse.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class IPropertyFieldWrapper;

class RedemptionAcquisitionHelper : public Singleton<RedemptionAcquisitionHelper> {
 public:
  // False when there was nothing to celebrate, and when the user has left the celebration for another screen.
  // With `showOnlySummary` the caller has shown the reward itself, so only the progress of its sets follows.
  static Task<bool> AcquireAsync(std::optional<RedemptionResponseData> grant, bool showOnlySummary = false,
                                 std::shared_ptr<IPropertyFieldWrapper> theme = {});

 private:
  Task<bool> Acquire(std::optional<RedemptionResponseData> grant, bool showOnlySummary,
                     std::shared_ptr<IPropertyFieldWrapper> theme);
};
}  // namespace Corvid
