// StackTraceUtility: the method one is in, for messages. Ready for messages that should name their place.
#pragma once
#include <source_location>

#include "app/Corvid.h"

namespace Corvid {
struct StackTraceUtility {
  // The name comes with its class and its parameters.
  static std::string GetCurrentMethodToString(std::source_location place = std::source_location::current()) {
    return place.function_name();
  }
};
}  // namespace Corvid
