#include "app/profile/PersonalInfoManager.h"

#include "app/net/Call.h"

namespace Corvid {
Task<bool> PersonalInfoManager::StartupAsync() {
  co_return true;
}

Task<std::optional<GetPersonalInfoData::ResponseData>> PersonalInfoManager::GetPersonalInfo() {
  const auto reply = co_await Call<GetPersonalInfoData::ResponseData>(
      Asks(GetPersonalInfoData::Endpoint), {}, {}, {}, {.Verb = HttpVerb::Get, .Server = Server::Qev});
  co_return reply.Data;
}

Task<> PersonalInfoManager::PostPersonalInfo(PostPersonalInfoData::RequestData request) {
  co_await Call(Keeps(PostPersonalInfoData::Endpoint), request, {}, {}, {.Server = Server::Qev});
}

Task<std::optional<CheckEmailData::ResponseData>> PersonalInfoManager::CheckEmail(
    CheckEmailData::RequestData request) {
  const auto reply = co_await Call<CheckEmailData::ResponseData>(Asks(CheckEmailData::Endpoint), request, {},
                                                                 {}, {.Server = Server::Legacy});
  co_return reply.Data;
}

Task<Reply<PostUpdateEmailData::ResponseData>> PersonalInfoManager::PostUpdateEmail(
    PostUpdateEmailData::RequestData request) {
  return Call<PostUpdateEmailData::ResponseData>(Adds(PostUpdateEmailData::Endpoint), request, {}, {},
                                                 {.Server = Server::Qev});
}

Task<Reply<>> PersonalInfoManager::SendVerificationEmail(SendVerificationData::RequestData request) {
  return Call(Keeps(SendVerificationData::Endpoint), request, {}, {}, {.Server = Server::Legacy});
}
}  // namespace Corvid
