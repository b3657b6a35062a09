// The wire records of mails.
#pragma once
#include "app/Corvid.h"
#include "app/rewards/Redeemable.h"
#include "app/ui/navigation/DeeplinkModel.h"

namespace Corvid {
struct MailDefinition {
  std::string Id, title, message;
  std::string status, recipientOption, recipientCohorts;
  std::string sentTime, createTime, modifyTime;
  std::optional<RedeemableData> redeemable;  // a plain message has none
  std::optional<std::vector<DeeplinkDTO>> deeplinkObjects;
};

// One user's copy of a mail. MailManager finds, claims and deletes it by this Id, not by the one
// in mailDefinition.
struct MailInstance {
  static constexpr const char* OPENED_STATUS = "opened";

  std::string Id, app, profileId;
  std::string status;
  std::string claimedAt, mailDefId;
  MailDefinition mailDefinition;
  std::string createTime, modifyTime;

  // The comparison is exact, so every other status, an empty one included, counts as unread.
  bool IsOpened() const { return status == OPENED_STATUS; }
  bool HasReward() const { return mailDefinition.redeemable.has_value(); }
};
using Mails = std::vector<std::shared_ptr<MailInstance>>;
}  // namespace Corvid
