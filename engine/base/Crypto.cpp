/*
 * Wraps OpenSSL's signing, digest, Base64 and random functions so that bytes go in and come out as
 * strings. The two digest functions fill a buffer of the greatest digest size, then cut it to the
 * length OpenSSL reports. A failure of OpenSSL throws std::runtime_error, whereas malformed Base64
 * gives an empty optional. NewGuid draws on RandomBytes and shares the hexadecimal writer with
 * Sha256Hex.
 */
#include "engine/base/Crypto.h"

#include <cstdint>
#include <fmt/format.h>
#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <openssl/rand.h>
#include <stdexcept>

namespace Engine {
namespace {
const unsigned char* Bytes(std::string_view text) {
  return reinterpret_cast<const unsigned char*>(text.data());
}

std::string Hex(std::string_view bytes) {
  std::string digits;
  for (const unsigned char byte : bytes) fmt::format_to(std::back_inserter(digits), "{:02x}", byte);
  return digits;
}

int Base64Value(char c) {
  if (c >= 'A' && c <= 'Z') return c - 'A';
  if (c >= 'a' && c <= 'z') return c - 'a' + 26;
  if (c >= '0' && c <= '9') return c - '0' + 52;
  if (c == '+' || c == '-') return 62;
  if (c == '/' || c == '_') return 63;
  return -1;
}
}  // namespace

std::string HmacSha256(std::string_view key, std::string_view data) {
  std::string digest(EVP_MAX_MD_SIZE, '\0');
  unsigned length = 0;
  // An empty view may hold a null pointer, so an empty key is passed as an empty literal instead.
  if (!HMAC(EVP_sha256(), key.empty() ? "" : key.data(), int(key.size()), Bytes(data), data.size(),
            reinterpret_cast<unsigned char*>(digest.data()), &length))
    throw std::runtime_error("OpenSSL could not sign: is its installation complete?");
  digest.resize(length);
  return digest;
}

std::string Sha256Hex(std::string_view data) {
  std::string digest(EVP_MAX_MD_SIZE, '\0');
  unsigned length = 0;
  if (!EVP_Digest(data.data(), data.size(), reinterpret_cast<unsigned char*>(digest.data()), &length,
                  EVP_sha256(), nullptr))
    throw std::runtime_error("OpenSSL could not make a digest: is its installation complete?");
  digest.resize(length);
  return Hex(digest);
}

std::string Base64(std::string_view bytes) {
  // Each group of three bytes, also a begun one, takes four characters: 4 bytes need 8. The one
  // more is for the zero that EVP_EncodeBlock writes at the end, which the resize cuts off again.
  std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
  text.resize(
      EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()), Bytes(bytes), int(bytes.size())));
  return text;
}

std::optional<std::string> FromBase64(std::string_view text) {
  const std::size_t end = text.find_last_not_of('=') + 1;
  const std::size_t padding = text.size() - end;
  // A single digit left over holds 6 bits, too few for a byte. Padding is optional, but if present
  // it must fill the last group: "QQ" and "QQ==" pass, "QQ=" doesn't.
  if (end % 4 == 1 || padding > 2 || (padding > 0 && text.size() % 4 != 0)) return {};
  std::string bytes;
  bytes.reserve(end * 3 / 4);
  std::uint32_t bits = 0;
  int count = 0;
  for (const char c : text.substr(0, end)) {
    const int value = Base64Value(c);
    if (value < 0) return {};
    // "QUI" gives 16, 20 and 8: after two digits 12 bits yield "A" and leave 4, the third makes 10
    // and yields "B". The last 2 bits are dropped unchecked.
    bits = bits << 6 | std::uint32_t(value);
    count += 6;
    if (count < 8) continue;
    count -= 8;
    bytes += char(bits >> count & 255);
  }
  return bytes;
}

std::string RandomBytes(std::size_t count) {
  std::string bytes(count, '\0');
  if (RAND_bytes(reinterpret_cast<unsigned char*>(bytes.data()), int(count)) != 1)
    throw std::runtime_error("The system gives no random numbers");
  return bytes;
}

std::string NewGuid() {
  std::string bytes = RandomBytes(16);
  // These two lines set version 4 and the standard variant, so the third group starts with 4 and
  // the fourth with 8, 9, a or b.
  bytes[6] = char((bytes[6] & 0x0F) | 0x40);
  bytes[8] = char((bytes[8] & 0x3F) | 0x80);
  std::string text = Hex(bytes);
  // The positions count the dashes already inserted, so they must go in ascending order.
  for (const std::size_t dash : {8, 13, 18, 23}) text.insert(dash, 1, '-');
  return text;
}
}  // namespace Engine
