// Passwords: kept as salted slow hashes, never as they are.
#pragma once
#include <string>
#include <string_view>

namespace Sandbox {

std::string HashPassword(std::string_view password);
// Takes as long when there is no hash, so that the time doesn't tell whether there is such a user.
bool MatchesHash(std::string_view password, std::string_view hash);

}  // namespace Sandbox
