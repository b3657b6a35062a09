// Signatures and encodings against published values.
#include <gtest/gtest.h>

#include "engine/base/Crypto.h"

namespace Engine {
TEST(Crypto, MatchesPublishedValues) {
  EXPECT_EQ(Sha256Hex("abc"), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
  EXPECT_EQ(Base64(HmacSha256("key", "The quick brown fox jumps over the lazy dog")),
            "97yD9DBThCSxMpjmqm+xQ+9NWaFJRhdZl0edvC0aPNg=");
  // The result is the raw digest of 32 bytes, not hex text, which would have 64 characters.
  EXPECT_EQ(HmacSha256("", "").size(), 32u);
}

TEST(Crypto, Base64BothWays) {
  using namespace std::string_view_literals;
  // The sv suffix keeps the length, so the last case really has four bytes; a plain C string would
  // end at its first zero. The lengths 0 to 4 go through each kind of padding.
  for (const auto bytes : {""sv, "f"sv, "fo"sv, "foo"sv, "\0\xFF\xFE\0"sv})
    EXPECT_EQ(FromBase64(Base64(bytes)), bytes);
  // The URL alphabet and missing padding are accepted: _, - and 8 stand for 63, 62 and 60, whose
  // first 16 bits are FF EF.
  EXPECT_EQ(FromBase64("_-8"), "\xFF\xEF");
  for (const auto broken : {"a", "=", "Zg=", "Zm9v=", "Zm 9v", "Z===", "Zg==Zg=="})
    EXPECT_FALSE(FromBase64(broken)) << broken;
}

TEST(Crypto, GuidsAreRandomAndOfVersion4) {
  const std::string guid = NewGuid();
  EXPECT_EQ(guid.size(), 36u);
  // Index 14 follows groups of 8 and 4 digits and two hyphens; the version digit stands there.
  EXPECT_EQ(guid[14], '4');
  EXPECT_NE(guid, NewGuid());
}
}  // namespace Engine
