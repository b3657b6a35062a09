// CampaignFeedController: what collectors say about a campaign, the second tab of its journey.
#pragma once
#include "app/Corvid.h"
#include "app/ui/navigation/IInitializer.h"
#include "engine/scene/Component.h"

namespace Corvid {
class RegularFeedController;

class CampaignFeedController final : public Component, public ITypedInitializer<std::string> {
 public:
  void Initialize(const std::string& journeyId) override;

 private:
  Ref<RegularFeedController> feedController;
};
}  // namespace Corvid
