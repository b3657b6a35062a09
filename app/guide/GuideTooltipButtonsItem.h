// GuideTooltipButtonsItemBase: gives the buttons of a step's tooltip what they do.
#pragma once
#include "app/Corvid.h"
#include "app/guide/GuideBlueprintSO.h"
#include "engine/scene/Component.h"

namespace Corvid {
class GuideTooltipButtonsItemBase : public Component {
 public:
  // Whether this stands on the element that the step is about.
  virtual bool CheckItemType() { return true; }

 protected:
  void OnStarted() override;

  std::shared_ptr<GuideBlueprintSO> GuideStepBlueprint;
  std::vector<std::function<void()>> buttonActions;  // in the order of the buttons
};

// Asks whether the user wants to hear of the next mystery box. The choice is reported with the step; nothing
// is asked of the device.
class GuidePushNotificationButtonsItem final : public GuideTooltipButtonsItemBase {
 public:
  static constexpr const char *PUSH_NOTIFICATION_OPT_IN = "push_notification_opt_in",
                              *PUSH_NOTIFICATION_OPT_OUT = "push_notification_opt_out";

  bool CheckItemType() override;

 private:
  void OnStarted() override;
  void RequestAuthorization() { GuideStepBlueprint->AnalyticsActionEvent = PUSH_NOTIFICATION_OPT_IN; }
  void DoNotRequestAuthorization() { GuideStepBlueprint->AnalyticsActionEvent = PUSH_NOTIFICATION_OPT_OUT; }
};
}  // namespace Corvid
