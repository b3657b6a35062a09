#include "app/net/CorvidWebRequest.h"

#include <boost/json.hpp>
#include <fmt/format.h>

#include "app/account/AuthorizationManager.h"
#include "app/core/log/AppLog.h"
#include "app/net/NetworkUtility.h"
#include "app/net/validators/ValidationManager.h"
#include "engine/base/Errand.h"
#include "engine/base/records/Codec.h"

namespace Corvid {
CorvidWebRequest::CorvidWebRequest(Http::Request request, Server server, std::string endpoint)
    : request(std::move(request)),
      endpoint(std::move(endpoint)),
      profileId(AuthorizationManager::GetJwtProfileId()),
      info{.Server = server} {}

std::string CorvidWebRequest::GetJWT() const {
  for (const auto& [name, value] : request.Headers)
    if (name == NetworkUtility::AUTH_HEADER) return value;
  return "";
}

Task<std::optional<UntypedReply>> CorvidWebRequest::SendAsync(ExpectedData expected, std::stop_token token) {
  for (int resends = 0;; ++resends) {
    // Each try gets the headers of whoever is signed in now, so one for a former user ends here.
    if (IsForFormerUser()) co_return std::nullopt;
    request.Headers = NetworkUtility::CreateHeaders(info.Server);
    std::optional<UntypedReply> reply = co_await PerformSendAsync(expected, token);
    if (IsForFormerUser()) co_return std::nullopt;
    if (!reply || !reply->validation.Resend || resends == MOST_RESENDS) co_return reply;
  }
}

bool CorvidWebRequest::IsForFormerUser() const {
  const std::string current = AuthorizationManager::GetJwtProfileId();
  return !profileId.empty() && !current.empty() && profileId != current;
}

Task<std::optional<UntypedReply>> CorvidWebRequest::PerformSendAsync(ExpectedData expected,
                                                                     std::stop_token token) {
  const bool wasOffline = !NetworkUtility::IsInternetReachable();
  Http::Answer answer = co_await Http::Send(request, token);
  if (token.stop_requested()) co_return std::nullopt;
  SetIWebRequestInfo(answer);
  info.WasOffline = wasOffline;

  UntypedReply reply = co_await PopulateData(expected, std::move(answer.Bytes));
  if (token.stop_requested()) co_return std::nullopt;
  // What this finds concerns the whole app, whatever the request was for.
  if (const Ref<ValidationManager> validators = ValidationManager::Instance())
    reply.validation = co_await Errand::Run(
        {}, [&] { return validators->ValidateAsync(shared_from_this(), reply.Response); });
  if (token.stop_requested()) co_return std::nullopt;
  reply.Info = std::move(info);
  co_return reply;
}

void CorvidWebRequest::SetIWebRequestInfo(const Http::Answer& answer) {
  info = {.Server = info.Server,
          .Error = answer.Error,
          .IsHttpError = answer.Kind == Http::Result::StatusError,
          .IsNetworkError = answer.Kind == Http::Result::NoConnection,
          .ResponseCode = answer.Status,
          .Url = request.Address};
}

static int CountIn(const boost::json::object& body) {
  const Json* data = body.if_contains("data");
  for (const auto* place : {data ? data->if_object() : nullptr, &body})
    for (const char* key : {"total_count", "count"})
      if (const Json* found = place ? place->if_contains(key) : nullptr) {
        int count = 0;
        Reading reading;
        Codec<int>::Read(count, *found, reading);
        return std::max(0, count);
      }
  return 0;
}

// This runs on the worker pool.
static UntypedReply Deserialize(ExpectedData expected, std::string text) {
  UntypedReply reply;
  // The parsed text lies in one piece of memory, which goes at once when the records have taken what they
  // want.
  boost::json::monotonic_resource memory;
  const std::optional<Json> parsed = ParseJson(text, &memory);
  reply.Info.Text = std::move(text);
  if (!parsed || !parsed->is_object()) return reply;
  const Json& body = *parsed;
  reply.Response = ReadJson<Response>(body);
  if (!reply.Response) return reply;
  // An answer with an error in an unknown form is still no success.
  const Json* error = body.get_object().if_contains("Error");
  if (error && !error->is_null() && !reply.Response->Error) reply.Response.reset();

  const Json* data = expected.IsWhole ? &body : body.get_object().if_contains("data");
  if (data && expected.Reader) reply.Data = expected.Reader(*data);
  reply.Count = CountIn(body.get_object());
  return reply;
}

Task<UntypedReply> CorvidWebRequest::PopulateData(ExpectedData expected, std::string text) {
  if (text.empty()) co_return UntypedReply();
  UntypedReply reply = co_await Background(
      [expected, text = std::move(text)]() mutable { return Deserialize(expected, std::move(text)); });
  info.Text = std::move(reply.Info.Text);
  if (!reply.Response)
    AppLog::LogWarning(fmt::format("Failed to parse the answer of [{}] from JSON: {} bytes, status {}",
                                   endpoint, info.Text.size(), info.ResponseCode),
                       AppLogTag::APPLOGTAG_ENDPOINT);
  co_return reply;
}
}  // namespace Corvid
