// ClaimFailure: what a free reward's service answers, and logs, when a claim failed.
#pragma once
#include "app/core/log/AppLog.h"
#include "app/net/ResponseInfo.h"
#include "engine/base/text/Format.h"

namespace Corvid {
// `notYetCode` is the server's code for a reward that isn't ready.
template <class Result>
Result ClaimFailure(const ResponseInfo& reply, const char* service, int notYetCode) {
  using Code = decltype(Result::Code);
  const std::optional<Error> refusal = reply.GetError();
  Result result{.Code = reply.ErrorCode == notYetCode ? Code::NOT_CLAIMABLE_YET
                        : reply.IsUnanswered()        ? Code::UNANSWERED
                                                      : Code::UNKNOWN_ERROR,
                .Message = refusal ? refusal->CustomMessage : ""};
  if (result.Message.empty()) result.Message = "Unknown error";
  if (!reply.IsCancelled()) AppLog::LogError(Format("{0} failed to claim: {1}", service, result.Message));
  return result;
}
}  // namespace Corvid
