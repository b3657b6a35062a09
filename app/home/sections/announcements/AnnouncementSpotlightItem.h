// AnnouncementSpotlightItem: holds the panel of one announcement.
#pragma once
#include "app/home/sections/announcements/AnnouncementSpotlightPanel.h"
#include "app/home/sections/spotlight/FeatureSpotlightItem.h"

namespace Corvid {
class AnnouncementSpotlightItem final : public SpotlightItemOf<AnnouncementSpotlightData> {
  void Fill() override;

  std::vector<Ref<AnnouncementSpotlightPanel>> panelTemplates;  // by the announcement's type
  Ref<SceneObject> panelAttach;

  Ref<AnnouncementSpotlightPanel> panel;
};
}  // namespace Corvid
