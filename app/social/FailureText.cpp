/*
 * Builds the log line for a failed call: type of the screen, action, code in brackets, then the
 * message after a colour tag.
 */
#include "app/social/FailureText.h"

#include "engine/base/TypeName.h"
#include "engine/base/text/Format.h"

namespace Corvid {
std::string DescribeFailure(const Object& screen, const char* action, std::string_view code,
                            const std::string& message) {
  return fmt::format("{} failed to {} because of an error: [{}]<#818181> - {}", TypeName(screen), action,
                     code, message);
}
}  // namespace Corvid
