// ProfileHeaderController: keeps the header in the top band at the profile, the size and the unread mail that
// count.
#pragma once
#include "app/Corvid.h"
#include "app/core/settings/ActivityType.h"
#include "engine/base/Latest.h"
#include "engine/scene/Component.h"

namespace Corvid {
class AvatarCustomizationDefinition;
class ProfileHeaderView;
class UrlBuilder;
struct ProfileHeaderUpdatedEvent;

class ProfileHeaderController : public Component {
 protected:
  void OnCreated() override;
  // An override must call this one too, or the buttons stay usable on the pages they lead to.
  virtual void HandleTabSelected(const UrlBuilder& url);
  virtual void HandleProfileUpdatedEvent() { RefreshProfile(true); }

 private:
  // By now OnCreated has set headerView and attached the listeners.
  void OnStarted() override { ShowSignedInUser(); }

  void ShowSignedInUser();
  void RefreshProfile(bool animate);
  Task<> FetchUnreadCount(ActivityType type);
  void OnProfileUpdated(const ProfileHeaderUpdatedEvent& event);
  void OnCountOutdated(ActivityType type);
  void OnActivityCountChanged(ActivityType type, std::optional<int> count);
  void HandleAvatarClicked(const std::string& profileId,
                           const std::shared_ptr<AvatarCustomizationDefinition>& definition);
  void HandleMailButtonClicked();

  Ref<ProfileHeaderView> headerView;
  // Kept apart so that a new count of one type replaces only its own share of the sum.
  int lastUnreadMailCount = 0, lastUnreadThreadCount = 0;
  // Tracks requests by type, so a mail request doesn't make a running one for threads stale.
  LatestBy<ActivityType> unreadRequests;
};
}  // namespace Corvid
