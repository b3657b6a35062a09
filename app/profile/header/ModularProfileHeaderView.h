// ModularProfileHeaderView: the header of the top band. It also shows titles; on one's own profile pages the
// online status in place of purse and mail; for another collector Follow and a menu.
#pragma once
#include "app/profile/header/ProfileHeaderView.h"

namespace Corvid {
class TooltipBlueprintToggler;

class ModularProfileHeaderView final : public ProfileHeaderView {
 public:
  Engine::Event<> OnFollowButtonClicked, OnOnlineStatusButtonClicked, OnCustomizeButtonClicked;

  void SetProfile(ProfileViewModel data, bool animate) override;
  // Unlike the plain header's, this one tells the server.
  void ToggleFollowing() override;
  void SetProfilePageView(bool isPageOpen);
  const std::vector<Sprite>& GetStatusPopupSprites() const { return statusPopupSprites; }

  void OnCreated() override;
  void ShowRelation() override;

 private:
  void SetCustomization(const std::shared_ptr<ProfileCustomization>& customization, bool animate) override;
  void ToggleUserTitle(bool active);
  void SetInfoBarOnlineStatus();

  Ref<Text> userNameSoloText, userTitle, onlineStatusText, followText;
  Ref<SceneObject> customizeIcon, onlineStatusPanel, otherUser;
  Ref<Button> customizeButton, onlineStatusButton, followButton;
  Ref<ProfileStatusIndicator> infoBarOnlineStatusIndicator;
  std::vector<Sprite> statusPopupSprites;
  Ref<Picture> profileBackground, profileHeaderOutline;
  Sprite localUserBackgroundSprite, otherUserBackgroundSprite;
  // the menu, which is active for a collector who isn't blocked
  Ref<TooltipBlueprintToggler> tooltipBlueprintToggler;

  bool activeProfilePageStatus = false;
};
}  // namespace Corvid
