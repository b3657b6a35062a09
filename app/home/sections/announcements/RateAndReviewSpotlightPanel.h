// RateAndReviewSpotlightPanel: asks whether the user likes the app. Those who do are led to rate it, the
// others may say what they miss.
#pragma once
#include "app/home/sections/announcements/AnnouncementSpotlightPage.h"
#include "app/home/sections/announcements/AnnouncementSpotlightPanel.h"

namespace Corvid {
class RateAndReviewSpotlightPanel final : public AnnouncementSpotlightPanel {
 public:
  enum class Page { Front, LoveIt, HateIt };

  void Init(const std::shared_ptr<AnnouncementSpotlightData>& record) override;

 private:
  void UpdateState(int page) override;

  Ref<RateAndReviewSpotlightPage> frontPage, loveItPage;
  Ref<PollSpotlightPage> hateItPage;
};
}  // namespace Corvid
