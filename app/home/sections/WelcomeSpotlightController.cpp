/*
 * Decides once, on creation, whether the greeting is shown, and gives the view its single record
 * if so. Two settings take part: one remembers that the user hid the greeting, the other holds the
 * last result of the age check. The record's handler opens a confirmation popup, and only
 * accepting there leads to HideWelcomeSpotlight.
 */
#include "app/home/sections/WelcomeSpotlightController.h"

#include "app/core/settings/AppSettings.h"
#include "app/core/text/TermLookup.h"
#include "app/profile/ProfileManager.h"
#include "app/profile/ProfileModel.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/PopupWindow.h"
#include "engine/base/Time.h"
#include "engine/base/text/DateText.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(WelcomeSpotlightController, FIELD(view))

static constexpr TimeSpan NEW_FOR = TimeSpan::FromDays(14);

// The limit itself is excluded: a profile created on 1 March at noon UTC passes until just before
// noon on 15 March. The argument has to be in UTC, as it is compared with UtcNow.
bool WelcomeSpotlightController::CheckIfProfileIsTwoWeeksOld(DateTime checkTime) {
  return checkTime > UtcNow() - NEW_FOR;
}

void WelcomeSpotlightController::OnCreated() {
  const FeatureState state = FeatureStateSettings::GetFeatureState(
      FeatureStateSettings::FEATURE_KEY_WELCOME_SPOTLIGHT, FeatureState::On);
  view->Init("Home/SPOTLIGHT_WELCOME", VisibleItemCount, {}, state);
  const auto profile = ProfileManager::GetCurrent();
  const std::optional<DateTime> createdAt = profile ? ParseDate(profile->GetCreatedAt()) : std::nullopt;
  // Without a profile, or with a creation date that can't be parsed, there is no age to judge, so
  // the greeting stays away. This return also leaves showWelcomeAnnouncment as it was.
  if (AppSettings::welcomeAnnouncementHidden.GetValue() || !createdAt) return view.Show(false);

  AppSettings::showWelcomeAnnouncment.SetValue(CheckIfProfileIsTwoWeeksOld(*createdAt));
  if (!AppSettings::showWelcomeAnnouncment.GetValue()) return view.Show(false);
  const auto record = std::make_shared<WelcomeSpotlightData>();
  record->OnHideWelcomeSpotlight = {this,
                                    &WelcomeSpotlightController::ShowHideWelcomeSpotlightConfirmationPopup};
  view->SetData({record});
  FeatureStateSettings::SetStateForSection(view, state);
}

void WelcomeSpotlightController::HideWelcomeSpotlight() {
  // OnCreated reads this setting first, which is what keeps the greeting away the next time;
  // view.Show alone would last only as long as this view.
  AppSettings::welcomeAnnouncementHidden.SetValue(true);
  view.Show(false);
}

void WelcomeSpotlightController::ShowHideWelcomeSpotlightConfirmationPopup() {
  // The popup may still be open when this component is gone, so the callback holds a Ref and calls
  // through Try instead of using a bare this.
  const auto hide = [self = Ref(this)] { self.Try(&WelcomeSpotlightController::HideWelcomeSpotlight); };
  PopupWindowData popup =
      PopupWindowData::GetCancelAccept({}, TermLookup::Get("Home/SPOTLIGHT_WELCOME_POPUP"), hide);
  // A tap on the full-screen button runs this empty handler, so it never counts as consent to hide
  // the greeting.
  popup.OnFullScreenButtonClicked = [] {};
  PopupManager::Instance()->ShowConfigurablePopup(std::move(popup));
}
}  // namespace Corvid
