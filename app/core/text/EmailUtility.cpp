#include "app/core/text/EmailUtility.h"

#include <unicode/utf8.h>

#include "engine/base/text/Text.h"
#include "engine/device/Browser.h"

namespace Corvid {
namespace {
using Letters = std::u32string_view;
constexpr Letters ATOM_SIGNS = U"!#$%&'*+-/=?^_{|}~`";

std::u32string Decode(std::string_view text) {
  std::u32string letters;
  for (int at = 0; at < int(text.size());) {
    UChar32 letter = 0;
    U8_NEXT(text.data(), at, int(text.size()), letter);
    letters += char32_t(letter);
  }
  return letters;
}

bool IsOneOf(char32_t c, Letters signs) {
  return signs.find(c) != signs.npos;
}
bool IsLower(char32_t c) {
  return c >= 'a' && c <= 'z';
}
bool IsAsciiAlnum(char32_t c) {
  return c < 0x80 && std::isalnum(int(c));
}
bool IsWide(char32_t c) {
  return (c >= 0xA0 && c <= 0xD7FF) || (c >= 0xF900 && c <= 0xFDCF) || (c >= 0xFDF0 && c <= 0xFFEF);
}
bool IsAlnum(char32_t c) {
  return IsAsciiAlnum(c) || IsWide(c);
}
bool IsLetter(char32_t c) {
  return IsAlnum(c) && !(c >= '0' && c <= '9');
}

bool IsDottedAtoms(Letters local) {
  const auto belongs = [](char32_t c) { return IsAlnum(c) || c == '.' || IsOneOf(c, ATOM_SIGNS); };
  return !local.empty() && !local.starts_with('.') && !local.ends_with('.') &&
         local.find(U"..") == local.npos && std::ranges::all_of(local, belongs);
}

// A quoted name may hold a line break only before white space.
bool IsQuoted(Letters local) {
  if (local.size() < 2 || !local.starts_with('"') || !local.ends_with('"')) return false;
  const auto isText = [](char32_t c) { return (c > 0 && c < 0x80 && c != '\n') || IsWide(c); };
  for (Letters rest = local.substr(1, local.size() - 2); !rest.empty();) {
    if (rest.starts_with(U"\r\n ") || rest.starts_with(U"\r\n\t"))
      rest.remove_prefix(3);
    else if (rest[0] == '\\' && rest.size() > 1 && isText(rest[1]))
      rest.remove_prefix(2);
    else if (isText(rest[0]) && !IsOneOf(rest[0], U"\"\\\r"))
      rest.remove_prefix(1);
    else
      return false;
  }
  return true;
}

// A domain's labels may hold dots themselves, so any dot will do that has a label before it and a last one
// behind.
bool IsDomain(Letters domain) {
  if (domain.ends_with('.')) domain.remove_suffix(1);
  const auto belongs = [](char32_t c) { return IsAlnum(c) || IsOneOf(c, U"-._~"); };
  if (domain.empty() || !IsAlnum(domain.front()) || !IsLetter(domain.back())) return false;
  if (!std::ranges::all_of(domain, belongs)) return false;
  for (size_t dot = domain.find('.'); dot != domain.npos; dot = domain.find('.', dot + 1))
    if (IsAlnum(domain[dot - 1]) && IsLetter(domain[dot + 1])) return true;
  return false;
}

bool IsWordLetter(char32_t c) {
  return IsAlnum(c) || c == '_';
}

bool EndsWithLocalPart(Letters before) {
  for (const char32_t c : std::u32string(before.rbegin(), before.rend())) {
    if (IsAsciiAlnum(c) || c == '_') return true;
    if (c != '.' && !IsOneOf(c, ATOM_SIGNS)) break;
  }
  return false;
}

bool BeginsWithHost(Letters behind) {
  for (size_t at = 0; at < behind.size() && (IsAsciiAlnum(behind[at]) || IsOneOf(behind[at], U".-")); ++at) {
    if (at == 0 || behind[at] != '.') continue;
    const Letters rest = behind.substr(at + 1);
    const auto end = std::ranges::find_if_not(rest, IsLower);
    const auto length = end - rest.begin();
    if (length >= 2 && length <= 6 && (end == rest.end() || !IsWordLetter(*end))) return true;
  }
  return false;
}
}  // namespace

bool EmailUtility::IsValid(std::string_view text) {
  const std::u32string letters = Decode(text);
  const size_t at = letters.rfind('@');
  if (at == letters.npos) return false;
  const Letters local = Letters(letters).substr(0, at);
  return (IsDottedAtoms(local) || IsQuoted(local)) && IsDomain(Letters(letters).substr(at + 1));
}

bool EmailUtility::IsEmailAddress(std::string_view text) {
  const std::u32string decoded = Decode(text);
  const Letters letters = decoded;
  for (size_t at = letters.find('@'); at != letters.npos; at = letters.find('@', at + 1))
    if (EndsWithLocalPart(letters.substr(0, at)) && BeginsWithHost(letters.substr(at + 1))) return true;
  return false;
}

void EmailUtility::SendEmail(std::string_view email, std::string_view subject, std::string_view body) {
  Browser::Open("mailto:" + EscapeUrl(email) + "?subject=" + EscapeUrl(subject) + "&body=" + EscapeUrl(body));
}
}  // namespace Corvid
