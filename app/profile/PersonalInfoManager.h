// PersonalInfoManager: the account's personal data, which the older servers hold. It hands each answer back
// as it came, and shows nothing.
#pragma once
#include "app/core/startup/IStartupSystemAsync.h"
#include "app/net/ResponseInfo.h"
#include "app/net/older/AccountRecords.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class PersonalInfoManager : public StartupSingleton<PersonalInfoManager>, public IStartupSystemAsync {
 public:
  Task<bool> StartupAsync() override;

  Task<Reply<>> SendVerificationEmail(SendVerificationData::RequestData request);
};
}  // namespace Corvid
