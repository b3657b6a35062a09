// Makes links of the web and e-mail addresses in a message.
#pragma once
#include <string>
#include <string_view>

namespace Corvid {
// Each link, new or already there, takes the place of {0} in `linkTemplate`.
std::string ProcessHyperlinks(std::string_view text, std::string_view linkTemplate);
}  // namespace Corvid
