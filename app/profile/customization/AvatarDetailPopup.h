// AvatarDetailPopup: avatars large, to page through. The one in the middle can be selected and shared.
//
//   PopupManager::Instance()->InstantiateAvatarDetailPopup({.ViewedDefinition = avatar});
#pragma once
#include "app/Corvid.h"
#include "app/ui/popups/Popup.h"

namespace Corvid {
class AvatarCustomizationDefinition;
class LoadingScreenController;
class ProfileCustomization;
class ScrollCell;
class ShareToSocialBlock;
class SnapScrollView;

struct AvatarDetailInitializationData {
  // null: the avatar of a profile that has none
  using Avatar = std::shared_ptr<AvatarCustomizationDefinition>;

  Avatar ViewedDefinition;
  std::vector<Avatar> AllDefinitions;  // empty: only the viewed avatar
  bool FromList = false;               // opened from the user's list of avatars
  std::string OwnerID;                 // whom a shared picture names
  bool EnableSharing = true, EnableSelection = true;

  // The index of the viewed avatar among all. 0 when it isn't among them.
  int GetViewedIndex() const;
};

class AvatarDetailPopup final : public Popup {
 public:
  void Initialize(AvatarDetailInitializationData input) { Forget(InitAsync(std::move(input))); }

 private:
  void OnCreated() override;
  Task<> InitAsync(AvatarDetailInitializationData input);
  const AvatarDetailInitializationData::Avatar& GetCentred() const;
  void OnCellAdded(const Ref<ScrollCell>& cell, int index);
  void OnCellSelected();
  Task<> OnSelect();
  void OnView();
  void OnShare();

  Ref<LoadingScreenController> loadingScreen;
  Ref<SnapScrollView> snapScrollView;
  Ref<Button> closeButton, selectButton, viewButton, shareButton;
  Ref<Text> title;
  Ref<ShareToSocialBlock> shareToSocialBlock;

  AvatarDetailInitializationData avatarData;
  std::shared_ptr<ProfileCustomization>
      profileCustomization;  // the signed-in user's; null when it didn't come
};
}  // namespace Corvid
