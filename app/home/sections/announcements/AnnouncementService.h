// AnnouncementService: the announcements that come with the app. It asks no server.
#pragma once
#include "app/home/sections/announcements/AnnouncementModel.h"
#include "app/net/Service.h"

namespace Corvid {
class AnnouncementService final : public Service<AnnouncementService> {
 public:
  Announcements FetchAnnouncements() const;
};
}  // namespace Corvid
