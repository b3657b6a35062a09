// ProfileHeaderView: one collector in a strip: avatar, name and score, and for the signed-in user purse and
// mail.
#pragma once
#include "app/Corvid.h"
#include "app/profile/ProfileViewModel.h"
#include "app/ui/navigation/LayoutModes.h"
#include "engine/base/Latest.h"
#include "engine/scene/Component.h"

namespace Corvid {
class Amount;
class RoosterItem;
class TextureFetchAsync;
struct ProfileCustomizationUpdatedEvent;

class ProfileHeaderView : public Component {
 public:
  Engine::Event<> OnMailButtonClicked;

  // Animated, the numbers run to their new values.
  void SetProfile(ProfileViewModel data, bool animate);
  const std::optional<ProfileViewModel>& GetProfileData() const { return profileData; }
  void SetDisplayMode(DisplayMode mode);
  void SetRooster(int count);
  void SetHeaderInteractibility(bool usable);
  void SetMailInteractibility(bool usable);
  void SetCurrencyInteractibility(bool usable);

 private:
  void OnCreated() override;
  void InitAsEmpty();
  void OnCustomizationUpdated(const ProfileCustomizationUpdatedEvent& event);
  Task<> FetchAvatarAsync(std::string avatarId);
  Task<> OpenProfileMenu();
  void HandleMailButtonClicked();
  void OfferFreeCoins();
  void OpenCurrencyStore();

  Ref<Text> userName;
  Ref<Amount> coinAmount, gemAmount, collectionScore;
  Ref<SceneObject> CurrencyPanel, collectionScoreRoot, mailRoot;
  Ref<Button> openProfileMenuButton, mailButton, getMoreCoinsButton, getMoreCurrencyButton;
  Ref<TextureFetchAsync> avatar;
  Ref<RoosterItem> roosterItem;
  Ref<Animator> expansion;  // has a state for each display mode

  std::optional<ProfileViewModel> profileData;
  std::string shownAvatarId;
  Latest avatarRequest;
  bool guestCanOpenProfileMenu = false;  // of other people
};
}  // namespace Corvid
