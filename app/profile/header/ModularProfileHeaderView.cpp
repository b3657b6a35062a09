/*
 * Lays out the top band according to two facts: whose profile is shown, and whether a profile page
 * is open. SetProfile changes the first and SetProfilePageView the second, and both end in the
 * same rules, so the two may come in either order. The base class fills the shared parts; the
 * overrides here call it first and then correct or add to its result. Taps on the buttons wired
 * here are only raised as events, for the controller to act on.
 */
#include "app/profile/header/ModularProfileHeaderView.h"

#include "app/core/config/FeatureStateSettings.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/profile/ProfileEvents.h"
#include "app/profile/customization/ProfileCustomization.h"
#include "app/profile/header/ProfileStatusIndicator.h"
#include "app/profile/relations/SocialActions.h"
#include "app/ui/tooltips/TooltipBlueprint.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(ModularProfileHeaderView, FIELD(userNameSoloText), FIELD(userTitle), FIELD(customizeIcon),
          FIELD(customizeButton), FIELD(onlineStatusPanel), FIELD(onlineStatusText),
          FIELD(infoBarOnlineStatusIndicator), FIELD(onlineStatusButton), FIELD(statusPopupSprites),
          FIELD(profileBackground), FIELD(localUserBackgroundSprite), FIELD(otherUserBackgroundSprite),
          FIELD(profileHeaderOutline), FIELD(otherUser), FIELD(followButton), FIELD(followText),
          FIELD(tooltipBlueprintToggler), BASE(ProfileHeaderView))

void ModularProfileHeaderView::OnCreated() {
  ProfileHeaderView::OnCreated();
  Listen(GlobalEventDispatcher::Of<StatusPreferenceChangedEvent>(),
         &ModularProfileHeaderView::SetInfoBarOnlineStatus);
  if (followButton) followButton->Clicked.Add(this, [this] { OnFollowButtonClicked.Raise(); });
  if (customizeButton) customizeButton->Clicked.Add(this, [this] { OnCustomizeButtonClicked.Raise(); });
  if (onlineStatusButton)
    onlineStatusButton->Clicked.Add(this, [this] { OnOnlineStatusButtonClicked.Raise(); });
}

void ModularProfileHeaderView::SetProfile(ProfileViewModel data, bool animate) {
  ProfileHeaderView::SetProfile(std::move(data), animate);
  // The base has just shown purse and mail for the signed-in user, without regard to the open
  // page. Applying the remembered page state afterwards hides them again where they don't belong.
  SetProfilePageView(activeProfilePageStatus);
  if (userNameSoloText) userNameSoloText->SetText(userName->GetText());
}

void ModularProfileHeaderView::SetProfilePageView(bool isPageOpen) {
  activeProfilePageStatus = isPageOpen;
  const std::optional<ProfileViewModel>& shown = GetProfileData();
  // Without a profile both are false, which hides the parts of either kind and leaves the local
  // user's background.
  const bool isLocalUser = shown && shown->IsLocalUser(), isOther = shown && !isLocalUser;
  const bool isOwnPage = isLocalUser && isPageOpen;
  profileHeaderOutline.Show(isOwnPage);
  customizeIcon.Show(isOwnPage);
  onlineStatusPanel.Show(isOwnPage &&
                         FeatureStateSettings::IsOn(FeatureStateSettings::FEATURE_ONLINE_STATUS_INDICATIOR));
  SetInfoBarOnlineStatus();
  // On one's own detail page the purse and the mail give way to outline, customize icon and status
  // panel; on another tab it is the reverse. For another collector both groups are hidden.
  CurrencyPanel.Show(isLocalUser && !isPageOpen);
  SetMailButtonVisibility(isLocalUser && !isPageOpen);
  statusIndicator.Show(isOther);
  otherUser.Show(isOther);
  profileBackground.Try(&Picture::SetSprite, isOther ? otherUserBackgroundSprite : localUserBackgroundSprite);
}

void ModularProfileHeaderView::SetInfoBarOnlineStatus() {
  ProfileStatusIndicator::ShowPreference(onlineStatusText, infoBarOnlineStatusIndicator);
}

void ModularProfileHeaderView::ShowRelation() {
  ProfileHeaderView::ShowRelation();
  const std::optional<ProfileViewModel>& shown = GetProfileData();
  if (!shown) return;
  if (followText) followText->SetTerm(shown->Following ? "Social/IS_FOLLOWED" : "Social/START_FOLLOWING");
  tooltipBlueprintToggler.Try(&TooltipBlueprintToggler::SetActiveBlueprint, !shown->Ignored);
}

void ModularProfileHeaderView::ToggleFollowing() {
  // Following isn't flipped here as in the base. The label changes when a RelationChangedEvent for
  // this profile leads to ShowRelation.
  if (GetProfileData()) Forget(SocialActions::ToggleFollowing(*GetProfileData()));
}

void ModularProfileHeaderView::SetCustomization(const std::shared_ptr<ProfileCustomization>& customization,
                                                bool animate) {
  ProfileHeaderView::SetCustomization(customization, animate);
  // Both titles are needed, as they are shown joined by a space; one alone counts as none. The
  // base passes null when another profile is set, which removes the former titles.
  const bool hasTitles =
      customization && !customization->GetUserTitle1().empty() && !customization->GetUserTitle2().empty();
  ToggleUserTitle(hasTitles);
  if (hasTitles) userTitle->SetText(customization->GetUserTitle1() + " " + customization->GetUserTitle2());
}

void ModularProfileHeaderView::ToggleUserTitle(bool active) {
  userTitle.Show(active);
  userNameSoloText.Show(!active);
  // The solo label stands in for the name when there are no titles. A header that lacks this label
  // keeps userName, or it would show no name.
  userName.Show(active || !userNameSoloText);
}
}  // namespace Corvid
