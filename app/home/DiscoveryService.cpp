/*
 * Sends both notices through one helper, which turns the reply into the answer's data or, when the
 * call did not succeed, into an empty optional.
 */
#include "app/home/DiscoveryService.h"

#include "app/core/log/AppLog.h"
#include "app/net/Call.h"
#include "engine/base/records/FieldList.h"
#include "engine/base/records/ValueJson.h"

namespace Corvid {
using Answer = DiscoveryService::OnAppOpenedResponse;

RECORD(Answer, FIELD(currentDateTime, "current_ts"))

static Task<std::optional<Answer>> Tell(std::string endpoint) {
  // `endpoint` is a by-value parameter, so it lives in the coroutine and can still be read for the
  // log after this wait.
  const Reply<Answer> reply = co_await Call<Answer>(Keeps(endpoint), {}, {}, {}, {.Verb = HttpVerb::Get});
  if (reply) co_return reply.Data;
  // A cancelled call also yields nothing, but is not logged as an error.
  if (!reply.IsCancelled()) AppLog::LogError(endpoint + " Failed!! Error code : " + reply.Message);
  co_return std::nullopt;
}

Task<std::optional<Answer>> DiscoveryService::DoOnAppOpenedAsync() {
  return Tell(ON_APP_OPENED_ENDPOINT);
}

Task<std::optional<Answer>> DiscoveryService::DoOnAppFocusAsync() {
  return Tell(ON_APP_FOCUS_ENDPOINT);
}
}  // namespace Corvid
