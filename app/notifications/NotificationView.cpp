/*
 * Ties the list's components to their fields and passes a tap on an entry's button on as
 * ViewButtonClicked, so that a listener needs only the entry, not its button.
 */
#include "app/notifications/NotificationView.h"

#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(NotificationView, FIELD(notificationItemTemplate), FIELD(notificationScrollViewContentObject),
          FIELD(noMessagesText))
COMPONENT(NotificationItemView, FIELD(TitleText, "titleText"), FIELD(PublishedOutText, "publishedOutText"),
          FIELD(viewButton))
COMPONENT(NotificationItemModel, FIELD(IconMappingMessageTypeToIcon, "icons"))

void NotificationItemView::OnCreated() {
  viewButton->Clicked.Add(this, [this] { ViewButtonClicked.Raise(); });
}

void NotificationItemView::SetTitle(const std::string& title) {
  TitleText.Try(&Text::SetText, title);
}

void NotificationItemView::SetPublishedLabel(const std::string& publishedAtText) {
  PublishedOutText.Try(&Text::SetText, publishedAtText);
}

std::string NotificationItemView::GetNotificationTitle() const {
  // The label is the only place that holds the text: without one, what SetTitle was given is lost
  // and this is empty.
  return TitleText ? TitleText->GetText() : "";
}

std::string NotificationItemView::GetNotificationPostTime() const {
  return PublishedOutText ? PublishedOutText->GetText() : "";
}
}  // namespace Corvid
