/*
 * Shows the page that AnnouncementManager holds for this panel's `id`. A new page is saved first
 * and then shown.
 */
#include "app/home/announcements/AnnouncementSpotlightPanel.h"

#include "app/engagement/announcements/AnnouncementManager.h"

namespace Corvid {
void AnnouncementSpotlightPanel::SetToCurrentState() {
  UpdateState(AnnouncementManager::Instance()->GetAnnouncementState(id));
}

void AnnouncementSpotlightPanel::SetState(int page) {
  AnnouncementManager::Instance()->SaveAnnouncementState(id, page);
  UpdateState(page);
}
}  // namespace Corvid
