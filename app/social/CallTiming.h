// CallTiming: how long a service's call took, told in the log while debug mode is on.
//
//   CallTiming timing("CuratedCollectionsService", "LikeCollection");
//   const Reply<> reply = co_await Call(endpoint, request);
//   timing.Stop();
//   if (reply) timing.Log();
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class CallTiming {
 public:
  CallTiming(const char* service, const char* operation);

  // To be called when the answer is here. What follows until Log is timed by itself.
  void Stop();
  void Log() const;

 private:
  const char *service, *operation;
  double began, answered;
};
}  // namespace Corvid
