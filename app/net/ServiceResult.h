// ServiceResult: what an operation with result codes of its own answers.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
template <class T, class ResultCode>
struct ServiceResult {
  T Value;  // empty unless the code is SUCCESS
  ResultCode Code = ResultCode::UNKNOWN_ERROR;
  std::string Message;  // for logs; empty on success and when cancelled
};
}  // namespace Corvid
