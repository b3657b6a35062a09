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

  // Unset when nothing readable came.
  Task<std::optional<GetPersonalInfoData::ResponseData>> GetPersonalInfo();
  Task<> PostPersonalInfo(PostPersonalInfoData::RequestData request);

  // The address is free when the answer's status code is 200.
  Task<std::optional<CheckEmailData::ResponseData>> CheckEmail(CheckEmailData::RequestData request);
  Task<Reply<PostUpdateEmailData::ResponseData>> PostUpdateEmail(PostUpdateEmailData::RequestData request);
  Task<Reply<>> SendVerificationEmail(SendVerificationData::RequestData request);
};
}  // namespace Corvid
