// AnnouncementSpotlightPanel: one announcement, which the user goes through page by page. It opens on the
// page where they left it.
#pragma once
#include "app/home/sections/announcements/AnnouncementSpotlightData.h"
#include "engine/scene/Component.h"

namespace Corvid {
class AnnouncementSpotlightPanel : public Component {
 public:
  virtual void Init(const std::shared_ptr<AnnouncementSpotlightData>& record) = 0;

 protected:
  void SetToCurrentState();
  void SetState(int page);
  virtual void UpdateState(int page) = 0;

  std::string id;
};
}  // namespace Corvid
