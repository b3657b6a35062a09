// JourneyRedeemablesView: the rewards of a journey or of a part of it, each with where it comes from.
#pragma once
#include "app/campaigns/JourneyModel.h"
#include "engine/scene/Component.h"

namespace Corvid {
class RedeemableItemPanel;

class JourneyRedeemablesView final : public Component {
 public:
  Task<> ShowRedeemableListAsync(std::vector<CampaignRedeemable> rewards);
  Task<> ShowRedeemableListAsync(std::vector<RedeemableData> rewards);

 private:
  Ref<RedeemableItemPanel> redeemableItemPanel;
};
}  // namespace Corvid
