// EmailUtility: tells e-mail addresses, and opens the user's mail program.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class EmailUtility {
 public:
  // Whether the whole text is one address.
  static bool IsValid(std::string_view text);
  // Whether an address stands anywhere in the text, with a top-level name in lower case.
  static bool IsEmailAddress(std::string_view text);

  static void SendEmail(std::string_view email, std::string_view subject, std::string_view body);
};
}  // namespace Corvid
