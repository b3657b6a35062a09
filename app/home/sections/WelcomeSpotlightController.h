// WelcomeSpotlightController: greets those who are new with a way to the articles on how to play. It goes
// after two weeks, or sooner if they hide it: then for good, on this device.
#pragma once
#include "app/home/sections/spotlight/FeatureSpotlightView.h"
#include "engine/base/text/DateTime.h"

namespace Corvid {
struct WelcomeSpotlightData : FeatureSpotlightData {
  Handler<void()> OnHideWelcomeSpotlight;
};

class WelcomeSpotlightController final : public Component {
 public:
  static constexpr int VisibleItemCount = 1;

  // Despite its name, this is true while the profile is younger than two weeks.
  static bool CheckIfProfileIsTwoWeeksOld(DateTime checkTime);

 private:
  void OnCreated() override;
  void HideWelcomeSpotlight();
  void ShowHideWelcomeSpotlightConfirmationPopup();

  Ref<FeatureSpotlightView> view;
};
}  // namespace Corvid
