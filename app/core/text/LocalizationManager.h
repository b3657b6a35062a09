// LocalizationManager: fills in a translation's arguments ("{0}") and the app's keywords ("{USERNAME}").
#pragma once
#include <map>

#include "app/Corvid.h"
#include "engine/base/Singleton.h"
#include "engine/base/text/Format.h"

namespace Corvid {
class LocalizationManager : public Singleton<LocalizationManager> {
 public:
  using GetString = std::function<std::string()>;

  // Takes up the edition's terms, the chosen language and the keywords.
  // From then on they also serve all widgets.
  static void Init();

  static void RegisterKeyword(const std::string& term, GetString callback);
  static void UnregisterKeyword(const std::string& term);
  // A keyword that nobody has registered shows as "[KEYWORD]". A number without an argument stays.
  static std::string ParseStringAndParams(std::string_view translatedTerm, const FormatArguments& args = {});

 private:
  ~LocalizationManager() override;
  static void AddGameTranslations();
  static void SetupLocalizationForGame(const std::string& prefix, const std::string& suffix);

  std::map<std::string, GetString, std::less<>> m_ReplaceTerms;
  bool isInitialized = false;
};
}  // namespace Corvid
