// What a screen writes to the log when a call has failed. Users are told in other words.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
// The action reads like "update timeline posts". The code may be empty.
std::string DescribeFailure(const Object& screen, const std::string& action, std::string_view code,
                            const std::string& message);
}  // namespace Corvid
