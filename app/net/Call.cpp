#include "app/net/Call.h"

#include <map>

#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/log/AppLog.h"
#include "app/net/CorvidWebRequest.h"
#include "app/net/LatestFailure.h"
#include "app/net/NetworkUtility.h"
#include "app/net/OldAnswers.h"
#include "app/net/Owed.h"
#include "app/net/UserActed.h"

namespace Corvid::Calling {
namespace {
constexpr int MOST_TRIES = 3;
constexpr double PATIENCE = 3;  // seconds

// Deeds are what the user does with a service. They outdate what it told before.
struct Deeds {
  int OnTheirWay = 0, Done = 0;
};
std::map<std::string, Deeds> deeds;  // by the service's name
int additions = 0;                   // additions may pay or take anything, so they outdate all services

Deeds& DeedsFor(const Endpoint& endpoint) {
  return deeds[endpoint.Name.substr(0, endpoint.Name.find("://"))];
}

// A deed counts until its answer has come, also when nobody waits for that any more.
class DeedOnItsWay {
 public:
  explicit DeedOnItsWay(const Endpoint& endpoint) : service(DeedsFor(endpoint)), does(endpoint.Does) {
    if (IsDeed()) ++service.OnTheirWay;
  }
  DeedOnItsWay(const DeedOnItsWay&) = delete;
  ~DeedOnItsWay() {
    if (!IsDeed()) return;
    --service.OnTheirWay;
    ++(does == Deed::Adds ? additions : service.Done);
  }

 private:
  bool IsDeed() const { return does == Deed::Sets || does == Deed::Adds; }

  Deeds& service;
  const Deed does;
};

UntypedReply Cancelled() {
  UntypedReply reply;
  reply.Code = GeneralResponseCode::CANCELLED;
  return reply;
}

// The request is sent until its answer is one to go by.
Task<UntypedReply> Perform(std::shared_ptr<CorvidWebRequest> request, Endpoint endpoint,
                           ExpectedData expected, std::stop_token token) {
  const double begun = Now(Clock::Real);
  const Deeds& service = DeedsFor(endpoint);
  UntypedReply reply;
  for (int tries = 1;; ++tries) {
    const int doneBefore = service.Done + additions;
    std::optional<UntypedReply> answer = co_await request->SendAsync(expected, token);
    if (!answer) co_return Cancelled();
    // When a repetition fails, the answer of an earlier try is better than none.
    if (NetworkUtility::CheckResponse(*answer, expected.Reader && !answer->Data) || !reply)
      reply = std::move(*answer);
    reply.Does = endpoint.Does;
    const bool isOld = endpoint.Does == Deed::Asks && reply &&
                       (service.OnTheirWay > 0 || doneBefore != service.Done + additions);
    reply.IsOld |= isOld;  // and stays so when the repetition fails
    if (tries == MOST_TRIES) co_return reply;

    if (isOld && service.OnTheirWay > 0) {  // ask again when the deeds have ended, if that is soon
      const double end = Now(Clock::Real) + PATIENCE;
      co_await Until([&service, end] { return service.OnTheirWay == 0 || Now(Clock::Real) > end; }, token);
      if (token.stop_requested() || request->IsForFormerUser()) co_return Cancelled();
      if (service.OnTheirWay > 0) co_return reply;
    }
    // The user has waited long enough when one try took all its time.
    const bool isUnclear = endpoint.Does == Deed::Sets && reply.IsUnanswered() &&
                           Now(Clock::Real) - begun < NetworkUtility::DefaultServiceTimeoutSeconds;
    if (!isOld && !isUnclear) co_return reply;
  }
}

Task<UntypedReply> PerformAfter(AnyTask former, std::shared_ptr<CorvidWebRequest> request, Endpoint endpoint,
                                ExpectedData expected, std::stop_token token) {
  if (!former.IsDone()) co_await Outcome{former};
  co_return co_await Perform(std::move(request), std::move(endpoint), expected, std::move(token));
}

// Of two calls that set the same thing, the later one has to arrive last.
Task<UntypedReply> PerformInTurn(std::shared_ptr<CorvidWebRequest> request, Endpoint endpoint,
                                 ExpectedData expected, std::stop_token token) {
  static std::map<std::string, AnyTask> latest;
  if (endpoint.Does != Deed::Sets)
    return Perform(std::move(request), std::move(endpoint), expected, std::move(token));
  std::erase_if(latest, [](const auto& each) { return each.second.IsDone(); });
  const std::string thing = endpoint.Thing.empty() ? endpoint.Name : endpoint.Thing;
  const auto sending = PerformAfter(latest[thing], std::move(request), std::move(endpoint), expected, token);
  latest[thing] = sending;
  return sending;
}

Task<UntypedReply> SendAndCheck(std::shared_ptr<CorvidWebRequest> request, Endpoint endpoint,
                                ExpectedData expected, std::stop_token token, std::stop_token requestToken,
                                std::string what) {
  const Linked either(std::move(token), std::move(requestToken));
  std::optional<DeedOnItsWay> deed(endpoint);
  const bool isAddition = endpoint.Does == Deed::Adds;
  UntypedReply reply;
  if (request) reply = co_await PerformInTurn(request, std::move(endpoint), expected, either.Token());
  deed.reset();  // so that what is asked from here on is new
  reply.What = std::move(what);
  if (reply.IsOld) OldAnswers::Count();
  Owed::Hear(reply);
  if (isAddition && !reply.GetError() && !reply.Info.WasOffline) GlobalEventDispatcher::Dispatch(UserActed{});
  if (reply || reply.IsCancelled()) co_return reply;
  reply.Data = nullptr;
  LatestFailure::Keep(reply);
  if (!reply.What.empty()) AppLog::LogError(reply.What + ": " + reply.Message, AppLogTag::APPLOGTAG_ENDPOINT);
  co_return reply;
}
}  // namespace

Task<UntypedReply> Send(Endpoint endpoint, RequestBody body, std::stop_token token,
                        std::stop_token requestToken, std::string what, const CallOptions& options,
                        DataReader reader) {
  const auto request =
      NetworkUtility::CreateWebRequest(endpoint.Name, options.Verb, body, options.Server, options.Timeout);
  return SendAndCheck(request, std::move(endpoint),
                      {reader, options.Whole || options.Server != Server::Brantle}, std::move(token),
                      std::move(requestToken), std::move(what));
}
}  // namespace Corvid::Calling

namespace Corvid {
Task<bool> WasDone(ResponseInfo reply, std::function<Task<bool>()> look) {
  if (reply || reply.IsCancelled() || reply.GetError() || reply.Info.WasOffline) co_return bool(reply);
  for (int looks = 0; looks < Calling::MOST_TRIES; ++looks) {
    const OldAnswers old;
    if (co_await look().Or(false)) co_return true;
    if (!old.HaveCome()) break;  // a "no" from before the latest deed says nothing
  }
  LatestFailure::Keep(std::move(reply));  // this failure counts, not one of the look
  co_return false;
}
}  // namespace Corvid
