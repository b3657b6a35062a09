// EmailOptInSpotlightPanel: asks whether the user wants mail from the maker.
#pragma once
#include "app/home/sections/announcements/AnnouncementSpotlightPage.h"
#include "app/home/sections/announcements/AnnouncementSpotlightPanel.h"

namespace Corvid {
class EmailOptInSpotlightPanel final : public AnnouncementSpotlightPanel {
 public:
  enum class Page { Front };

  void Init(const std::shared_ptr<AnnouncementSpotlightData>& record) override;

 private:
  void UpdateState(int page) override { frontPage.Show(page == int(Page::Front)); }

  Ref<EmailOptInSpotlightPage> frontPage;
};
}  // namespace Corvid
