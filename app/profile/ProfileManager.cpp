#include "app/profile/ProfileManager.h"

#include <fmt/format.h>

#include "app/account/UserChanged.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/log/AppLog.h"
#include "app/core/storage/VenzoPlayerPrefs.h"
#include "app/profile/ProfileHeaderUpdatedEvent.h"
#include "app/profile/ProfileService.h"

namespace Corvid {
ProfileManager::ProfileManager() {
  Listen(GlobalEventDispatcher::Of<UserChanged>(), &ProfileManager::ForgetViewedProfile);
}

Task<bool> ProfileManager::StartupAsync() {
  co_return true;
}

// ---- The signed-in user

std::shared_ptr<ProfileModel> ProfileManager::GetCurrent() {
  const Ref<ProfileManager> manager = Instance();
  if (!manager) return nullptr;
  const auto found = manager->profiles.find(GameConfig::GetApp());
  return found == manager->profiles.end() ? nullptr : found->second;
}

std::string ProfileManager::GetCurrentId() {
  const std::shared_ptr<ProfileModel> current = GetCurrent();
  return current ? current->GetId() : "";
}

void ProfileManager::SetProfile(GameConfig::AppName app, ProfileData data) {
  AppLog::Log(fmt::format("Setting new profile for app={} profileData={}", EnumName(app), data.Id));
  profiles[app] = std::make_shared<ProfileModel>(std::move(data));
}

// The older servers get no token: by these they would go on acting for the former user.
static void ForgetStoredUser() {
  for (const auto* record :
       {&VenzoPlayerPrefs::p_ProfileId, &VenzoPlayerPrefs::p_Name, &VenzoPlayerPrefs::venzoUserId})
    record->Clear();
}

Task<bool> ProfileManager::FetchBundleCurrentProfile() {
  const std::string profileId = VenzoPlayerPrefs::p_BrantleProfileId.GetValue();
  const std::optional<ProfileData> data = co_await FetchProfileData(profileId, true);
  if (profileId != VenzoPlayerPrefs::p_BrantleProfileId.GetValue()) co_return false;  // that session is over
  // Nothing of a former user stays, even when the new one's profile didn't come.
  const std::string formerId = GetCurrentId();
  if (formerId != profileId) profiles.clear();
  if (VenzoPlayerPrefs::p_ProfileId.GetValue() != profileId) ForgetStoredUser();
  if (data) {
    SetProfile(GameConfig::GetApp(), *data);
    VenzoPlayerPrefs::venzoUserId.SetValue(GetCurrent()->GetUserId());
    VenzoPlayerPrefs::p_Name.SetValue(GetCurrent()->GetUser().GetData().Username);
    VenzoPlayerPrefs::p_ProfileId.SetValue(data->Id);
  }
  if (GetCurrentId() != formerId) GlobalEventDispatcher::Dispatch(UserChanged{GetCurrentId()});
  if (!data) co_return false;
  TriggerProfileUpdate(true);
  GetCurrent()->CheckForGDPRRevoke();
  co_return true;
}

Task<bool> ProfileManager::FetchAssociatedProfiles() {
  const ProfileService::Profiles fetched =
      co_await ProfileService::Instance()->FetchAssociatedProfiles(GameConfig::GetSupportedApps());
  // The models that are held stay the same objects, with their preferences; a failure takes none away.
  for (const auto& [app, data] : fetched)
    if (HasProfileForApp(app) && profiles[app]->GetId() == data.Id)
      profiles[app]->Update(data);
    else
      SetProfile(app, data);
  co_return !fetched.empty();
}

Task<bool> ProfileManager::RefreshCurrentProfile(bool triggerProfileUpdateEvent, bool withSocial,
                                                 bool pullAgainToUpdateCollectionScore) {
  if (!GetCurrent()) co_return false;
  std::optional<ProfileData> data = co_await FetchProfileData(GetCurrentId(), withSocial);
  if (!data) co_return false;
  UpdateCurrentUserProfile(std::move(data), triggerProfileUpdateEvent, pullAgainToUpdateCollectionScore);
  co_return true;
}

void ProfileManager::UpdateCurrentUserProfile(std::optional<ProfileData> data, bool triggerProfileUpdateEvent,
                                              bool pullAgainToUpdateCollectionScore) {
  const std::shared_ptr<ProfileModel> current = GetCurrent();
  if (!current) return;
  // A late answer may be a former user's.
  if (data && data->Id == current->GetId()) {
    current->Update(std::move(*data));
    TriggerProfileUpdate(triggerProfileUpdateEvent);
  }
  current->CheckForGDPRRevoke();
  if (triggerProfileUpdateEvent && pullAgainToUpdateCollectionScore)
    Forget(RefreshCurrentProfile(true, false, false));
}

static Task<bool> KeepPreferences(Task<std::optional<ProfileService::ProfilePreferencesResponse>> call) {
  const std::shared_ptr<ProfileModel> profile = ProfileManager::GetCurrent();
  const auto answer = co_await call;
  if (answer && profile) profile->UpdatePreferences(answer->PreferencesDto);
  co_return answer.has_value();
}

Task<bool> ProfileManager::GetPreferences() {
  co_return co_await KeepPreferences(ProfileService::Instance()->GetPreferences());
}

Task<bool> ProfileManager::SetPreferences(PrivacyPreferences privacy) {
  co_return co_await KeepPreferences(ProfileService::Instance()->SetPreferences(privacy));
}

void ProfileManager::SetProfileStatusAsActive() {
  ProfileService::Instance()->SetProfileStatusAsActive();
}

// ---- Other people

Task<std::optional<ProfileData>> ProfileManager::FetchProfileData(std::string profileId, bool withSocial) {
  const Ref<ProfileService> service = ProfileService::Instance();
  return withSocial ? service->FetchProfileWithSocial(profileId) : service->FetchProfile(profileId);
}

std::shared_ptr<ProfileModel> ProfileManager::TakeFetched(std::optional<ProfileData> data, bool withSocial) {
  if (!data) return nullptr;
  auto profile = std::make_shared<ProfileModel>(std::move(*data));
  if (withSocial && otherUserProfileViewCache.ContainsKey(profile->GetId()))
    otherUserProfileViewCache.Add(profile->GetId(), ProfileViewModel(profile));
  return profile;
}

Task<std::shared_ptr<ProfileModel>> ProfileManager::FetchProfile(std::string profileId, bool withSocial) {
  co_return TakeFetched(co_await FetchProfileData(profileId, withSocial), withSocial);
}

Task<std::shared_ptr<ProfileModel>> ProfileManager::FetchProfileWithStatus(std::string profileId,
                                                                           bool withSocial) {
  co_return TakeFetched(co_await ProfileService::Instance()->FetchProfileWithStatus(profileId, withSocial),
                        withSocial);
}

Task<ProfileViewModel> ProfileManager::GetProfileWithId(std::string profileId) {
  if (std::optional<ProfileViewModel> known = TryGetProfileWithIdFromCache(profileId)) co_return *known;
  const std::shared_ptr<ProfileModel> profile = co_await FetchProfileWithStatus(profileId, true);
  ProfileViewModel view(profile);
  if (profile) otherUserProfileViewCache.Add(profileId, view);
  co_return view;
}

std::optional<ProfileViewModel> ProfileManager::TryGetProfileWithIdFromCache(const std::string& profileId) {
  if (profileId.empty()) return {};
  if (profileId == GetCurrentId()) return ProfileViewModel();
  return otherUserProfileViewCache.TryGetValue(profileId);
}

// ---- The headers

void ProfileManager::TriggerProfileUpdate(bool triggerProfileUpdateEvent) {
  if (triggerProfileUpdateEvent && GetCurrent())
    GlobalEventDispatcher::Dispatch(ProfileHeaderUpdatedEvent{ProfileViewModel(GetCurrent()), true});
}

// By id, since all guests show the same name.
void ProfileManager::SetProfileHeader(const ProfileViewModel& profile) {
  const bool isOwn = GetCurrent() && profile.Id == GetCurrentId();
  GlobalEventDispatcher::Dispatch(ProfileHeaderUpdatedEvent{isOwn ? ProfileViewModel() : profile});
}

void ProfileManager::SetProfileHeader(const std::string& profileId) {
  Forget(ShowInHeader(profileId));
}

Task<> ProfileManager::ShowInHeader(std::string profileId) {
  SetProfileHeader(co_await GetProfileWithId(std::move(profileId)));
}
}  // namespace Corvid
