// ProfileDetailController: a collector's page, one's own or another's, with a panel and a showcase for each
// of the two. It keeps the profile fresh and does what the panels' buttons ask (ProfileDetailButtons.cpp).
#pragma once
#include "app/profile/ProfileDetailInitializationData.h"
#include "app/profile/ProfileFollowInitializationData.h"
#include "app/profile/page/ProfileDetailPanel.h"
#include "app/ui/navigation/IInitializer.h"

namespace Corvid {
class ProfileFavoritesShowcase;
struct RelationChangedEvent;

class ProfileDetailController : public Component, public ITypedInitializer<ProfileDetailInitializationData> {
 public:
  void Initialize(const ProfileDetailInitializationData& data) override;

 protected:
  using Profile = ProfileDetailPanel::Profile;

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

  // Shows a profile, and fetches all that goes with it. Until its figures have come, "-" stands for them.
  void SetProfile(ProfileViewModel data, bool withFigures);
  // Shows newer data of the same collector. Nothing is fetched.
  void UpdateProfile(ProfileViewModel data);
  Task<> RefreshProfileFromServer();
  const std::string& GetProfileId() const { return profileViewModel.Id; }
  bool IsLeft() const;

  // Answers the panels that show the profile from now on.
  virtual std::vector<Ref<ProfileDetailPanel>> ShowPanels(bool isLocalUser, const Profile& data);
  void AssignProfilePanelEventListeners(const Ref<ProfileDetailPanel>& panel);

 private:
  Profile GetFigures() const;
  void ShowProfile();
  void OnRelationChanged(const RelationChangedEvent& event);
  void RefreshMuteButtonState();
  Task<bool> FetchMuteState(Latest::Run run);
  void SetMuted(std::optional<bool> value);

  // ProfileDetailButtons.cpp
  void HandleSettingsButtonClicked();
  void HandleCustomizeButtonClicked();
  void HandleCurrencyButtonClicked();
  void HandleCoinsButtonClicked();
  void HandleCollectionScoreButtonClicked();
  void HandleTrophyButtonClicked();
  void HandleOPPTrophyButtonClicked();
  void HandleCardsOwnedButtonClicked();
  void HandleCollectionButtonClicked();
  void HandleCardClicked(const ProfileDetailPanel::Cards& cards, int index);
  void HandleCardListClicked();
  void HandleOppCuratedCollectionsClicked();
  void HandleOnTimelineButtonClicked();
  Task<> HandleTradeButtonClicked();
  void HandleFollowersButtonClicked();
  void HandleFollowingButtonClicked();
  void HandleAddFollowingButtonClicked();
  void HandleOnlineStatusButtonClicked();
  void HandleReportUserButton();
  void OnFollowToggle();
  void OnIgnoreToggle();
  Task<> OnOppMuteToggle();
  Task<> ToggleMuteUserAsync(std::string profileId, bool mute);
  void OpenCollection(const char* analyticsEvent);
  void OpenFollowList(ListType type, const char* guestFeature, const char* analyticsEvent);

  Ref<SceneObject> localUserInfoRoot, otherUserInfoRoot;
  Ref<ProfileDetailPanel> localProfileDetailPanel, otherProfileDetailPanel;
  Ref<ProfileFavoritesShowcase> localFavoritesShowcase, otherFavoritesShowcase;
  std::vector<Sprite> statusPopupSprites;

  ProfileViewModel profileViewModel;
  std::vector<Ref<ProfileDetailPanel>> shownPanels;
  bool hasFigures = false;
  bool initialized = false;   // the page was hidden once: from then on each showing reads the profile again
  std::optional<bool> muted;  // whether the signed-in user has muted the collector's timeline
  Latest profileRequest;
  Owed muteState;
};
}  // namespace Corvid
