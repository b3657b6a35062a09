// FindWord: what a word of the server stands for. None for one that isn't known.
#pragma once
#include <map>

#include "app/Corvid.h"
#include "engine/base/text/DateText.h"

namespace Corvid {
template <class T>
std::optional<T> FindWord(const std::map<std::string, T>& words, const std::string& word) {
  const auto found = words.find(word);
  return found == words.end() ? std::nullopt : std::optional(found->second);
}
}  // namespace Corvid
