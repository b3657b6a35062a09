// Passwords: kept as salted slow hashes, never as they are.
#include "sandbox/accounts/Passwords.h"

#include <fmt/format.h>
#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <stdexcept>

#include "engine/base/Crypto.h"

namespace Sandbox {
namespace {
// The rounds and the hash's length aren't kept with a hash, so changing either makes all stored
// passwords fail. The salt's length can change, since the salt is read back from the hash.
constexpr int ROUNDS = 100'000, SALT_BYTES = 16, HASH_BYTES = 32;

// A password is kept as "salt$hash".
std::string Hash(std::string_view password, std::string_view salt) {
  std::string hash(HASH_BYTES, '\0');
  if (!PKCS5_PBKDF2_HMAC(password.data(), int(password.size()),
                         reinterpret_cast<const unsigned char*>(salt.data()), int(salt.size()), ROUNDS,
                         EVP_sha256(), HASH_BYTES, reinterpret_cast<unsigned char*>(hash.data())))
    throw std::runtime_error("A password can't be hashed");
  return fmt::format("{}${}", salt, Engine::Base64(hash));
}
}  // namespace

std::string HashPassword(std::string_view password) {
  // Base64 has no "$", so the first one in a kept hash ends the salt. The salt is hashed as this
  // text, not as its raw bytes.
  return Hash(password, Engine::Base64(Engine::RandomBytes(SALT_BYTES)));
}

bool MatchesHash(std::string_view password, std::string_view hash) {
  // An empty hash gives an empty salt and still costs all the rounds; the lengths then differ, and
  // the answer is false.
  const std::string tried = Hash(password, hash.substr(0, hash.find('$')));
  // CRYPTO_memcmp reads the same number of bytes from both, so the lengths are compared first. Its
  // time doesn't depend on where they differ.
  return tried.size() == hash.size() && CRYPTO_memcmp(tried.data(), hash.data(), hash.size()) == 0;
}

}  // namespace Sandbox
