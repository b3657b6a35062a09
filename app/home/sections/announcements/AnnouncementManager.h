// AnnouncementManager: the announcements to show on the home page, and what the user has done with each. They
// are shown only where the setting UI/Announcements is on.
#pragma once
#include "app/core/startup/IStartupSystemAsync.h"
#include "app/home/sections/announcements/AnnouncementModel.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class AnnouncementManager final : public StartupSingleton<AnnouncementManager>, public IStartupSystemAsync {
 public:
  Task<bool> StartupAsync() override;

  // All announcements but those that were dismissed.
  Announcements GetAnnouncements() const;

  bool GetAnnouncementDismissed(const std::string& id) const;
  void SaveAnnouncementDismissed(const std::string& id, bool isDismissed);
  // The page on which the announcement was left, 0 at first.
  int GetAnnouncementState(const std::string& id) const;
  void SaveAnnouncementState(const std::string& id, int page);
};
}  // namespace Corvid
