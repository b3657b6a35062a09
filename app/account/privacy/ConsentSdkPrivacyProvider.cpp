#include "app/account/privacy/ConsentSdkPrivacyProvider.h"

#include <fmt/format.h>

#include "app/account/privacy/PrivacyPopup.h"
#include "app/core/config/ConfigManager.h"
#include "app/core/log/AppLog.h"
#include "app/profile/ProfileManager.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/base/text/Terms.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(ConsentSdkPrivacyProvider)

static constexpr const char* DEFAULT_STORAGE_LOCATION = "consent.example";
static constexpr const char* DEFAULT_API_VERSION = "6.26.0";
static constexpr const char* DEFAULT_PRIVACY_VERSION = "1.0";
static constexpr const char* NO_IDENTIFIER_FOUND = "NONE";

static IConsentService& GetService() {
  return *ConsentServices::Instance()->Service;
}

// ---- The start

static IConsentService::Parameters ReadParameters(const std::string& identifier) {
  const auto setting = [](const char* key, const char* fallback = "") {
    return ConfigManager::Get(ConfigSection::ConsentProvider, key, fallback);
  };
  const std::string language = setting("languageCodeOverride");
  IConsentService::Parameters parameters{
      {"storageLocation", setting("storageLocation", DEFAULT_STORAGE_LOCATION)},
      {"domainIdentifier", setting("domainIdentifier")},
      {"languageCode", language.empty() ? Terms::GetLanguageCode() : language},
      {"apiVersion", setting("apiVersion", DEFAULT_API_VERSION)},
      {"identifier", identifier}};
  for (const char* place : {"countryCodeOverride", "regionCodeOverride"})
    if (std::string code = setting(place); !code.empty()) parameters.emplace_back(place, std::move(code));
  return parameters;
}

Task<bool> ConsentSdkPrivacyProvider::Initialize() {
  std::string identifier = ProfileManager::GetCurrentId();
  if (identifier.empty()) identifier = NO_IDENTIFIER_FOUND;
  if (isInitialized) {
    GetService().SetDataSubject(identifier);
    co_return true;
  }
  const IConsentService::StartResult result = co_await GetService().Start(ReadParameters(identifier));
  if (!result.Error.empty())
    AppLog::LogError("The consent service failed to load: " + result.Error);
  else if (!isInitialized)  // another start may have ended meanwhile
    OnServiceStarted(result.ShouldShowBanner);
  co_return isInitialized;
}

void ConsentSdkPrivacyProvider::OnServiceStarted(bool wantsBanner) {
  AppLog::Log("The consent service has loaded");
  isInitialized = true;
  shouldShowPrivacyPopup = wantsBanner;
  ReadPreferenceCenter();
  Listen(Terms::LanguageChanged, &ConsentSdkPrivacyProvider::ReadPreferenceCenter);
  Listen(GetService().Happened, &ConsentSdkPrivacyProvider::LogServiceEvent);
  Run(&ConsentSdkPrivacyProvider::KeepSending);
}

void ConsentSdkPrivacyProvider::ReadPreferenceCenter() {
  center = GetService().GetPreferenceCenterData();
}

void ConsentSdkPrivacyProvider::LogServiceEvent(const std::string& name) {
  AppLog::Log("Consent service event: " + name);
}

Task<> ConsentSdkPrivacyProvider::KeepSending() {
  static constexpr double FIRST_SECONDS = 3, LATER_SECONDS = 10;
  for (double pause = FIRST_SECONDS; co_await Delay(pause); pause = LATER_SECONDS)
    GetService().ProcessSendQueue();
}

// ---- The popup

Task<bool> ConsentSdkPrivacyProvider::TryShowPrivacyPopupAsync() {
  if (!isInitialized || !shouldShowPrivacyPopup) co_return false;
  co_return co_await ShowPopup(false);
}

