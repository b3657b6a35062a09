// LatestFailure: the call that failed last. Whoever tells the user of a failure, and wasn't handed its reply,
// finds here whether it was for want of a connection.
#pragma once
#include "app/net/ResponseInfo.h"

namespace Corvid {
class LatestFailure {
 public:
  static void Keep(ResponseInfo reply);
  // Unset when none has failed just now: then it was for another reason.
  static std::optional<ResponseInfo> Find();
};
}  // namespace Corvid
