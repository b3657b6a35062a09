// AnnouncementSpotlightController: asks the user something now and then: whether they like the app, whether
// they want mail. An announcement goes once it is answered or dismissed, and the section with the last one.
#pragma once
#include "app/home/sections/announcements/AnnouncementSpotlightData.h"
#include "app/home/sections/spotlight/FeatureSpotlightView.h"

namespace Corvid {
class AnnouncementSpotlightController final : public Component {
 public:
  static constexpr int VisibleItemCount = 1;

 private:
  void OnCreated() override;
  void OnEnabled() override { FetchAnnouncements(); }
  void SetVisible(bool visible);
  void FetchAnnouncements();
  void RemoveAnnouncement(const std::string& id);

  void OnRateAndReview(const std::string& id);
  void OnSendFeedback(const std::string& id, const std::string& key);
  void OnDismiss(const std::string& id);
  void OnPositiveAction(const std::string& id, int page);
  void OnNegativeAction(const std::string& id, int page);

  Ref<FeatureSpotlightView> view;  // hidden by itself, while this component goes on
};
}  // namespace Corvid
