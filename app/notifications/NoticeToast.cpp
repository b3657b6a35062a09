#include "app/notifications/NoticeToast.h"

#include "app/services/LocalServices.h"
#include "app/services/browser/WebBrowserView.h"
#include "app/ui/kit/PopIn.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/popups/DisplayPopup.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(NoticeToast, FIELD(title), FIELD(text), FIELD(button))

// The screen is taken by a celebration, by a card or a page that fills it, or by what covers the whole app.
static bool IsScreenTaken() {
  return PopupManager::IsAppCovered() || WebBrowserView::IsOpen() ||
         NavigationManager::Instance()->IsNavigationLocked() ||
         PopupManager::Instance()->GetObject()->GetBelow<TheaterModePopup>();
}

void NoticeToast::ShowDue() {
  std::optional<Notice> due = shown || IsScreenTaken() ? std::nullopt : Notices::TakeDue();
  if (!due) return;
  shown = LocalServices::Show<NoticeToast>("services/Notice");
  shown->title->SetText(due->Title);
  shown->text->SetText(due->Text);
  shown->text.Show(!due->Text.empty());
  shown->notice = std::move(*due);
}

void NoticeToast::OnCreated() {
  Listen(button->Clicked, &NoticeToast::OnTapped);
}

void NoticeToast::OnTapped() {
  GetObject()->Get<PopIn>()->Close();
  Notices::Open(notice);
}
}  // namespace Corvid
