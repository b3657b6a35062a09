// Digests, signatures, random bytes and identifiers. Bytes travel in strings.
#pragma once
#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

namespace Engine {
std::string HmacSha256(std::string_view key, std::string_view data);
std::string Sha256Hex(std::string_view data);

std::string Base64(std::string_view bytes);
// Also reads texts without the closing "=", and the form for addresses ("-", "_").
// Empty when the text is no Base64.
std::optional<std::string> FromBase64(std::string_view text);

// Nobody can predict these bytes: they serve for keys, tokens and identifiers.
std::string RandomBytes(std::size_t count);
// Reads like "0f8fad5b-d9cb-469f-a165-70867728950e".
std::string NewGuid();
}  // namespace Engine
