// AnnouncementSpotlightData: an announcement on the home page, and whom it tells what the user did with it.
#pragma once
#include "app/home/sections/announcements/AnnouncementModel.h"
#include "app/home/sections/spotlight/FeatureSpotlightData.h"

namespace Corvid {
struct AnnouncementSpotlightData : FeatureSpotlightData {
  using IdHandler = Handler<void(const std::string& id)>;
  using PageHandler = Handler<void(const std::string& id, int page)>;

  std::shared_ptr<const AnnouncementModel> Data;
  IdHandler OnDismiss;
  PageHandler OnPositiveAction, OnNegativeAction;
};

struct EmailOptInSpotlightData : AnnouncementSpotlightData {};

struct RateAndReviewSpotlightData : AnnouncementSpotlightData {
  IdHandler OnRateAndReview;
  Handler<void(const std::string& id, const std::string& key)> OnSendFeedback;
};
}  // namespace Corvid
