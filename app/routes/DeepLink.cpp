/*
 * Splits a link at its colons and gives handlers a forgiving way to read the pieces. "Sets:12:3"
 * becomes the host "sets" with the arguments "12" and "3", and a handler then ends in Open or
 * RefuseArguments.
 */
#include "app/routes/DeepLink.h"

#include <charconv>
#include <fmt/ranges.h>

#include "app/core/log/AppLog.h"
#include "app/ui/navigation/LayoutTemplateData.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/base/text/Text.h"

namespace Corvid {
DeepLink ParseDeepLink(std::string_view link) {
  const std::vector<std::string> pieces = Split(Trim(link), ':');
  if (pieces.empty()) return {};
  return {ToLower(pieces.front()), {pieces.begin() + 1, pieces.end()}};
}

std::string DeepLink::GetArgument(size_t number) const {
  return number <= Arguments.size() ? Arguments.at(number - 1) : "";
}

std::optional<int> DeepLink::GetNumber(size_t number) const {
  const std::string text = Trim(GetArgument(number));
  int value = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  // Parsing has to reach the end of the text: "12" gives 12, while "12a", "-5", an empty argument
  // and a number too large for an int give none.
  if (error != std::errc() || *end != '\0' || value < 0) return std::nullopt;
  return value;
}

bool DeepLink::Open(LayoutTemplateData screen) const {
  Navigator::Open(std::move(screen), {.clearStack = ClearStack});
  return true;
}

bool DeepLink::RefuseArguments(std::string_view kindOfLink) const {
  AppLog::LogError(
      fmt::format("Bad {} deeplink arguments received: '{}'", kindOfLink, fmt::join(Arguments, "', '")));
  return false;
}
}  // namespace Corvid
