// ProfileHeaderController: keeps the header in the top band at the profile, the size and the unread mail that
// count.
#pragma once
#include "app/Corvid.h"
#include "app/core/settings/ActivityType.h"
#include "engine/scene/Component.h"

namespace Corvid {
class ProfileHeaderView;
class UrlBuilder;
struct ProfileHeaderUpdatedEvent;

class ProfileHeaderController : public Component {
  void OnCreated() override;
  void OnStarted() override { RefreshProfile(); }

  void RefreshProfile();
  Task<> FetchUnreadCount(ActivityType type);
  void OnProfileUpdated(const ProfileHeaderUpdatedEvent& event);
  void OnActivityCountChanged(ActivityType type, std::optional<int> count);
  void HandleTabSelected(const UrlBuilder& url);
  void HandleMailButtonClicked();

  Ref<ProfileHeaderView> headerView;
  int lastUnreadMailCount = 0, lastUnreadThreadCount = 0;
};
}  // namespace Corvid
