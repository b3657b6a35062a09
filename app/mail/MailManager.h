// MailManager: the signed-in user's inbox: mails, and the packs that wait to be opened, which it shows as one
// more item. It also counts for the badge.
#pragma once
#include <set>

#include "app/core/startup/IStartupSystemAsync.h"
#include "app/mail/MailData.h"
#include "app/net/Owed.h"
#include "engine/base/Latest.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class MailManager final : public StartupSingleton<MailManager>, public IStartupSystemAsync {
 public:
  Engine::Event<> RefreshMailList;  // the inbox has changed without the list having asked for it

  Task<bool> StartupAsync() override;

  const Mails& GetMailItems() const { return mailItems; }
  const std::vector<PackInstanceModel>& GetLimboItems() const { return limboItems; }
  bool HasLimboPacks() const { return !limboItems.empty(); }
  int GetTotalCount() const { return int(mailItems.size()) + HasLimboPacks(); }
  // All packs together count as one.
  int CountUnreadItems() const;

  // False when the call failed. Then the old mails stay.
  Task<bool> GetMailItemsFromServer();
  // Counts each waiting pack, as the server does.
  Task<std::optional<int>> GetUnreadMailCount(bool forceRefresh);

  Task<> MarkAsRead(std::string instanceId);
  // The mail is gone at once. It comes back if the server can't delete it.
  Task<> DeleteItem(std::string instanceId);
  Task<> ClaimMailAsync(std::string mailId);
  // Opens all waiting packs at once.
  Task<> OpenLimboPacks();

 private:
  Task<std::optional<int>> CountForBadge(bool refresh, std::stop_token) {
    return GetUnreadMailCount(refresh);
  }
  // Fetches the inbox without the list having asked for it.
  Task<bool> Refresh();
  Task<bool> FetchInbox();
  bool RemoveItem(std::string_view instanceId);
  void ForgetUser();

  Mails mailItems;
  std::vector<PackInstanceModel> limboItems;
  std::set<std::string> removedIds;  // a list that was on its way may still hold them
  std::optional<int> unreadMailCount;
  Latest fetching;
  Owed inbox;
  bool isOpeningPacks = false;
};
}  // namespace Corvid
