// TooltipToggle: shows its tooltip when it is enabled, and hides whichever shows when it is disabled. Ready
// for tips that go with a panel.
#pragma once
#include "app/ui/tooltips/TooltipManager.h"

namespace Corvid {
class TooltipToggle : public Component {
 public:
  void OnEnabled() override;
  void OnDisabled() override { TooltipManager::Instance().Try(&TooltipManager::HideTooltips); }

 private:
  TooltipManager::Mode tooltipType = TooltipManager::Mode::None;
  Ref<TooltipBlueprint> blueprint;
  TooltipDisplaySettings displaySettings;
  std::string titleText, subtitleText;
  TrackerTooltipData trackerData;
};
}  // namespace Corvid
