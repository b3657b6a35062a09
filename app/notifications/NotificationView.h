// A list of notifications: its view, its entries and what an entry is about. Who fills it clones the template
// below the content object; the popup with all of a notification is PopupManager::NotificationDetailsPopup.
#pragma once
#include "app/Corvid.h"
#include "app/net/older/BulletinModel.h"
#include "engine/base/OrderedMap.h"
#include "engine/scene/Component.h"

namespace Corvid {
// ---- What such a list tells the app, through GlobalEventDispatcher

struct UnreadNotificationCountEvent {
  int unreadCount = 0;
};
struct ViewNotificationEvent {
  std::string notificationId;
};
// Raised when the user wants a notification gone.
struct DeleteNotificationEvent {
  std::string notificationId;
};

class NotificationView final : public Component {
 public:
  Ref<SceneObject> GetClaimItemTemplate() const { return notificationItemTemplate; }
  Ref<SceneObject> GetClaimScrollViewContentObject() const { return notificationScrollViewContentObject; }
  void ToggleNoMessagesTextVisibility(bool shouldShow) { noMessagesText.Show(shouldShow); }

 private:
  Ref<SceneObject> notificationItemTemplate, notificationScrollViewContentObject;
  Ref<SceneObject> noMessagesText;  // shown for an empty list
};

class NotificationItemView final : public Component {
 public:
  Engine::Event<> ViewButtonClicked;

  // Each text goes to its label, if there is one.
  void SetTitle(const std::string& title);
  void SetPublishedLabel(const std::string& publishedAtText);
  std::string GetNotificationTitle() const;
  std::string GetNotificationPostTime() const;

 private:
  void OnCreated() override;

  Ref<Text> TitleText, PublishedOutText;
  Ref<Button> viewButton;
};

struct NotificationItemModel final : Component {
  std::int64_t TimerEnd = 0, EpochTicks = 0, UnixTime = 0;
  int Seconds = 0;
  BulletinModel::Bulletin Bulletin;
  OrderedMap<BulletinEnums::MessageType, Ref<SceneObject>> IconMappingMessageTypeToIcon;
};
}  // namespace Corvid
