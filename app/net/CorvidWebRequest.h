// CorvidWebRequest: one request on its way. It is sent, its answer is read on the worker pool and validated,
// and it is sent again with fresh headers when a validator asks for that. Features use it through Call.
#pragma once
#include "app/net/UntypedReply.h"
#include "engine/device/Http.h"

namespace Corvid {
struct ExpectedData {
  DataReader Reader = nullptr;  // null: no data are expected
  bool IsWhole = false;         // whether T is the body itself, not its "data"
};

class CorvidWebRequest : public std::enable_shared_from_this<CorvidWebRequest> {
 public:
  static constexpr int MOST_RESENDS = 2;

  CorvidWebRequest(Http::Request request, Server server, std::string endpoint);

  // Answers what came last, as a validator may have the request sent again. Nothing when the token has
  // stopped, or the answer is for a former user.
  Task<std::optional<UntypedReply>> SendAsync(ExpectedData expected, std::stop_token token);

  const std::string& GetEndpoint() const { return endpoint; }
  const IWebRequestInfo& GetInfo() const { return info; }
  // The access token that the request carries, and the profile in whose name it was made.
  std::string GetJWT() const;
  const std::string& GetProfileId() const { return profileId; }
  // Whether another profile has become current since the request was made. Decided here once, so that no
  // cache or screen has to ask whose answer it got.
  bool IsForFormerUser() const;

 private:
  Task<std::optional<UntypedReply>> PerformSendAsync(ExpectedData expected, std::stop_token token);
  void SetIWebRequestInfo(const Http::Answer& answer);
  Task<UntypedReply> PopulateData(ExpectedData expected, std::string text);

  Http::Request request;
  std::string endpoint, profileId;
  IWebRequestInfo info;
};
}  // namespace Corvid
