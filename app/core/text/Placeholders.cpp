#include "app/core/text/Placeholders.h"

namespace Corvid {
std::string ExpandPlaceholders(
    std::string_view text, const std::function<std::optional<std::string>(std::string_view name)>& expand) {
  std::string expanded;
  for (;;) {
    const size_t open = text.find('{'), close = text.find('}', open);
    if (close == text.npos) return expanded += text;
    const std::string_view placeholder = text.substr(open, close - open + 1);
    expanded += text.substr(0, open);
    expanded += expand(placeholder.substr(1, placeholder.size() - 2)).value_or(std::string(placeholder));
    text.remove_prefix(close + 1);
  }
}
}  // namespace Corvid
