// Exchange: a request and its answer as they travel, over a socket or straight by a call.
#include "sandbox/Exchange.h"

#include <algorithm>

namespace Sandbox {

bool AnyCaseLess::operator()(std::string_view a, std::string_view b) const {
  auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? char(c + 32) : c; };
  return std::ranges::lexicographical_compare(a, b, {}, lower, lower);
}

const std::string& Request::Header(std::string_view name) const {
  static const std::string none;
  auto found = Headers.find(name);
  return found == Headers.end() ? none : found->second;
}

}  // namespace Sandbox
