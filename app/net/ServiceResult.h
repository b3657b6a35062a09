// ServiceResult: what an operation with result codes of its own answers.
#pragma once
#include "app/Corvid.h"
#include "engine/base/records/Enum.h"

// Defines an operation's result codes: those that any call may end with, then the operation's own. A reply's
// CodeAs<Name>() finds the first kind.
#define RESULT_CODES(Name, ...)                                                                \
  enum class Name {                                                                            \
    UNKNOWN_ERROR = -1,                                                                        \
    SUCCESS,                                                                                   \
    CANCELLED,                                                                                 \
    UNDER_MAINTENANCE,                                                                         \
    NO_INTERNET,                                                                               \
    CLOCK_ERROR,                                                                               \
    __VA_ARGS__                                                                                \
  };                                                                                           \
  BOOST_DESCRIBE_ENUM(Name, UNKNOWN_ERROR, SUCCESS, CANCELLED, UNDER_MAINTENANCE, NO_INTERNET, \
                      CLOCK_ERROR __VA_OPT__(, ) __VA_ARGS__)

namespace Corvid {
template <class T, class ResultCode>
struct ServiceResult {
  T Value;  // empty unless the code is SUCCESS
  ResultCode Code = ResultCode::UNKNOWN_ERROR;
  std::string Message;  // for logs; empty on success and when cancelled
};
}  // namespace Corvid
