// ConsentSdkPrivacyProvider: turns the consent service's data into the privacy popup, and the user's answers
// into the two choices that the profile stores.
#pragma once
#include <map>

#include "app/account/privacy/IPrivacyProvider.h"
#include "app/services/consent/IConsentService.h"
#include "engine/scene/Component.h"

namespace Corvid {
// Holds the state behind the privacy popup: the getters for its words and buttons read straight
// from center, so they show whatever that field holds when the popup asks. PrivacyManager calls
// Initialize and then UpdatePrivacyPreferences, and repeats the pair when the user changes, so
// both must stand being called again.
class ConsentSdkPrivacyProvider final : public Component, public IPrivacyProvider {
 public:
  static constexpr const char *GROUP_ID_DATA_TRACKING = "APP02", *GROUP_ID_PERSONALIZED_ADS = "APP03";

  Task<bool> Initialize() override;
  bool IsInitialized() const override { return isInitialized; }
  Task<bool> TryShowPrivacyPopupAsync() override;
  Task<bool> ForcePrivacyPopupAsync(bool backButtonEnabled) override;

  // Without a close button, and with no back handler when backButtonEnabled is false, the user can
  // leave the popup only through one of its choice buttons.
  bool ShowCloseButton() const override { return false; }
  std::string GetHeaderText() const override { return center.TitleText; }
  std::string GetBodyText() const override { return center.DescriptionText; }
  bool ShowAllowAllButton() const override { return center.AcceptAllButtonShow; }
  std::string GetAllowAllText() const override { return center.AcceptAllButtonText; }
  void OnAllowAllButtonClick() override;
  bool ShowRejectAllButton() const override { return center.RejectAllButtonShow; }
  std::string GetRejectAllText() const override { return center.RejectAllButtonText; }
  void OnRejectAllButtonClick() override;
  std::string GetConfirmChoicesText() const override { return center.SavePreferencesButtonText; }
  void OnConfirmChoicesButtonClick() override;

  std::string GetGroupTitleText() const override { return center.PurposeListTitleText; }
  // Can be larger than the length of CreatePrivacyGroups, which lists only the top level.
  int GetGroupCount() const override { return int(center.Groups.size()); }
  std::vector<PrivacyGroup> CreatePrivacyGroups() override;
  // One tap can bring several calls, since PrivacyGroupToggle also reports the toggles that follow
  // the tapped one.
  void OnTogglePreference(bool active, const PrivacyGroup& group) override;

  void UpdatePrivacyPreferences(const std::optional<PrivacyPreferences>& privacy) override;

 private:
  void OnServiceStarted(bool wantsBanner);
  void ReadPreferenceCenter();
  void LogServiceEvent(const std::string& name);
  Task<> KeepSending();
  Task<bool> ShowPopup(bool backButtonEnabled);
  PrivacyGroup MakeGroup(const ConsentGroupData& data);

  // While isInitialized is false, PrivacyManager::TryShowPrivacyPopup gives up before it asks
  // anything.
  bool isInitialized = false, shouldShowPrivacyPopup = false;
  std::map<std::string, bool> cachedPreferences;  // by category: what the open popup shows
  PreferenceCenterData center;
};
}  // namespace Corvid
