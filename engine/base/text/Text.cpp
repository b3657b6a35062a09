/*
 * Works on UTF-8 through byte offsets: small readers decode one letter and move the offset on, and
 * searching, trimming and counting are loops over them. Texts can be matched byte by byte, with
 * case folded, or with the accents of Latin letters ignored as well. The matching loop takes its
 * reader as a template argument, so comparing and searching share it. ICU supplies case mapping,
 * folding, decomposition and the sorting order of a culture.
 */
#include "engine/base/text/Text.h"

#include <algorithm>
#include <charconv>
#include <fmt/format.h>
#include <memory>
#include <unicode/bytestream.h>
#include <unicode/casemap.h>
#include <unicode/coll.h>
#include <unicode/normalizer2.h>
#include <unicode/uchar.h>
#include <unicode/utf8.h>

#include "engine/base/text/Culture.h"

namespace Engine {
namespace {
// Answers the letter that begins at this byte, and moves `at` behind it.
UChar32 Next(std::string_view text, std::size_t& at) {
  const char* bytes = text.data();
  UChar32 letter = 0;
  // Broken bytes give U+FFFD and still move `at` on, so loops over a damaged text come to an end.
  // `at` must be less than the text's size.
  U8_NEXT_OR_FFFD(bytes, at, text.size(), letter);
  return letter;
}

UChar32 NextFolded(std::string_view text, std::size_t& at) {
  if (const unsigned char c = text[at]; c < 0x80) {  // most letters, and a good deal faster
    ++at;
    return c >= 'A' && c <= 'Z' ? c + ('a' - 'A') : c;
  }
  // This folding maps one letter to one letter, so "ß" doesn't match "ss".
  return u_foldCase(Next(text, at), U_FOLD_CASE_DEFAULT);
}

constexpr bool IsLatin(UChar32 folded) {
  return folded >= 'a' && folded <= 'z';
}

// "é" decomposes into "e" and U+0301, and its first part is the answer. "ø" has no decomposition
// and stays, as does the Cyrillic "й", whose base isn't Latin.
UChar32 WithoutAccents(UChar32 letter) {
  UErrorCode error = U_ZERO_ERROR;
  static const icu::Normalizer2* const forms = icu::Normalizer2::getNFDInstance(error);
  icu::UnicodeString parts;
  if (!forms->getDecomposition(letter, parts)) return letter;
  const UChar32 base = u_foldCase(parts[0], U_FOLD_CASE_DEFAULT);
  return IsLatin(base) ? base : letter;  // in other scripts such marks make another letter
}

// Looks past the accents of a Latin letter, also where they stand behind it as signs of their own.
UChar32 NextPlain(std::string_view text, std::size_t& at) {
  UChar32 letter = NextFolded(text, at);
  if (letter >= 0x80) letter = WithoutAccents(letter);
  if (!IsLatin(letter)) return letter;
  // Bytes from 0x80 on may begin a mark. `at` follows `next` in the loop's step, which a break
  // skips, so a letter that proves to be no mark is left for the next call. An "e" followed by
  // U+0301 ends at byte 3.
  for (std::size_t next = at; next < text.size() && (text[next] & 0x80); at = next)
    if (const UChar32 mark = Next(text, next); mark < 0x300 || mark > 0x36F) break;
  return letter;
}

// Answers where the sought text ends if it stands at this byte, as far as `NEXT` tells letters apart.
template <auto NEXT>
std::optional<std::size_t> MatchEnd(std::string_view text, std::size_t at, std::string_view sought) {
  // Both sides advance by their own letters, so the end may differ from `at + sought.size()`: a
  // plain "e" of one byte matches "é" of two. An empty rest matches at once.
  for (std::size_t i = 0; i < sought.size();)
    if (at >= text.size() || NEXT(text, at) != NEXT(sought, i)) return {};
  return at;
}

std::string Escape(std::string_view text, std::string_view blank) {
  std::string escaped;
  for (const char c : text) {
    // Letters beyond ASCII are escaped byte by byte: "é" becomes %C3%A9. The cast below keeps such
    // bytes from counting as negative numbers.
    const bool isPlain = (c >= '0' && c <= '9') || (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') ||
                         c == '-' || c == '_' || c == '.' || c == '~';
    if (isPlain)
      escaped += c;
    else if (c == ' ')
      escaped += blank;
    else
      fmt::format_to(std::back_inserter(escaped), "%{:02X}", static_cast<unsigned char>(c));
  }
  return escaped;
}
}  // namespace

std::string ToUpper(std::string_view text) {
  std::string upper;
  icu::StringByteSink<std::string> sink(&upper);
  UErrorCode error = U_ZERO_ERROR;
  // The result can differ in length from the text, as "ß" becomes "SS", so it grows through a
  // sink.
  icu::CaseMap::utf8ToUpper("", 0, {text.data(), int32_t(text.size())}, sink, nullptr, error);
  return upper;
}

std::string ToLower(std::string_view text) {
  std::string lower;
  icu::StringByteSink<std::string> sink(&lower);
  UErrorCode error = U_ZERO_ERROR;
  icu::CaseMap::utf8ToLower("", 0, {text.data(), int32_t(text.size())}, sink, nullptr, error);
  return lower;
}

bool SameText(std::string_view a, std::string_view b) {
  // The match must also reach the end of `a`: "abc" against "ab" matches up to 2, which isn't 3,
  // and "ab" against "abc" gives no end at all.
  return MatchEnd<NextFolded>(a, 0, b) == a.size();
}

std::weak_ordering Compare(std::string_view a, std::string_view b) {
  // A collator is costly to make, so each thread keeps its own and makes another when the current
  // culture is a different object. Being per thread, it needs no lock.
  static thread_local const Culture* culture = nullptr;
  static thread_local std::unique_ptr<icu::Collator> collator;
  UErrorCode error = U_ZERO_ERROR;
  if (const Culture* present = &Culture::Current(); present != culture) {
    culture = present;
    collator.reset(icu::Collator::createInstance(icu::Locale(culture->Language.c_str()), error));
  }
  // Without a collator the order of the bytes decides.
  if (!collator) return a <=> b;
  return int(collator->compareUTF8({a.data(), int32_t(a.size())}, {b.data(), int32_t(b.size())}, error)) <=>
         0;
}

std::optional<TextRange> Find(std::string_view text, std::string_view sought, std::size_t from,
                              Case letters) {
  if (from > text.size()) return {};
  if (letters == Case::Exact) {
    const std::size_t found = text.find(sought, from);
    return found == std::string_view::npos ? std::nullopt
                                           : std::optional(TextRange{found, found + sought.size()});
  }
  if (sought.empty()) return TextRange{from, from};
  // The first sought letter is decoded once, and most places fail on it alone. The rest is matched
  // from behind that letter: "cafe" in "un café" gives the range 3 to 8.
  std::size_t second = 0;
  const UChar32 first = NextPlain(sought, second);
  for (std::size_t at = from, next = from; at < text.size(); at = next)
    if (NextPlain(text, next) == first)
      if (const auto end = MatchEnd<NextPlain>(text, next, sought.substr(second))) return TextRange{at, *end};
  return {};
}

std::string Trim(std::string_view text) {
  // `end` moves behind each letter that isn't blank, so blanks within the text stay: " a b " is
  // cut to the bytes 1 to 4. With nothing but blanks both remain 0, and the answer is empty.
  std::size_t begin = 0, end = 0;
  bool hasBegun = false;
  for (std::size_t at = 0; at < text.size();) {
    const std::size_t start = at;
    if (u_isUWhiteSpace(Next(text, at))) continue;
    if (!hasBegun) begin = start;
    hasBegun = true;
    end = at;
  }
  return std::string(text.substr(begin, end - begin));
}

std::vector<std::string> Split(std::string_view text, char separator) {
  std::vector<std::string> parts;
  for (std::size_t begin = 0;;) {
    const std::size_t end = text.find(separator, begin);
    // Without a further separator the count is huge, and substr stops at the end. "a,,b" gives
    // three parts with an empty one between, and an empty text gives one empty part.
    parts.emplace_back(text.substr(begin, end - begin));
    if (end == std::string_view::npos) return parts;
    begin = end + 1;
  }
}

std::string ReplaceAll(std::string_view text, std::string_view old, std::string_view replacement) {
  // An empty `old` would be found at the same place forever.
  if (old.empty()) return std::string(text);
  std::string result;
  for (std::size_t begin = 0;;) {
    const std::size_t end = text.find(old, begin);
    result += text.substr(begin, end - begin);
    if (end == std::string_view::npos) return result;
    result += replacement;
    // Goes on behind the match in the source, so replacements aren't searched again: "aa" to "a"
    // turns "aaa" into "aa".
    begin = end + old.size();
  }
}

std::size_t Utf16Length(std::string_view text) {
  std::size_t length = 0;
  for (std::size_t at = 0; at < text.size();) length += Next(text, at) > 0xFFFF ? 2 : 1;
  return length;
}

std::string CutToUtf16(std::string_view text, std::size_t length) {
  std::size_t end = 0;
  // `end` is moved after a letter has fitted. With a length of 2, "a" and an emoji are cut to "a",
  // since the emoji needs two units and would make three.
  for (std::size_t at = 0, used = 0; at < text.size(); end = at) {
    used += Next(text, at) > 0xFFFF ? 2 : 1;
    if (used > length) break;
  }
  return std::string(text.substr(0, end));
}

std::string EscapeUrl(std::string_view text) {
  return Escape(text, "%20");
}
std::string EscapeForm(std::string_view text) {
  return Escape(text, "+");
}

// A "%" that begins no escape stays as it is.
std::string UnescapeUrl(std::string_view text) {
  std::string plain;
  for (std::size_t i = 0; i < text.size(); ++i) {
    unsigned char code = 0;
    const char* const digits = text.data() + i + 1;
    // Both hex digits must be there and be read, so "%4" and "%4G" stay as they are.
    const bool isEscape = text[i] == '%' && i + 2 < text.size() &&
                          std::from_chars(digits, digits + 2, code, 16).ptr == digits + 2;
    plain += isEscape ? char(code) : text[i];
    // Steps over the digits; what was unescaped isn't read again, so "%2541" becomes "%41".
    if (isEscape) i += 2;
  }
  return plain;
}
std::string UnescapeForm(std::string_view text) {
  // Blanks come first: afterwards, a plus that was written as %2B would become a blank too.
  return UnescapeUrl(ReplaceAll(text, "+", " "));
}
}  // namespace Engine
