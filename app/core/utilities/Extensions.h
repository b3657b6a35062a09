// Extensions: small things about lists, texts and numbers that the standard library doesn't say in one word.
#pragma once
#include <ranges>

#include "app/Corvid.h"
#include "engine/base/records/Codec.h"
#include "engine/base/text/Text.h"

namespace Corvid {
using IntEvent = Engine::Event<int>;

struct IEnumerableExtensions {
  // The index of the first element that equals the value, or for which the function holds.
  // -1 when there is none.
  template <std::ranges::input_range Range, class Sought>
  static int IndexOf(const Range& sequence, const Sought& sought) {
    int index = 0;
    for (const auto& element : sequence) {
      if constexpr (std::predicate<Sought, decltype(element)>) {
        if (sought(element)) return index;
      } else if (element == sought) {
        return index;
      }
      ++index;
    }
    return -1;
  }
};

struct ListExtensions {
  // Writes anything that a record's field can be. A value that is unset gives "{}".
  template <class T>
  static std::string ToJsonString(const T& object) {
    Json json;
    Codec<T>::Write(object, json);
    return json.is_null() ? "{}" : serialize(json);
  }

  template <class T>
  static void AddIfNotNull(std::vector<T>& list, const std::type_identity_t<T>& value) {
    if (value) list.push_back(value);
  }
  template <class T>
  static void AddIfNotNull(std::vector<T>& list, const std::vector<T>& values) {
    for (const T& value : values) AddIfNotNull(list, value);
  }
  // Writes one element a line.
  template <class T>
  static std::string ListToString(const std::vector<T>& list) {
    std::string text;
    for (const T& element : list) text += fmt::format("{}\n", element);
    return text;
  }
};

struct ArrayExtensions {
  template <class T, std::same_as<std::vector<T>>... Others>
  static std::vector<T> MergeWith(std::vector<T> first, const Others&... others) {
    (first.insert(first.end(), others.begin(), others.end()), ...);
    return first;
  }
};

struct StringExtensions {
  // Splits at each whole delimiter, and keeps empty parts.
  static std::vector<std::string> Split(std::string_view text, std::string_view delimiter);
  // An empty source contains nothing, not even an empty text.
  static bool Contains(std::string_view source, std::string_view sought, Case letters) {
    return !source.empty() && Engine::Contains(source, sought, letters);
  }
  // Removes white space of any script, wherever it stands.
  static std::string RemoveWhiteSpace(std::string_view text);
};

struct IntExtensions {
  // Any number but 0 and 1 is a mistake: it reads as false.
  static bool ToBool(int value);
};
}  // namespace Corvid
