/*
 * Builds one log line from the screen's type name, the action, the code and the message.
 */
#include "app/ui/screens/FailureText.h"

#include "engine/base/TypeName.h"
#include "engine/base/text/Format.h"

namespace Corvid {
std::string DescribeFailure(const Object& screen, const std::string& action, std::string_view code,
                            const std::string& message) {
  // With the code 500 the line ends in "[500]<#818181> - " and the message.
  const std::string source = code.empty() ? "<#818181>" : fmt::format("[{}]<#818181> - ", code);
  return fmt::format("{} failed to {} because of an error: {}{}", TypeName(screen), action, source, message);
}
}  // namespace Corvid