Task<bool> ConsentSdkPrivacyProvider::ForcePrivacyPopupAsync(bool backButtonEnabled) {
  if (isInitialized) co_return co_await ShowPopup(backButtonEnabled);
  AppLog::LogError("The privacy popup cannot be forced: the consent service has not started");
  co_return false;
}

Task<bool> ConsentSdkPrivacyProvider::ShowPopup(bool backButtonEnabled) {
  cachedPreferences.clear();
  // Choices from a popup that was left without saving must not be saved by this one.
  GetService().DiscardChanges();
  const Ref<PrivacyPopup> popup =
      PopupManager::Instance()->InstantiateDataPrivacyPopup(this, backButtonEnabled);
  co_return bool(popup) && co_await popup->WaitForSelection();
}

static bool IsShown(const ConsentGroupData& data) {
  if (!data.Parent.empty() && !data.ShowSubgroup) return false;
  return data.Type != "COOKIE" || !data.FirstPartyCookies.empty();
}

std::vector<PrivacyGroup> ConsentSdkPrivacyProvider::CreatePrivacyGroups() {
  std::vector<PrivacyGroup> parents, others;
  for (const ConsentGroupData& data : center.Groups)
    if (IsShown(data)) (data.IsParent ? parents : others).push_back(MakeGroup(data));
  for (PrivacyGroup& parent : parents)
    for (const PrivacyGroup& other : others)
      if (other.ParentId == parent.Id) parent.AddSubgroup(other);
  return parents;
}

PrivacyGroup ConsentSdkPrivacyProvider::MakeGroup(const ConsentGroupData& data) {
  const bool isActive = GetService().GetConsent(data.CustomGroupId).value_or(data.IsActiveByDefault());
  cachedPreferences[data.CustomGroupId] = isActive;
  return {.Id = data.CustomGroupId,
          .ParentId = data.Parent,
          .Name = data.GroupName,
          .Description = data.ShowDescription ? data.GroupDescription : "",
          .IsAlwaysActive = data.IsAlwaysActive(),
          .IsConsentActive = isActive,
          .ShouldShowToggle = data.Parent.empty() || data.ParentShowSubgroupToggle};
}

// ---- The choice

static void StoreChoice(bool dataTracking, bool personalizedAds) {
  Forget(ProfileManager::Instance()->SetPreferences(
      {dataTracking, personalizedAds, fmt::format("{}-{}", DEFAULT_PRIVACY_VERSION, DEFAULT_API_VERSION)}));
}

void ConsentSdkPrivacyProvider::OnAllowAllButtonClick() {
  GetService().AcceptAll();
  StoreChoice(true, true);
}

void ConsentSdkPrivacyProvider::OnRejectAllButtonClick() {
  GetService().RejectAll();
  StoreChoice(false, false);
}

void ConsentSdkPrivacyProvider::OnConfirmChoicesButtonClick() {
  GetService().SaveChanges();
  StoreChoice(cachedPreferences[GROUP_ID_DATA_TRACKING], cachedPreferences[GROUP_ID_PERSONALIZED_ADS]);
}

void ConsentSdkPrivacyProvider::OnTogglePreference(bool active, const PrivacyGroup& group) {
  cachedPreferences[group.Id] = active;
  GetService().SetConsent(group.Id, active);
}

void ConsentSdkPrivacyProvider::UpdatePrivacyPreferences(const std::optional<PrivacyPreferences>& privacy) {
  if (!isInitialized) return;
  IConsentService& service = GetService();
  const bool tracking = privacy && privacy->DataTracking, ads = privacy && privacy->PersonalizedAds;
  if (privacy && service.GetConsent(GROUP_ID_DATA_TRACKING).value_or(false) == tracking &&
      service.GetConsent(GROUP_ID_PERSONALIZED_ADS).value_or(false) == ads)
    return;
  service.DiscardChanges();
  service.SetConsent(GROUP_ID_DATA_TRACKING, tracking);
  service.SetConsent(GROUP_ID_PERSONALIZED_ADS, ads);
  service.SaveChanges();
}
}  // namespace Corvid
