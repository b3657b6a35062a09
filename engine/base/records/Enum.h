// Names and values of enumerations, for those described with BOOST_DESCRIBE_ENUM (in a class:
// BOOST_DESCRIBE_NESTED_ENUM).
#pragma once
#include <array>
#include <boost/describe/enum.hpp>
#include <boost/describe/enumerators.hpp>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>

#include "engine/base/text/Text.h"

namespace Engine {
struct EnumEntry {
  std::string_view Name;
  std::int64_t Value;
};

namespace Detail {
template <class E, template <class...> class List, class... Entries>
constexpr auto EntriesOf(List<Entries...>) {
  return std::array<EnumEntry, sizeof...(Entries)>{EnumEntry{Entries::name, std::int64_t(Entries::value)}...};
}
template <class E, template <class...> class List, class... Entries>
constexpr auto ValuesOf(List<Entries...>) {
  return std::array<E, sizeof...(Entries)>{Entries::value...};
}
std::string NameOf(std::span<const EnumEntry> entries, std::int64_t value);
const EnumEntry* FindEntry(std::span<const EnumEntry> entries, std::string_view text, Case letters);
}  // namespace Detail

template <class E>
concept DescribedEnum = boost::describe::has_describe_enumerators<E>::value;

template <DescribedEnum E>
inline constexpr auto ENUM_ENTRIES = Detail::EntriesOf<E>(boost::describe::describe_enumerators<E>());

// All values, in the order in which they are described.
template <DescribedEnum E>
constexpr auto EnumValues() {
  return Detail::ValuesOf<E>(boost::describe::describe_enumerators<E>());
}

// The value's name. A value without a name gives its number as text.
template <DescribedEnum E>
std::string EnumName(E value) {
  return Detail::NameOf(ENUM_ENTRIES<E>, std::int64_t(value));
}

// Reads a member's name, or its number. Empty when there is no such member.
template <DescribedEnum E>
std::optional<E> ParseEnum(std::string_view text, Case letters = Case::Any) {
  const EnumEntry* entry = Detail::FindEntry(ENUM_ENTRIES<E>, text, letters);
  return entry ? std::optional(E(entry->Value)) : std::nullopt;
}
}  // namespace Engine
