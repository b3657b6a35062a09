// ModularProfileHeaderController: tells the modular header when a profile page is open, and does what its
// buttons and its menu ask.
#pragma once
#include "app/profile/header/ProfileHeaderController.h"

namespace Corvid {
class ModularProfileHeaderView;

class ModularProfileHeaderController final : public ProfileHeaderController {
 public:
  // Content wires the menu's buttons to these.
  void OnIgnoreUser();
  void OnReportUser();

 private:
  void OnCreated() override;
  void HandleTabSelected(const UrlBuilder& url) override;
  void HandleProfileUpdatedEvent() override;

  void HandleFollowClicked();
  void HandleOnlineStatusButtonClicked();
  void HandleCustomizeClicked();

  Ref<ModularProfileHeaderView> modularHeaderView;
};
}  // namespace Corvid
