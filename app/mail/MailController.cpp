/*
 * Fills the inbox list: each fetch returns the packs and all mails as one page, either from the
 * server or, after MailManager has raised RefreshMailList, from what it already holds.
 */
#include "app/mail/MailController.h"

#include "app/mail/MailManager.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(MailController, FIELD(list))

void MailController::OnCreated() {
  Listen(MailManager::Instance()->RefreshMailList, &MailController::GetMailFromCache);
  Open();
}

void MailController::GetMailFromCache() {
  isFromCache = true;
  Forget(list->Refresh());
}

// The whole inbox is one page.
MailController::PageTask MailController::FetchPage(PagedRequest) {
  const Ref<MailManager> manager = MailManager::Instance();
  // The flag is used up by one fetch, so the refresh after that asks the server again. A failed
  // call yields no page.
  if (!std::exchange(isFromCache, false) && !co_await manager->GetMailItemsFromServer())
    co_return std::nullopt;
  std::vector<InboxEntry> entries;
  if (manager->HasLimboPacks()) entries.push_back({.PackCount = int(manager->GetLimboItems().size())});
  for (const std::shared_ptr<MailInstance>& mail : manager->GetMailItems()) entries.push_back({.Mail = mail});
  co_return CountedPage<InboxEntry>{.Items = entries, .Total = int(entries.size())};
}
}  // namespace Corvid
