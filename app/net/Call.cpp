#include "app/net/Call.h"

#include "app/core/log/AppLog.h"
#include "app/net/CorvidWebRequest.h"
#include "app/net/NetworkUtility.h"

namespace Corvid::Calling {
static Task<UntypedReply> SendAndCheck(std::shared_ptr<CorvidWebRequest> request, ExpectedData expected,
                                       std::stop_token token, std::stop_token requestToken,
                                       std::string what) {
  const Linked either(std::move(token), std::move(requestToken));
  std::optional<UntypedReply> answer = UntypedReply();
  if (request) answer = co_await request->SendAsync(expected, either.Token());

  UntypedReply reply = std::move(answer).value_or(UntypedReply());
  reply.What = std::move(what);
  if (!answer) {
    reply.Code = GeneralResponseCode::CANCELLED;
    co_return reply;
  }
  if (NetworkUtility::CheckResponse(reply, expected.Reader && !reply.Data)) co_return reply;
  reply.Data = nullptr;
  if (!reply.What.empty()) AppLog::LogError(reply.What + ": " + reply.Message, AppLogTag::APPLOGTAG_ENDPOINT);
  co_return reply;
}

Task<UntypedReply> Send(const std::string& endpoint, RequestBody body, std::stop_token token,
                        std::stop_token requestToken, std::string what, const CallOptions& options,
                        DataReader reader) {
  return SendAndCheck(
      NetworkUtility::CreateWebRequest(endpoint, options.Verb, body, options.Server, options.Timeout),
      {reader, options.Whole || options.Server != Server::Brantle}, std::move(token), std::move(requestToken),
      std::move(what));
}
}  // namespace Corvid::Calling
