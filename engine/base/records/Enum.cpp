/*
 * Looks up enumeration entries by value or by text with linear searches over the table passed in,
 * where the first match wins, so of two names with one value the earlier listed is given.
 */
#include "engine/base/records/Enum.h"

#include <algorithm>
#include <charconv>

namespace Engine::Detail {
namespace {
char Lower(char c) {
  return c >= 'A' && c <= 'Z' ? char(c + 32) : c;
}

std::optional<std::int64_t> Number(std::string_view text) {
  std::int64_t number = 0;
  const char* end = text.data() + text.size();
  const auto result = std::from_chars(text.data(), end, number);
  // The whole text must be the number: "12" gives 12, while "12a", an empty text or one beyond 64
  // bits gives nothing.
  return result.ec == std::errc() && result.ptr == end ? std::optional(number) : std::nullopt;
}
}  // namespace

std::string NameOf(std::span<const EnumEntry> entries, std::int64_t value) {
  const auto entry = std::ranges::find(entries, value, &EnumEntry::Value);
  return entry != entries.end() ? std::string(entry->Name) : std::to_string(value);
}

const EnumEntry* FindEntry(std::span<const EnumEntry> entries, std::string_view text, Case letters) {
  const auto found = [&](auto entry) { return entry != entries.end() ? &*entry : nullptr; };
  if (const auto* exact = found(std::ranges::find(entries, text, &EnumEntry::Name))) return exact;
  // A number that fits no entry ends the search with null, before letter case is considered.
  if (const auto number = Number(text)) return found(std::ranges::find(entries, *number, &EnumEntry::Value));
  if (letters == Case::Exact) return nullptr;
  return found(std::ranges::find_if(entries, [&](const EnumEntry& entry) {
    return std::ranges::equal(entry.Name, text, {}, Lower, Lower);
  }));
}
}  // namespace Engine::Detail
