/*
 * Shows avatars in a paging view and lets the centred one be selected or shared. Opening stores
 * the data, fetches the signed-in user's customization behind the loading screen and then fills
 * the scroll view, whose events set up the cells and adapt the title and buttons to the avatar in
 * the centre. The centred avatar is looked up by the scroll view's index, so the list of avatars
 * has to stay unchanged once the view is filled.
 */
#include "app/profile/customization/AvatarDetailPopup.h"

#include <algorithm>

#include "app/core/text/TermLookup.h"
#include "app/profile/ProfileManager.h"
#include "app/profile/customization/CustomizationManager.h"
#include "app/profile/customization/ProfileAvatar.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsManager.h"
#include "app/social/sharing/ShareToSocialBlock.h"
#include "app/ui/lists/scroll/SnapScrollView.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/PopupOpening.h"
#include "app/ui/screens/LoadingScreenController.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(AvatarDetailPopup, FIELD(loadingScreen), FIELD(snapScrollView), FIELD(closeButton),
          FIELD(selectButton), FIELD(viewButton), FIELD(shareButton), FIELD(title), FIELD(shareToSocialBlock))

Ref<AvatarDetailPopup> PopupManager::InstantiateAvatarDetailPopup(AvatarDetailInitializationData data) {
  return Open<AvatarDetailPopup>(avatarDetailPopup, std::move(data));
}

int AvatarDetailInitializationData::GetViewedIndex() const {
  const auto idOf = [](const Avatar& avatar) { return avatar ? avatar->GetId() : ""; };
  // Compares ids rather than pointers, so another object for the same avatar matches too. With the
  // ids a, b, c and c viewed, the result is 2.
  const auto viewed = std::ranges::find(AllDefinitions, idOf(ViewedDefinition), idOf);
  return viewed == AllDefinitions.end() ? 0 : int(viewed - AllDefinitions.begin());
}

void AvatarDetailPopup::OnCreated() {
  Listen(snapScrollView->CellAdded, &AvatarDetailPopup::OnCellAdded);
  Listen(snapScrollView->CellSelected, &AvatarDetailPopup::OnCellSelected);
  Listen(closeButton->Clicked, &AvatarDetailPopup::Close);
  Listen(selectButton->Clicked, &AvatarDetailPopup::OnSelect);
  Listen(viewButton->Clicked, &AvatarDetailPopup::OnView);
  Listen(shareButton->Clicked, &AvatarDetailPopup::OnShare);
}

Task<> AvatarDetailPopup::InitAsync(AvatarDetailInitializationData input) {
  avatarData = std::move(input);
  // At least one page must exist, because GetCentred reads the list with at(), which throws on an
  // empty one.
  if (avatarData.AllDefinitions.empty()) avatarData.AllDefinitions = {avatarData.ViewedDefinition};
  shareButton.Show(avatarData.EnableSharing);
  title.Show(avatarData.EnableSelection);
  viewButton.Show(avatarData.EnableSelection && !avatarData.FromList);

  loadingScreen->ShowLoading();
  profileCustomization =
      co_await CustomizationManager::Instance()->FetchCustomizationAsync(ProfileManager::GetCurrentId());
  loadingScreen->Hide();
  // Has to wait for the fetch: OnCellSelected judges avatars by the customization, and without it
  // would not recognise the one in use.
  snapScrollView->Init(int(avatarData.AllDefinitions.size()), avatarData.GetViewedIndex(), true);
}

const AvatarDetailInitializationData::Avatar& AvatarDetailPopup::GetCentred() const {
  return avatarData.AllDefinitions.at(snapScrollView->GetItemIndex());
}

void AvatarDetailPopup::OnCellAdded(const Ref<ScrollCell>& cell, int index) {
  if (const Ref<ProfileAvatar> avatar = cell->Find<ProfileAvatar>())
    avatar->Initialize(avatarData.AllDefinitions.at(index), {}, true);
}

void AvatarDetailPopup::OnCellSelected() {
  const auto& avatar = GetCentred();
  const auto& own = profileCustomization;
  // A real avatar is current if its id is the one in use. A null entry is current if the user has
  // no avatar, or if the customization didn't come.
  const bool isCurrent =
      avatar ? own && own->GetAvatarId() == avatar->GetId() : !own || !own->GetAvatarDefinition();
  // An avatar that needs unlocking counts as locked while there is no customization.
  const bool isUnlocked =
      avatar && (!avatar->RequiresUnlock() || (own && own->IsAvatarUnlocked(avatar->GetId())));
  const char* term = isCurrent    ? "ProfileMenu/CURRENT_AVATAR"
                     : isUnlocked ? "ProfileMenu/SELECT_AVATAR"
                                  : "ProfileMenu/COLLECT_AVATAR";
  title->SetText(avatar || isCurrent ? TermLookup::Get(term) : "");
  // A locked avatar opened from the list keeps a visible but disabled button; opened from
  // elsewhere, it has no button.
  selectButton.Show(avatarData.EnableSelection &&
                    (isUnlocked || avatarData.FromList || (!avatar && isCurrent)));
  // OnSelect dereferences the centred avatar and relies on this line: for a null entry isUnlocked
  // is false, so the button is disabled.
  selectButton->SetInteractable(isUnlocked && !isCurrent);
  shareButton->SetInteractable(avatar != nullptr);
}

// The choice is carried out also when the popup is closed meanwhile.
Task<> AvatarDetailPopup::OnSelect() {
  // Drops a click made while an earlier choice, or the first fetch, is still under way.
  if (loadingScreen->IsLoading()) co_return;
  // Copies the shared pointer, so the avatar stays the one that was clicked, and stays alive, even
  // if another is centred during the wait.
  const auto avatar = GetCentred();
  loadingScreen->ShowLoading(false);
  if (co_await CustomizationManager::Instance()->SelectCustomization(avatar->GetCustomizationType(),
                                                                     avatar->GetId()))
    AnalyticsManager::TrackEvent(
        AnalyticsConstants::PROFILE_CHANGED_AVATAR,
        {AnalyticsConstants::AVATAR_NAME, avatar->GetName(), AnalyticsConstants::AVATAR_ID, avatar->GetId()});
  loadingScreen->Hide();
  // Closes whether or not the selection succeeded; only the analytics event depends on success.
  Close();
}

void AvatarDetailPopup::OnView() {
  AnalyticsManager::TrackEvent(AnalyticsConstants::AVATAR_DISPLAY_VIEW_MY_AVATARS_CLICKED);
  Navigator::Open(LayoutDefinitions::GetProfileCustomizationScreen());
  Close();
}

void AvatarDetailPopup::OnShare() {
  shareToSocialBlock->InitShareData(
      {.Type = SocialShareType::AVATAR, .AvatarData = GetCentred(), .OwnerID = avatarData.OwnerID});
  shareToSocialBlock.Show();
}
}  // namespace Corvid
