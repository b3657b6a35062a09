// TermLookup: the text of a term ("Common/Ok") in the user's language, or the edition's own for it. Empty
// when there is no such term.
#pragma once
#include "app/Corvid.h"
#include "engine/base/text/Format.h"

namespace Corvid {
class TermLookup {
 public:
  // From now on a term with this prefix in front ("Tide/Common/Ok") stands in for the term without it.
  static void Init(std::string locPrefix);
  static std::string FilterKey(std::string_view key);
  static bool HasTranslation(std::string_view key);

  // A "{Coins}" in the translation becomes the term "Game/Coins".
  static std::string Get(std::string_view key);
  // A "{0}" in the translation becomes the first argument, "{1:N0}" the second in a format.
  template <class... Values>
  static std::string Get(std::string_view key, const Values&... arguments) {
    return Format(Get(key), arguments...);
  }
  // The form of the term that goes with the number. The number takes the place of "{VALUE}" in it.
  static std::string GetPlural(std::string_view key, std::int64_t paramValue);
  // The name with its ending, which is another after a capital S.
  static std::string GetPossesive(std::string_view keyWithS, std::string_view keyNoS,
                                  const std::string& paramValue);
};

// Reads a single form of a term that goes with a number, as it is written.
class TermLookupHelpers {
 public:
  enum class PluralType { Zero, One, Two, Few, Many, Plural };
  BOOST_DESCRIBE_NESTED_ENUM(PluralType, Zero, One, Two, Few, Many, Plural)

  static std::string GetPlural(std::string_view key) { return GetByPluralType(key, PluralType::Plural); }
  static std::string GetOne(std::string_view key) { return GetByPluralType(key, PluralType::One); }
  static std::string GetByPluralType(std::string_view key, PluralType form);
};
}  // namespace Corvid
