/*
 * Keeps the inbox in memory and carries out what the user does with it. A fetch replaces mails and
 * packs together, or neither. Refreshes and removals raise RefreshMailList, on which the list
 * reads the contents from here. Removed Ids are remembered, so that a fetch already under way
 * can't bring a deleted or claimed mail back. A change of user drops the contents, along with the
 * fetches still running.
 */
#include "app/mail/MailManager.h"

#include "app/account/UserChanged.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/log/AppLog.h"
#include "app/home/ActivityManager.h"
#include "app/mail/MailService.h"
#include "app/net/OldAnswers.h"
#include "app/profile/ProfileManager.h"
#include "app/rewards/RedemptionAcquisitionHelper.h"
#include "app/rewards/packs/PacksService.h"
#include "app/services/AnalyticsManager.h"
#include "engine/base/OnExit.h"

namespace Corvid {
static constexpr char PROFILE[] = "profile";  // who owns the packs

Task<bool> MailManager::StartupAsync() {
  Listen(GlobalEventDispatcher::Of<UserChanged>(), &MailManager::ForgetUser);
  ActivityManager::RegisterCounter(ActivityType::Mail, {this, &MailManager::CountForBadge});
  co_return true;
}

void MailManager::ForgetUser() {
  // Running fetches are dropped before the lists are cleared, so that a late answer for the last
  // user isn't stored.
  fetching.Forget();
  inbox.Forget();
  mailItems.clear();
  limboItems.clear();
  removedIds.clear();
  unreadMailCount.reset();
  RefreshMailList.Raise();
}

// ---- Fetching and counting

Task<bool> MailManager::GetMailItemsFromServer() {
  const auto run = fetching.Begin();
  const OldAnswers old;
  const auto findMails = MailService::Instance()->GetMailAsync();
  const auto findPacks = PacksService::Instance()->FindPacksAsync(PROFILE, ProfileManager::GetCurrentId());
  const auto mails = co_await findMails;
  const auto packs = co_await findPacks;
  if (!mails || !packs) co_return false;
  // An answer is dropped when a later fetch or a change of user has overtaken it, or when it is an
  // old one and the inbox already holds something. The result is still true, as the calls
  // themselves succeeded.
  const bool knowsNewer = !run.IsCurrent() || (old.HaveCome() && GetTotalCount() > 0);
  if (knowsNewer) co_return true;
  mailItems = *mails;
  std::erase_if(mailItems, [this](const auto& mail) { return removedIds.contains(mail->Id); });
  limboItems = *packs;
  if (const Ref<ActivityManager> activity = ActivityManager::Instance())
    activity->SetActivity(ActivityType::Mail, CountUnreadItems());
  co_return true;
}

Task<bool> MailManager::Refresh() {
  return inbox.Fetch([this] { return FetchInbox(); });
}

Task<bool> MailManager::FetchInbox() {
  const bool hasCome = co_await GetMailItemsFromServer();
  if (hasCome) RefreshMailList.Raise();
  co_return hasCome;
}

// Two unread mails and three packs give 2 + 1 = 3 here, where GetUnreadMailCount would reach 2 + 3
// = 5.
int MailManager::CountUnreadItems() const {
  return int(std::ranges::count_if(mailItems, [](const auto& mail) { return !mail->IsOpened(); })) +
         HasLimboPacks();
}

Task<std::optional<int>> MailManager::GetUnreadMailCount(bool forceRefresh) {
  if (!forceRefresh && unreadMailCount) co_return unreadMailCount;
  const std::string asker = ProfileManager::GetCurrentId();
  const auto countMails = MailService::Instance()->GetMailUnreadCountOnly();
  const auto countPacks = PacksService::Instance()->FindLimboPackCountOnly();
  const auto mails = co_await countMails;
  const auto packs = co_await countPacks;
  // The user can change while the counts are on their way; such a count is neither returned nor
  // kept.
  if (asker != ProfileManager::GetCurrentId() || !mails || !packs) co_return std::nullopt;
  co_return unreadMailCount = *mails + *packs;
}

// ---- What the user does with them

Task<> MailManager::MarkAsRead(std::string instanceId) {
  const std::shared_ptr<MailInstance> read = co_await MailService::Instance()->MarkAsReadAsync(instanceId);
  if (!read) co_return;
  const auto known = std::ranges::find(mailItems, read->Id, &MailInstance::Id);
  if (known == mailItems.end()) co_return;
  // The record is overwritten in place, so rows that share the pointer see the new status. The
  // badge drops by one only if the mail was unread before, so a second call doesn't lower it
  // again.
  const bool wasOpened = std::exchange(**known, *read).IsOpened();  // for all that show it
  const Ref<ActivityManager> activity = ActivityManager::Instance();
  if (!wasOpened && activity) activity->RefreshActivity(ActivityType::Mail, -1, false);
}

bool MailManager::RemoveItem(std::string_view instanceId) {
  const auto known = std::ranges::find(mailItems, instanceId, &MailInstance::Id);
  if (known == mailItems.end()) return false;
  removedIds.insert((*known)->Id);
  mailItems.erase(known);
  RefreshMailList.Raise();
  return true;
}

Task<> MailManager::DeleteItem(std::string instanceId) {
  if (!RemoveItem(instanceId)) co_return AppLog::LogWarning("Unable to remove mail from list?");
  if (co_await MailService::Instance()->DeleteItemAsync(instanceId) > 0) co_return;
  // The Id has to leave removedIds before the refresh, or GetMailItemsFromServer would filter the
  // mail out again.
  removedIds.erase(instanceId);
  co_await Refresh();
}

Task<> MailManager::ClaimMailAsync(std::string mailId) {
  if (!co_await Claim(MailService::Instance()->ClaimMailAsync(mailId)))
    co_await Refresh();
  else if (RemoveItem(mailId))
    AnalyticsManager::TrackEvent(AnalyticsConstants::MAIL_CLAIM);
}

// The server says whether the packs were opened: the user may have left the celebration for a set.
Task<> MailManager::OpenLimboPacks() {
  // A second press does nothing while packs are being opened; OnExit lifts the flag on every way
  // out.
  if (!HasLimboPacks() || std::exchange(isOpeningPacks, true)) co_return;
  const OnExit done([this] { isOpeningPacks = false; });
  RedemptionResponseData grant;
  for (const PackInstanceModel& pack : limboItems) grant.PackInstanceIds[pack.Id] = pack.PackId;
  co_await RedemptionAcquisitionHelper::AcquireAsync(std::move(grant));
  co_await Refresh();
}
}  // namespace Corvid
