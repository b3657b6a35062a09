/*
 * Shows due notices one at a time and opens the one that is tapped. While a toast is shown, no
 * notice is taken from Notices, so what is due stays there for a later call of ShowDue.
 */
#include "app/engagement/notifications/NoticeToast.h"

#include "app/services/LocalServices.h"
#include "app/ui/kit/PopIn.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(NoticeToast, FIELD(title), FIELD(text), FIELD(button))

void NoticeToast::ShowDue() {
  std::optional<Notice> due = shown ? std::nullopt : Notices::TakeDue();
  if (!due) return;
  shown = LocalServices::Show<NoticeToast>("services/Notice");
  shown->title->SetText(due->Title);
  shown->text->SetText(due->Text);
  shown->text.Show(!due->Text.empty());
  // Comes last, because the move empties the title and text that the lines above read.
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
