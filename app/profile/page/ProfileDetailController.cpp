/*
 * Shows one collector's page, the signed-in user's or another's, and keeps it up to date.
 * Initialize passes the view model to SetProfile, which picks the panels, wires their buttons,
 * fills them and asks for the mute state. One's own page is first shown without figures, and
 * RefreshProfileFromServer then calls SetProfile again with the full record. All handlers share
 * profileViewModel, muted and shownPanels. Each wait is tied to a run of profileRequest or
 * muteState, so that a late answer can't overwrite a newer profile.
 */
#include "app/profile/page/ProfileDetailController.h"

#include "app/core/events/GlobalEventDispatcher.h"
#include "app/profile/ProfileEvents.h"
#include "app/profile/ProfileManager.h"
#include "app/profile/page/ProfileFavoritesShowcase.h"
#include "app/profile/page/ProfileShortcutBar.h"
#include "app/services/AnalyticsManager.h"
#include "app/social/timeline/CollectorTimelineService.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Canvas.h"

namespace Corvid {
COMPONENT(ProfileDetailController, FIELD(localUserInfoRoot), FIELD(otherUserInfoRoot),
          FIELD(localProfileDetailPanel), FIELD(otherProfileDetailPanel), FIELD(localFavoritesShowcase),
          FIELD(otherFavoritesShowcase), FIELD(statusPopupSprites))

void ProfileDetailController::OnCreated() {
  using Self = ProfileDetailController;
  Listen(GlobalEventDispatcher::Of<RelationChangedEvent>(), &Self::OnRelationChanged);
  Listen(GlobalEventDispatcher::Of<StatusPreferenceChangedEvent>(), &Self::ShowProfile);
  if (const Ref<ProfileShortcutBar> shortcuts = GetObject()->Get<ProfileShortcutBar>()) {
    Listen(shortcuts->OnSettingsButtonClicked, &Self::HandleSettingsButtonClicked);
    Listen(shortcuts->OnCustomizeButtonClicked, &Self::HandleCustomizeButtonClicked);
  }
}

void ProfileDetailController::Initialize(const ProfileDetailInitializationData& data) {
  EnsureCreated();
  // A refresh for the former profile may still be waiting; its answer would replace the one set
  // below.
  profileRequest.Forget();
  const bool isLocalUser = data.profileViewModel.IsLocalUser();
  SetProfile(data.profileViewModel, !isLocalUser);
  if (isLocalUser) Forget(RefreshProfileFromServer());
}

void ProfileDetailController::OnEnabled() {
  // The initialized flag is set only in OnDisabled, so the first time the page is enabled nothing
  // is fetched here; Initialize sees to that. Later times are returns to the page, and they
  // refresh it if it has panels to fill.
  if (initialized && !shownPanels.empty()) Forget(RefreshProfileFromServer());
}

void ProfileDetailController::OnDisabled() {
  initialized = true;
  profileRequest.Forget();
}

// ---- The profile

void ProfileDetailController::SetProfile(ProfileViewModel data, bool withFigures) {
  // The mute state belongs to one collector. It survives a refresh of the same id, so the button
  // needn't fall back to unknown, but mustn't pass to the next collector.
  if (data.Id != profileViewModel.Id) muted.reset();
  profileViewModel = std::move(data);
  profileViewModel.RefreshRelation();
  // Has to be set before GetFigures is called, here and in ShowProfile, as it decides whether the
  // panels get data or nothing.
  hasFigures = withFigures;
  const bool isLocalUser = profileViewModel.IsLocalUser();
  shownPanels = ShowPanels(isLocalUser, GetFigures());
  for (const Ref<ProfileDetailPanel>& panel : shownPanels) AssignProfilePanelEventListeners(panel);
  ShowProfile();
  RefreshMuteButtonState();
  // One's own page passes here first without figures and again when they arrive; only the second
  // pass is reported as a view.
  if (hasFigures)
    AnalyticsManager::TrackEvent(AnalyticsConstants::PROFILE_VIEWED_PROFILE,
                                 {AnalyticsConstants::VIEWED_PROFILE_ID, profileViewModel.Id,
                                  AnalyticsConstants::IS_OWN_PROFILE, isLocalUser ? "True" : "False"});
}

// Replaces the data alone: panels, hasFigures and mute state stay, so this suits only the
// collector already on the page.
void ProfileDetailController::UpdateProfile(ProfileViewModel data) {
  profileViewModel = std::move(data);
  ShowProfile();
}

// Switches between the two layouts and returns the panels that are present in the chosen one;
// either may be absent. Without figures both are given an empty profile id.
std::vector<Ref<ProfileDetailPanel>> ProfileDetailController::ShowPanels(bool isLocalUser,
                                                                         const Profile& data) {
  localUserInfoRoot.Show(isLocalUser);
  otherUserInfoRoot.Show(!isLocalUser);
  const std::string profileId = data ? data->Id : "";
  std::vector<Ref<ProfileDetailPanel>> panels;
  if (const auto& panel = isLocalUser ? localProfileDetailPanel : otherProfileDetailPanel) {
    panel->SetTrophyCount(profileId);
    panels.push_back(panel);
  }
  if (const auto& showcase = isLocalUser ? localFavoritesShowcase : otherFavoritesShowcase) {
    showcase->FillFavoriteCards(profileId);
    panels.push_back(showcase);
  }
  return panels;
}

ProfileDetailController::Profile ProfileDetailController::GetFigures() const {
  return hasFigures ? Profile(profileViewModel) : std::nullopt;
}

void ProfileDetailController::ShowProfile() {
  for (const Ref<ProfileDetailPanel>& panel : shownPanels) {
    panel->SetData(GetFigures(), profileViewModel.IsLocalUser());
    panel->SetMuteButtonStates(muted);
  }
}

void ProfileDetailController::OnRelationChanged(const RelationChangedEvent& event) {
  // The event is sent for any collector, and only the one on the page matters here.
  if (event.ProfileId != profileViewModel.Id) return;
  profileViewModel.RefreshRelation();
  ShowProfile();
}

// A profile that was left waits behind the next screen, and is refreshed when the user comes back.
bool ProfileDetailController::IsLeft() const {
  // A disabled canvas doesn't count as left while a navigation is running.
  return !GetObject()->GetAbove<Canvas>()->IsEnabled() && !NavigationManager::Instance()->IsNavigating();
}

Task<> ProfileDetailController::RefreshProfileFromServer() {
  const Latest::Run run = profileRequest.Begin();
  localProfileDetailPanel.Try(&ProfileDetailPanel::ShowLoading);
  const Ref<ProfileManager> profiles = ProfileManager::Instance();
  const std::shared_ptr<ProfileModel> profile =
      co_await profiles->FetchProfileWithStatus(GetProfileId(), true);
  // Comes before the checks, or an early return would leave the loading state on the panel.
  localProfileDetailPanel.Try(&ProfileDetailPanel::HideLoading);
  if (!run.IsCurrent() || !IsActive() || IsLeft()) co_return;
  if (!profile) {
    PopupManager::Instance()->DisplayServerErrorPopup();
    // Figures already on the page stay after a failure; only a page that has none gets this
    // fallback.
    if (!hasFigures) SetProfile(ProfileViewModel(), true);  // what the app holds of the user
    co_return;
  }
  SetProfile(ProfileViewModel(profile), true);
  if (!NavigationManager::Instance()->IsNavigating()) profiles->SetProfileHeader(profileViewModel);
}

// ---- Muting

void ProfileDetailController::RefreshMuteButtonState() {
  muteState.Forget();
  // The user's own page has no mute state to ask for, nor has a profile without an id.
  if (!profileViewModel.IsLocalUser() && !GetProfileId().empty() && CollectorTimelineService::IsOffered())
    Forget(muteState.Fetch([this](Latest::Run run) { return FetchMuteState(run); }));
}

Task<bool> ProfileDetailController::FetchMuteState(Latest::Run run) {
  const auto result =
      co_await CollectorTimelineService::Instance()->GetMutedUsers({GetProfileId()}, run.Token());
  if (!run.IsCurrent() || result.Code != GetMutedUsersResultCode::SUCCESS) co_return false;
  // Only this id was asked about, so an empty list means a known "not muted", unlike the empty
  // optional, which means unknown.
  SetMuted(std::ranges::count(result.Value, GetProfileId()) > 0);
  co_return true;
}

void ProfileDetailController::SetMuted(std::optional<bool> value) {
  muted = value;
  for (const Ref<ProfileDetailPanel>& panel : shownPanels)
    panel.Try(&ProfileDetailPanel::SetMuteButtonStates, muted);
}
}  // namespace Corvid
