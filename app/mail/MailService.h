// MailService: the client of the signed-in user's mails. It tells the user why a call failed, and answers
// none.
#pragma once
#include "app/mail/MailData.h"
#include "app/net/Service.h"
#include "app/rewards/Claim.h"

namespace Corvid {
class MailService final : public Service<MailService> {
 public:
  Task<std::optional<Mails>> GetMailAsync();
  // Answers the mail as it is afterwards.
  Task<std::shared_ptr<MailInstance>> MarkAsReadAsync(std::string mailId);
  // Answers how many mails were removed.
  Task<int> DeleteItemAsync(std::string mailId);
  Task<std::optional<ClaimedReward>> ClaimMailAsync(std::string instanceId);
  Task<std::optional<int>> GetMailUnreadCountOnly();
};
}  // namespace Corvid
