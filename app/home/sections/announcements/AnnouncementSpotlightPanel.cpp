/*
 * Reads and writes a panel's page through AnnouncementManager under id, so a subclass has to set
 * id before it calls either method.
 */
#include "app/home/sections/announcements/AnnouncementSpotlightPanel.h"

#include "app/home/sections/announcements/AnnouncementManager.h"

namespace Corvid {
void AnnouncementSpotlightPanel::SetToCurrentState() {
  UpdateState(AnnouncementManager::Instance()->GetAnnouncementState(id));
}

void AnnouncementSpotlightPanel::SetState(int page) {
  AnnouncementManager::Instance()->SaveAnnouncementState(id, page);
  UpdateState(page);
}
}  // namespace Corvid
