#include "app/net/LatestFailure.h"

#include "app/net/Owed.h"
#include "engine/base/Time.h"

namespace Corvid {
static struct {
  ResponseInfo Reply;
  double At = -1;
} latestFailure;

void LatestFailure::Keep(ResponseInfo reply) {
  if (!Owed::IsSilent()) latestFailure = {std::move(reply), Now(Clock::Real)};
}

std::optional<ResponseInfo> LatestFailure::Find() {
  static constexpr double JUST_NOW = 2;  // seconds: a screen may finish a movement before it tells
  if (latestFailure.At < 0 || Now(Clock::Real) - latestFailure.At > JUST_NOW) return std::nullopt;
  return latestFailure.Reply;
}
}  // namespace Corvid
