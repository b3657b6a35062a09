// The panels that the modular profile page is put together from. Each lives while one profile is shown.
#pragma once
#include "app/profile/page/ProfileDetailPanel.h"

namespace Corvid {
// The panel with score, cards, trophies, rating and balances.
class UserInfoPanelModule : public ProfileDetailPanel {
 public:
  void SetData(const Profile& model, bool isLocalUser) override;

 private:
  bool hasAskedForTrophies = false;
};

class OtherUserInfoPanelModule final : public UserInfoPanelModule {
  void OnCreated() override;

  Ref<Button> oppTrophyButton;
};

class FollowInfoPanelModule final : public ProfileDetailPanel {
 public:
  void SetData(const Profile& model, bool /*isLocalUser*/) override { SetFollowPanelInfo(model); }
};

class OtherUserActionsPanelModule final : public ProfileDetailPanel {
 public:
  void SetData(const Profile& model, bool /*isLocalUser*/) override { SetOtherUserActions(model); }
};
}  // namespace Corvid
