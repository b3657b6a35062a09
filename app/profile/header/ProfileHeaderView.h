// ProfileHeaderView: one collector in a strip: avatar, name and score; for the signed-in user purse and mail,
// for others status, rating and whether they are followed. It shows the parts that its content gives it: the
// top band has all, the template profile/Header those of a row.
//
//   header->SetProfile(ProfileViewModel(model), false);
//   header->Cleanup();  // when the row is hidden or reused
#pragma once
#include "app/Corvid.h"
#include "app/net/Owed.h"
#include "app/profile/ProfileViewModel.h"
#include "app/ui/navigation/LayoutModes.h"
#include "engine/draw/pictures/Sprite.h"
#include "engine/scene/Component.h"

namespace Corvid {
class Amount;
class AvatarCustomizationDefinition;
class ProfileAvatar;
class ProfileCelebration;
class ProfileCustomization;
class ProfileStatusIndicator;
class RatingStars;
class RoosterItem;
struct ProfileCustomizationUpdatedEvent;
struct RelationChangedEvent;

class ProfileHeaderView : public Component {
 public:
  using Avatar = std::shared_ptr<AvatarCustomizationDefinition>;

  // Stands for a balance that a view model doesn't know.
  static constexpr int NO_BALANCE = std::numeric_limits<int>::min();

  Engine::Event<const std::string& /*profile id*/, const Avatar&> OnAvatarClicked;
  Engine::Event<> OnMailButtonClicked;

  // With `animate`, the numbers run to their new values if the collector stays the same.
  virtual void SetProfile(ProfileViewModel data, bool animate);
  // The copy follows the signed-in user's relation to the collector by itself.
  const std::optional<ProfileViewModel>& GetProfileData() const { return profileData; }
  void Cleanup();
  // Lights up this text where it stands in the name that is shown.
  void SetTextToHighlight(std::string text, Color color);
  // Switches only the mark: the server isn't told.
  virtual void ToggleFollowing();
  void ToggleFollowingImage(bool shown);

  void SetDisplayMode(DisplayMode mode);
  void SetRooster(int count);
  void SetHeaderInteractibility(bool usable);
  void SetMailInteractibility(bool usable);
  void SetMailButtonVisibility(bool visible);

  void OnCreated() override;

 protected:
  // Gets null when the customization isn't known, or not known yet.
  virtual void SetCustomization(const std::shared_ptr<ProfileCustomization>& customization, bool animate);
  virtual void ShowRelation();

  Ref<Text> userName, userNameHighlight;
  Ref<SceneObject> CurrencyPanel;
  Ref<ProfileStatusIndicator> statusIndicator;

 private:
  void WireCurrencyButtons();
  void InitAsEmpty();
  void SetUserName(const std::string& name, float opacity = 1);
  void ShowValues(const ProfileViewModel& data, bool animate);
  void ShowStatus();
  Task<bool> FetchAvatarAsync(bool animate, Latest::Run run);
  void ShowAvatar(Avatar definition, bool animate);
  void OnAvatarInitialized();
  void OnCustomizationUpdated(const ProfileCustomizationUpdatedEvent& event);
  void OnRelationChanged(const RelationChangedEvent& event);
  void OpenProfileMenu();
  void HandleAvatarClicked();
  void HandleMailButtonClicked();
  void OfferFreeCoins();
  void OpenCurrencyStore();

  Ref<Amount> coinAmount, gemAmount, collectionScore;
  Ref<SceneObject> coinRoot, gemRoot, collectionScoreRoot, tradeScoreRoot, mailRoot;
  Ref<SceneObject> getMoreCoinsIcon, getMoreCurrencyIcon;
  Ref<Button> openProfileMenuButton, mailButton, getMoreCoinsButton, getMoreCurrencyButton;
  Ref<ProfileCelebration> coinCelebration, gemCelebration, collectionScoreCelebration, avatarCelebration;
  Ref<RatingStars> tradeScore;
  Ref<ProfileAvatar> avatar;
  Ref<RoosterItem> roosterItem;
  Ref<Picture> followingImage;  // without both sprites the image shows only while following
  Sprite followingSprite, notFollowingSprite;
  Ref<Animator> expansion;  // has a state for each display mode
  std::string nullProfileNameTerm;
  bool guestCanOpenProfileMenu = true;  // whether guests may open other people's

  std::optional<ProfileViewModel> profileData;
  Avatar avatarDefinition;
  bool isHeaderUsable = true, celebratesAvatar = false;
  Owed avatarRequest;
  std::string textToHighlight;
  Color highlightColor;
};
}  // namespace Corvid
