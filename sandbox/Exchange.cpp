// Exchange: a request and its answer as they travel, over a socket or straight by a call.
#include "sandbox/Exchange.h"

#include <algorithm>
#include <charconv>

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

std::string Unescaped(std::string_view text) {
  std::string plain;
  for (std::size_t i = 0; i < text.size(); ++i) {
    unsigned char code = 0;
    if (text[i] == '%' && i + 2 < text.size() &&
        std::from_chars(&text[i + 1], &text[i + 1] + 2, code, 16).ptr == &text[i + 1] + 2) {
      plain += static_cast<char>(code);
      i += 2;
    } else {
      plain += text[i] == '+' ? ' ' : text[i];
    }
  }
  return plain;
}

}  // namespace Sandbox
