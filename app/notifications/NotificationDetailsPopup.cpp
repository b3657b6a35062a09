/*
 * Shows one notification in a popup and lets the user ask for its deletion. PopupManager opens it
 * with the texts and the id, which Initialize puts into the labels and keeps. Deleting is only
 * announced here, as a DeleteNotificationEvent with that id; whoever listens has to carry it out.
 */
#include "app/notifications/NotificationDetailsPopup.h"

#include "app/core/events/GlobalEventDispatcher.h"
#include "app/notifications/NotificationView.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/PopupOpening.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(NotificationDetailsPopup, FIELD(titleText), FIELD(detailsText), FIELD(datePublishedText),
          FIELD(closeButton), FIELD(deleteButton))

Ref<NotificationDetailsPopup> PopupManager::NotificationDetailsPopup(const std::string& title,
                                                                     const std::string& details,
                                                                     const std::string& publishDate,
                                                                     const std::string& id) {
  // All four are strings, so a swapped pair would still compile; the order is that of Initialize.
  return Open<Corvid::NotificationDetailsPopup>(notificationDetailsPopup, title, details, publishDate, id);
}

void NotificationDetailsPopup::OnCreated() {
  Listen(closeButton->Clicked, &NotificationDetailsPopup::HandleCloseButtonClicked);
  Listen(deleteButton->Clicked, &NotificationDetailsPopup::HandleDeleteButtonClicked);
}

void NotificationDetailsPopup::Initialize(const std::string& title, const std::string& details,
                                          const std::string& date, const std::string& identifier) {
  FillOrRemove(titleText, title);
  FillOrRemove(detailsText, details);
  FillOrRemove(datePublishedText, date);
  id = identifier;
}

void NotificationDetailsPopup::HandleDeleteButtonClicked() {
  // Runs when the function is left, so the popup closes only after the event has gone out.
  const OnExit close([this] { Close(); });
  GlobalEventDispatcher::Dispatch(DeleteNotificationEvent{id});
}
}  // namespace Corvid
