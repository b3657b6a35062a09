// ActivitySpotlightItem: the tile of one activity, with its badge. It is greyed while its feature is off for
// now.
#pragma once
#include "app/home/sections/ActivitySpotlightController.h"
#include "app/home/sections/spotlight/FeatureSpotlightItem.h"
#include "app/home/sections/spotlight/SpotlightIcon.h"
#include "app/ui/art/GradientColor.h"

namespace Corvid {
class ActivityRooster;

class ActivitySpotlightItem final : public SpotlightItemOf<ActivitySpotlightData> {
 private:
  void OnCreated() override;
  void Fill() override;
  void SetFeatureState();
  void SetLook(bool isGrey);
  void SetHeadingColor(float opacity);
  void OnViewClicked() { GetData()->OnActivity(GetData()->ActivityType); }

  Ref<Text> title;
  Ref<Picture> icon, backgroundIcon;
  Ref<Button> viewButton;
  Ref<ActivityRooster> activityRooster;  // may be unset
  // These lists go by the activity's number.
  std::vector<SpotlightIcon> typeIcons, greyTypeIcons;
  std::vector<GradientColor> headingTextColorGradients;
  std::vector<Color> headingTextColors;
  Sprite colorBackground, greyBackground;
  bool colorGradient = false;  // use the gradients in place of the plain colours
};
}  // namespace Corvid
