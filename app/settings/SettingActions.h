// SettingActions: what the buttons of the settings do, whichever layout they stand in.
#pragma once
#include "app/Corvid.h"

namespace Corvid::SettingActions {
// These open pages in the app's browser.
void OpenFAQs();
void OpenCommunityPolicy();
void OpenTermsOfService();
void OpenPrivacyPolicy();
void OpenRedemptions();
void OpenVenzoApps();  // outside the app

void ShowPrivacyPreferences();
void ShowBlockedUsers();
void ClearImages();

// Both ask first, and report what the user has chosen.
void AskNotToSellMyInfo();
void RequestAccountDeletion();
}  // namespace Corvid::SettingActions
