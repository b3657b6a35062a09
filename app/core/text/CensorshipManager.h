// CensorshipManager: finds bad words in what users write. Its lists are in content/forbidden/.
#pragma once
#include "app/Corvid.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class CensorshipManager : public StartupSingleton<CensorshipManager>, public IStartupSystemAsync {
 public:
  Task<bool> StartupAsync() override;

  // The words are in lower case. A word counts only as a whole, where digits and signs part words.
  static std::vector<std::string> GetBadWords();

  // Puts a star for each letter of a bad word.
  static std::string Filter(std::string_view text);
  static bool HasBadWord(std::string_view text);
  // The bad words as they stand in the text. Empty when the text is clean.
  static std::vector<std::string> TryGetBadWords(std::string_view text);
};
}  // namespace Corvid
