/*
 * Turns the manager's announcements into records for the view and reacts to what the user does
 * with them. Every enabling fetches the list again. Rating, feedback and dismissal are reported
 * and then go through RemoveAnnouncement, which saves the dismissal and rebuilds the list. Answers
 * on a page are only reported, and leave the list as it is.
 */
#include "app/home/sections/announcements/AnnouncementSpotlightController.h"

#include "app/core/config/GameConfig.h"
#include "app/core/settings/AppSettings.h"
#include "app/home/sections/announcements/AnnouncementManager.h"
#include "app/services/AnalyticsManager.h"
#include "engine/device/Browser.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(AnnouncementSpotlightController, FIELD(view))

using AnnouncementSpotlight = AnnouncementSpotlightController;

void AnnouncementSpotlightController::OnCreated() {
  view->Init("Home/SPOTLIGHT_ANNOUNCEMENTS", VisibleItemCount, {}, FeatureState::On);
  // Starts with the visibility that the last fetch left in the settings, until FetchAnnouncements
  // sets it by the actual list.
  SetVisible(AppSettings::isAnnouncementsVisible.GetValue());
}

void AnnouncementSpotlightController::SetVisible(bool visible) {
  // Saved on every change, so that the next OnCreated can start from it.
  AppSettings::isAnnouncementsVisible.SetValue(visible);
  view.Show(visible);
}

void AnnouncementSpotlightController::FetchAnnouncements() {
  SpotlightRecords records;
  // Generic, so that it takes both record types and sets the handlers they share. Handlers that
  // only one type has are set by the caller.
  const auto add = [&](const auto& record, const std::shared_ptr<const AnnouncementModel>& model) {
    record->Data = model;
    record->OnDismiss = {this, &AnnouncementSpotlight::OnDismiss};
    record->OnPositiveAction = {this, &AnnouncementSpotlight::OnPositiveAction};
    record->OnNegativeAction = {this, &AnnouncementSpotlight::OnNegativeAction};
    records.push_back(record);
  };
  const Announcements announcements = AnnouncementManager::Instance()->GetAnnouncements();
  for (const auto& model : announcements) {
    if (model->AnnouncementType == AnnouncementType::EmailOptIn)
      add(std::make_shared<EmailOptInSpotlightData>(), model);
    // Also passes over the opt-in model that was added just above; without this it would get a
    // second record, of the wrong type.
    if (model->AnnouncementType != AnnouncementType::RateAndReview) continue;
    const auto record = std::make_shared<RateAndReviewSpotlightData>();
    record->OnRateAndReview = {this, &AnnouncementSpotlight::OnRateAndReview};
    record->OnSendFeedback = {this, &AnnouncementSpotlight::OnSendFeedback};
    add(record, model);
  }
  view->SetData(records);
  SetVisible(!announcements.empty());
}

void AnnouncementSpotlightController::RemoveAnnouncement(const std::string& id) {
  // The dismissal has to be saved before the fetch, since the manager filters by it; otherwise the
  // announcement would come straight back.
  AnnouncementManager::Instance()->SaveAnnouncementDismissed(id, true);
  FetchAnnouncements();
}

// ---- What the user did

void AnnouncementSpotlightController::OnRateAndReview(const std::string& id) {
  Browser::Open(GameConfig::GetRateAppUrl());
  AnalyticsManager::TrackEvent(AnalyticsConstants::ANNOUNCEMENTS_RATED_APP);
  RemoveAnnouncement(id);
}

void AnnouncementSpotlightController::OnSendFeedback(const std::string& id, const std::string& key) {
  AnalyticsManager::TrackEvent(AnalyticsConstants::ANNOUNCEMENTS_FEEDBACK_RECEIVED);
  // The key is itself the name of the event, such as "poll1_992019.trading", and tells which
  // option was chosen. The event before it only counts that there was feedback.
  AnalyticsManager::TrackEvent(key);
  RemoveAnnouncement(id);
}

void AnnouncementSpotlightController::OnDismiss(const std::string& id) {
  AnalyticsManager::TrackEvent(AnalyticsConstants::ANNOUNCEMENTS_DISMISSED);
  RemoveAnnouncement(id);
}

void AnnouncementSpotlightController::OnPositiveAction(const std::string& id, int page) {
  // Page 0 of "ANNOUNCEMENT.19.3.0" is reported as "ANNOUNCEMENT.19.3.0.page_0.positive". The
  // announcement isn't removed here, so further pages can follow.
  AnalyticsManager::TrackEvent(fmt::format("{}.page_{}.positive", id, page));
}

void AnnouncementSpotlightController::OnNegativeAction(const std::string& id, int page) {
  AnalyticsManager::TrackEvent(fmt::format("{}.page_{}.negative", id, page));
}
}  // namespace Corvid
