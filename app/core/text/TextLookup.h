// TextLookup: the base of small tables from keys in any case to texts.
#pragma once
#include <map>

#include "app/Corvid.h"
#include "engine/base/text/Text.h"

namespace Corvid {
class TextLookup {
 public:
  virtual ~TextLookup() = default;

  void InitializeDictionary() {
    if (textToTranslationDictionary.empty()) CreateDictionary();
  }
  std::string GetText(std::string_view key, std::string defaultValue = {}) {
    InitializeDictionary();
    const auto found = textToTranslationDictionary.find(ToLower(key));
    return found == textToTranslationDictionary.end() ? defaultValue : found->second;
  }

 protected:
  // Fills the table, with its keys in lower case.
  virtual void CreateDictionary() = 0;

  std::map<std::string, std::string> textToTranslationDictionary;
};
}  // namespace Corvid
