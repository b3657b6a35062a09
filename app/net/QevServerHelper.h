// QevServerHelper: signs requests. The older servers hold another key than the current one.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class QevServerHelper {
 public:
  // Signs the texts, put together in a row, for the older servers.
  static std::string GenerateSignatureForStrings(const std::vector<std::string>& texts);
  // The signature is in Base64.
  static std::string GenerateHMACSHA256Signature(std::string_view input, std::string_view key);
};
}  // namespace Corvid
