/*
 * Turns request texts into a keyed signature: the list is joined into one string, which is then
 * signed with the salt from the application's configuration.
 */
#include "app/net/QevServerHelper.h"

#include <fmt/format.h>

#include "app/core/config/ConfigManager.h"
#include "engine/base/Crypto.h"

namespace Corvid {
// The order of the texts counts: {"a", "b"} signs "ab".
std::string QevServerHelper::GenerateSignatureForStrings(const std::vector<std::string>& texts) {
  return GenerateHMACSHA256Signature(fmt::to_string(fmt::join(texts, "")),
                                     ConfigManager::Get(ConfigSection::Application, "Salt", std::string()));
}

std::string QevServerHelper::GenerateHMACSHA256Signature(std::string_view input, std::string_view key) {
  // HmacSha256 takes the key first, the reverse of this method's own order.
  return Base64(HmacSha256(key, input));
}
}  // namespace Corvid
