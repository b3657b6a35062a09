// What a screen writes to the log when a call has failed. Users are told in other words.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
// `action`: "update timeline posts".
std::string DescribeFailure(const Object& screen, const char* action, std::string_view code,
                            const std::string& message);
}  // namespace Corvid
