/*
 * Enciphers text and wraps the bytes in Base64, so that they can be stored as text; deciphering
 * goes the other way. RunCipher serves both directions. TryDecrypt gives nothing on failure, where
 * Decrypt puts a message in place of the text.
 */
#include "app/shelf/storage/StringEncrypt.h"

#include <openssl/evp.h>

#include "app/core/config/IniSettings.h"
#include "engine/base/Crypto.h"

namespace Corvid {
static const std::string WRONG_INPUT = "Wrong Input. ";

enum class Way { Decipher, Encipher };

static std::optional<std::string> RunCipher(Way way, std::string_view bytes, std::string_view passphrase) {
  std::array<unsigned char, EVP_MAX_MD_SIZE> key{};
  const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> cipher(EVP_CIPHER_CTX_new(),
                                                                          EVP_CIPHER_CTX_free);
  // Padding adds 1 to 8 bytes when enciphering, so the result is longer than the input: 5 bytes
  // become 8, and 8 become 16.
  std::vector<unsigned char> result(bytes.size() + EVP_MAX_BLOCK_LENGTH);
  int length = 0, rest = 0;
  // The MD5 digest has 16 bytes, just what two-key Triple DES takes as its key. ECB has no IV,
  // hence the nullptr.
  const bool isDone =
      EVP_Digest(passphrase.data(), passphrase.size(), key.data(), nullptr, EVP_md5(), nullptr) &&
      EVP_CipherInit(cipher.get(), EVP_des_ede_ecb(), key.data(), nullptr, way == Way::Encipher) &&
      EVP_CipherUpdate(cipher.get(), result.data(), &length,
                       reinterpret_cast<const unsigned char*>(bytes.data()), int(bytes.size())) &&
      EVP_CipherFinal(cipher.get(), result.data() + length, &rest);
  if (!isDone) return std::nullopt;
  // Both steps may write: when 5 bytes are enciphered, the update gives 0 and the final step the
  // padded block of 8. The unused end of the buffer is cut off.
  return std::string(result.begin(), result.begin() + length + rest);
}

std::string StringEncrypt::GetKey() {
  return IniSettings::Get(ConfigSection::Application, "PreferenceCipherPassphrase", "");
}

std::string StringEncrypt::Encrypt(std::string_view strToEncrypt, std::string_view strKey) {
  const std::optional<std::string> bytes = RunCipher(Way::Encipher, strToEncrypt, strKey);
  return bytes ? Base64(*bytes) : WRONG_INPUT + "The cipher is not available.";
}

std::string StringEncrypt::Decrypt(std::string_view strEncrypted, std::string_view strKey) {
  return TryDecrypt(strEncrypted, strKey).value_or(WRONG_INPUT + "It was not enciphered with this key.");
}

std::optional<std::string> StringEncrypt::TryDecrypt(std::string_view strEncrypted, std::string_view strKey) {
  // Text that isn't Base64 and bytes whose padding doesn't come out right both give nothing.
  // PlayerPrefRecordPassword then takes the text as stored in the clear.
  const std::optional<std::string> bytes = FromBase64(strEncrypted);
  return bytes ? RunCipher(Way::Decipher, *bytes, strKey) : std::nullopt;
}
}  // namespace Corvid
