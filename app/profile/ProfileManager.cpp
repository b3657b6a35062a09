#include "app/profile/ProfileManager.h"

#include <fmt/format.h>

#include "app/account/UserChanged.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/log/AppLog.h"
#include "app/core/storage/VenzoPlayerPrefs.h"
#include "app/profile/ProfileEvents.h"
#include "app/profile/ProfileService.h"
#include "app/profile/customization/CustomizationManager.h"
#include "app/profile/relations/SocialManager.h"
#include "app/ui/utilities/ApplyFirst.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
ProfileManager::ProfileManager() {
  Listen(GlobalEventDispatcher::Of<UserChanged>(), &ProfileManager::ForgetViewedProfile);
}

Task<bool> ProfileManager::StartupAsync() {
  co_return true;
}

Ref<SocialManager> ProfileManager::GetSocial() {
  return SocialManager::Instance();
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

// The older servers get no token, but these records: by them they would go on acting for the former user.
static void ForgetStoredUser() {
  for (const auto* record :
       {&VenzoPlayerPrefs::p_ProfileId, &VenzoPlayerPrefs::p_Name, &VenzoPlayerPrefs::venzoUserId})
    record->Clear();
}

Task<bool> ProfileManager::FetchBundleCurrentProfile() {
  const std::string profileId = VenzoPlayerPrefs::p_BrantleProfileId.GetValue();
  std::optional<ProfileData> data = (co_await FetchProfileData(profileId, true)).Data;
  if (profileId != VenzoPlayerPrefs::p_BrantleProfileId.GetValue()) co_return false;  // that session is over
  if (data && data->Id != profileId) data.reset();                                    // a spoilt answer
  // Nothing of a former user stays, even when the new one's profile didn't come.
  const std::string formerId = GetCurrentId();
  if (formerId != profileId) profiles.clear();
  if (VenzoPlayerPrefs::p_ProfileId.GetValue() != profileId) ForgetStoredUser();
  if (data) {
    SetProfile(GameConfig::GetApp(), *data);
    VenzoPlayerPrefs::venzoUserId.SetValue(GetCurrent()->GetUserId());
    // Without a stored name nobody counts as signed in.
    if (const std::string name = GetCurrent()->GetUser().GetData().Username; !name.empty())
      VenzoPlayerPrefs::p_Name.SetValue(name);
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
  // Models that are held stay the same objects, with their preferences. A failure takes none away.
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
  refreshBegan = RealTime();
  co_return co_await Pull({triggerProfileUpdateEvent, withSocial, pullAgainToUpdateCollectionScore});
}

Task<bool> ProfileManager::Pull(Refresh wanted) {
  return refreshes[wanted].Fetch([=, this] { return TryRefresh(wanted); });
}

// What is shown may be newer than an old answer.
Task<bool> ProfileManager::TryRefresh(Refresh wanted) {
  Reply<ProfileData> reply = co_await FetchProfileData(GetCurrentId(), wanted.WithSocial);
  if (!reply.Data || reply.IsOld) co_return false;
  UpdateCurrentUserProfile(std::move(reply.Data), wanted.TriggersUpdateEvent, wanted.PullsAgainForScore);
  co_return true;
}

void ProfileManager::UpdateCurrentUserProfile(std::optional<ProfileData> data, bool triggerProfileUpdateEvent,
                                              bool pullAgainToUpdateCollectionScore, double cameAt) {
  const std::shared_ptr<ProfileModel> current = GetCurrent();
  if (!current) return;
  // A late answer may be a former user's.
  if (data && data->Id == current->GetId()) {
    if (cameAt >= newestCameAt) {
      newestCameAt = cameAt;
      // A choice that is still on its way stays shown.
      if (!statusChange.IsDone()) data->StatusPreference = current->GetStatusPreference();
      current->Update(std::move(*data));
    }
    TriggerProfileUpdate(triggerProfileUpdateEvent);
  }
  current->CheckForGDPRRevoke();
  // With the data the balances have come, and only the score is still to follow.
  if (triggerProfileUpdateEvent && pullAgainToUpdateCollectionScore)
    Forget(data ? Pull({true, false, false}) : RefreshCurrentProfile(true, false, false));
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

Task<bool> ProfileManager::SetStatusPreference(std::string preference) {
  return statusChange = ChangeStatusPreference(statusChange, std::move(preference));
}

static void ShowStatusPreference(const std::shared_ptr<ProfileModel>& profile,
                                 const std::string& preference) {
  profile->SetStatusPreference(preference);
  GlobalEventDispatcher::Dispatch(StatusPreferenceChangedEvent{});
}

// Changes are sent one after the other, so that a refusal goes back to what the server holds. Without an
// answer that may be either, so the profile is fetched.
Task<bool> ProfileManager::ChangeStatusPreference(Task<bool> formerChange, std::string preference) {
  const std::shared_ptr<ProfileModel> profile = GetCurrent();
  if (!formerChange.IsDone()) co_await formerChange;
  if (!profile || !profile->IsLocalProfile()) co_return false;
  const bool isAccepted = co_await ApplyFirst(
      [=] { ShowStatusPreference(profile, preference); },
      [=] { return ProfileService::Instance()->SetProfileStatusPreference(preference); },
      [profile, former = profile->GetStatusPreference()] { ShowStatusPreference(profile, former); });
  if (!isAccepted) Forget(Pull({true, false, false}));
  co_return isAccepted;
}

// ---- Other people

Task<Reply<ProfileData>> ProfileManager::FetchProfileData(std::string profileId, bool withSocial) {
  const Ref<ProfileService> service = ProfileService::Instance();
  return withSocial ? service->FetchProfileWithSocial(profileId) : service->FetchProfile(profileId);
}

std::shared_ptr<ProfileModel> ProfileManager::CreateProfile(std::optional<ProfileData> data) {
  return data ? std::make_shared<ProfileModel>(std::move(*data)) : nullptr;
}

std::shared_ptr<ProfileModel> ProfileManager::TakeFetched(Reply<ProfileData> reply, bool withSocial) {
  const std::shared_ptr<ProfileModel> profile = CreateProfile(std::move(reply.Data));
  if (!profile) return nullptr;
  if (profile->IsLocalProfile()) return TakeOwn(profile, reply.IsOld);
  if (withSocial) RefreshViewedProfile(profile);
  CustomizationManager::Instance().Try(&CustomizationManager::TakeIn, profile->GetData().CustomizationData);
  return profile;
}

// The header and the lists go by the model that the app holds. An old answer takes nothing of it back.
std::shared_ptr<ProfileModel> ProfileManager::TakeOwn(const std::shared_ptr<ProfileModel>& fetched,
                                                      bool isOld) {
  if (!isOld) {
    UpdateCurrentUserProfile(fetched->GetData(), false, false);
    return fetched;
  }
  Forget(RefreshCurrentProfile(true, true, false));
  return GetCurrent();
}

void ProfileManager::RefreshViewedProfile(const std::shared_ptr<ProfileModel>& profile) {
  if (otherUserProfileViewCache.ContainsKey(profile->GetId()))
    otherUserProfileViewCache.Add(profile->GetId(), ProfileViewModel(profile));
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
  std::optional<ProfileViewModel> viewed = otherUserProfileViewCache.TryGetValue(profileId);
  if (viewed) viewed->RefreshRelation();
  return viewed;
}

// ---- Lists

static Task<std::optional<CountedProfiles>> ModelsIn(
    Task<std::optional<ProfileService::ProfilesResponse>> call) {
  std::optional<ProfileService::ProfilesResponse> answer = co_await call;
  if (!answer) co_return std::nullopt;
  CountedProfiles page{.Total = answer->TotalCount};
  for (ProfileData& data : answer->ProfilesData)
    page.Items.push_back(ProfileManager::CreateProfile(std::move(data)));
  co_return page;
}

static Task<std::optional<ProfileList>> WithoutTotal(Task<std::optional<CountedProfiles>> call) {
  std::optional<CountedProfiles> page = co_await call;
  co_return page ? std::optional(std::move(page->Items)) : std::nullopt;
}

Task<std::optional<ProfileList>> ProfileManager::FetchProfiles(const PagedRequest& request) {
  return WithoutTotal(ModelsIn(ProfileService::Instance()->FetchProfiles(request)));
}

Task<std::optional<ProfileList>> ProfileManager::FetchProfilesWithSocial(
    ProfilesSocialFollowingRequest request) {
  const std::optional<ProfileList> fetched =
      co_await WithoutTotal(ModelsIn(ProfileService::Instance()->FetchProfilesWithSocial(request)));
  if (fetched)
    for (const std::shared_ptr<ProfileModel>& profile : *fetched) RefreshViewedProfile(profile);
  co_return fetched;
}

Task<std::optional<ProfileList>> ProfileManager::FetchProfilesWithStatus(const PagedRequest& request,
                                                                         bool withRelationships,
                                                                         bool withSocial) {
  return WithoutTotal(
      ModelsIn(ProfileService::Instance()->FetchProfilesWithStatus(request, withRelationships, withSocial)));
}

Task<std::optional<ProfileList>> ProfileManager::SearchProfiles(const ProfileSearchRequest& request) {
  return WithoutTotal(SearchProfilesWithCount(request));
}

Task<std::optional<CountedProfiles>> ProfileManager::SearchProfilesWithCount(
    const ProfileSearchRequest& request) {
  return ModelsIn(ProfileService::Instance()->SearchProfiles(request));
}

// ---- The headers

void ProfileManager::TriggerProfileUpdate(bool triggerProfileUpdateEvent) {
  if (triggerProfileUpdateEvent && GetCurrent())
    GlobalEventDispatcher::Dispatch(ProfileHeaderUpdatedEvent{ProfileViewModel(GetCurrent()), true});
}

void ProfileManager::SetProfileHeader(const ProfileViewModel& profile) {
  header.Forget();
  ProfileViewModel shown = profile.IsLocalUser() ? ProfileViewModel() : profile;
  shown.RefreshRelation();  // a screen that is gone back to brings the copy that it was opened with
  GlobalEventDispatcher::Dispatch(ProfileHeaderUpdatedEvent{std::move(shown)});
}

void ProfileManager::SetProfileHeader(const std::string& profileId) {
  Forget(header.Fetch([=, this](Latest::Run run) { return ShowInHeader(profileId, run); }));
}

Task<bool> ProfileManager::ShowInHeader(std::string profileId, Latest::Run run) {
  const ProfileViewModel profile = co_await GetProfileWithId(std::move(profileId));
  if (!run.IsCurrent() || profile.Id.empty()) co_return false;
  SetProfileHeader(profile);
  co_return true;
}

void ProfileManager::SetProfileHeaderCurrencyButton(const Ref<Button>& button) {
  profileHeaderCurrencyButton = button;
}

void ProfileManager::ToggleProfileHeaderCurrencyButton(bool interactable) {
  profileHeaderCurrencyButton.Try(&Button::SetInteractable, interactable);
}
}  // namespace Corvid
