// Texts in UTF-8: letters of all languages, searching, and the forms that addresses need.
#pragma once
#include <compare>
#include <cstddef>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {
enum class Case { Any, Exact };

std::string ToUpper(std::string_view text);
std::string ToLower(std::string_view text);

// Whether the texts differ at most in upper and lower case.
bool SameText(std::string_view a, std::string_view b);
// Compares texts by the order in which the current culture lists them.
std::weak_ordering Compare(std::string_view a, std::string_view b);

struct TextRange {
  std::size_t Begin = 0, End = 0;  // in bytes
  bool operator==(const TextRange&) const = default;
};
// The first occurrence from `from` on. It may be longer or shorter than the text that was sought: unless told
// to be exact, a search looks past the accents of Latin letters.
std::optional<TextRange> Find(std::string_view text, std::string_view sought, std::size_t from = 0,
                              Case letters = Case::Any);
inline bool Contains(std::string_view text, std::string_view sought, Case letters = Case::Any) {
  return Find(text, sought, 0, letters).has_value();
}

std::string Trim(std::string_view text);
std::vector<std::string> Split(std::string_view text, char separator);
std::string ReplaceAll(std::string_view text, std::string_view old, std::string_view replacement);

// Servers and input limits count lengths like this. A cut never halves a character.
std::size_t Utf16Length(std::string_view text);
std::string CutToUtf16(std::string_view text, std::size_t length);

std::string EscapeUrl(std::string_view text);   // a blank becomes %20: for any place of an address
std::string EscapeForm(std::string_view text);  // a blank becomes +: for form bodies and queries
std::string UnescapeUrl(std::string_view text);
std::string UnescapeForm(std::string_view text);
}  // namespace Engine
