// MailController: the inbox, the second tab of the mail screen. Packs that wait to be opened come first.
#pragma once
#include "app/mail/MailItem.h"
#include "app/ui/lists/PagedListScreen.h"

namespace Corvid {
class MailController final : public PagedListScreen<InboxEntry> {
 public:
  void OnCreated() override;

 private:
  PageTask FetchPage(PagedRequest page) override;
  void GetMailFromCache();

  bool isFromCache = false;  // the next fetch takes what the manager holds
};
}  // namespace Corvid
