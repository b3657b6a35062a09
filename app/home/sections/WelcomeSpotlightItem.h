// WelcomeSpotlightItem: the greeting itself.
#pragma once
#include "app/home/sections/WelcomeSpotlightController.h"
#include "app/home/sections/spotlight/FeatureSpotlightItem.h"

namespace Corvid {
class WelcomeSpotlightItem final : public SpotlightItemOf<WelcomeSpotlightData> {
  void OnCreated() override;
  // Nothing from the record is displayed, so there is nothing to fill in.
  void Fill() override {}
  void GoToHowToArticles();
  // The handler is looked up at the click, so the record must be set by then.
  void OnHideClicked() { GetData()->OnHideWelcomeSpotlight(); }

  Ref<Button> gettingStartedButton, hideWelcomeAnnouncementButton;
};
}  // namespace Corvid
