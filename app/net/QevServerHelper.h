// QevServerHelper: signs requests. The older servers hold another key than the current one.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class QevServerHelper {
 public:
  // Of the texts in a row, for the older servers.
  static std::string GenerateSignatureForStrings(const std::vector<std::string>& texts);
  // In Base64.
  static std::string GenerateHMACSHA256Signature(std::string_view input, std::string_view key);
};
}  // namespace Corvid
