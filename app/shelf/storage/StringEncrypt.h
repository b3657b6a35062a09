// StringEncrypt: the cipher of stored passwords: two-key Triple DES under the MD5 of a passphrase. It keeps a
// text from being read at a glance and no more: real secrets belong in protected storage. Ready for texts
// that older versions have stored.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class StringEncrypt {
 public:
  // The deployment's passphrase, from the settings.
  static std::string GetKey();

  // Enciphered texts are in Base64. A failure answers "Wrong Input. " and its reason.
  static std::string Encrypt(std::string_view strToEncrypt, std::string_view strKey = GetKey());
  static std::string Decrypt(std::string_view strEncrypted, std::string_view strKey = GetKey());
  static std::optional<std::string> TryDecrypt(std::string_view strEncrypted,
                                               std::string_view strKey = GetKey());
};
}  // namespace Corvid
