// SettingActions: what the buttons of the settings do, whichever layout they stand in.
#pragma once
#include "app/Corvid.h"

namespace Corvid::SettingActions {
// Pages in the app's browser.
void OpenFAQs();
void OpenCommunityPolicy();
void OpenTermsOfService();
void OpenPrivacyPolicy();
void OpenRedemptions();
void OpenVenzoApps();  // outside the app

void ShowPrivacyPreferences();
void ShowBlockedUsers();
void ClearImages();

// These ask first, and report what was chosen.
void AskNotToSellMyInfo();
void RequestAccountDeletion();
}  // namespace Corvid::SettingActions
