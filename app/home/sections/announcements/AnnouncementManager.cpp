/*
 * Joins the list of announcements from the service with what the tracker remembers under their
 * ids. The manager keeps no copy of either, so a dismissal that was saved shows in the very next
 * GetAnnouncements.
 */
#include "app/home/sections/announcements/AnnouncementManager.h"

#include "app/core/config/ConfigManager.h"
#include "app/core/config/ConfigSection.h"
#include "app/home/sections/announcements/AnnouncementService.h"
#include "app/home/sections/announcements/AnnouncementTracker.h"

namespace Corvid {
Task<bool> AnnouncementManager::StartupAsync() {
  // Startup prepares the tracker, on which the four getters and setters below rely.
  AnnouncementTracker::Instance()->Init();
  co_return true;
}

Announcements AnnouncementManager::GetAnnouncements() const {
  // Where the setting is missing, the default of false applies and the list is empty.
  if (!ConfigManager::Get(ConfigSection::UI, "Announcements", false)) return {};
  Announcements shown = AnnouncementService::Instance()->FetchAnnouncements();
  std::erase_if(shown, [&](const auto& announcement) { return GetAnnouncementDismissed(announcement->Id); });
  return shown;
}

bool AnnouncementManager::GetAnnouncementDismissed(const std::string& id) const {
  // The tracker calls this the visible state, but true means dismissed here.
  // SaveAnnouncementDismissed writes it in the same sense, so the two must change together.
  return AnnouncementTracker::Instance()->GetVisibleState(id);
}

void AnnouncementManager::SaveAnnouncementDismissed(const std::string& id, bool isDismissed) {
  AnnouncementTracker::Instance()->SaveVisibleState(id, isDismissed);
}

int AnnouncementManager::GetAnnouncementState(const std::string& id) const {
  return AnnouncementTracker::Instance()->GetState(id);
}

void AnnouncementManager::SaveAnnouncementState(const std::string& id, int page) {
  AnnouncementTracker::Instance()->SaveState(id, page);
}
}  // namespace Corvid
