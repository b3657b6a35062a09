#include "app/profile/PersonalInfoManager.h"

#include "app/net/Call.h"

namespace Corvid {
Task<bool> PersonalInfoManager::StartupAsync() {
  co_return true;
}

Task<Reply<>> PersonalInfoManager::SendVerificationEmail(SendVerificationData::RequestData request) {
  return Call(SendVerificationData::Endpoint, request, {}, {}, {.Server = Server::Legacy});
}
}  // namespace Corvid
