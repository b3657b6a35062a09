#include "app/core/text/LocalizationManager.h"

#include "app/core/config/ConfigManager.h"
#include "app/core/config/GameConfig.h"
#include "app/core/log/AppLog.h"
#include "app/core/settings/AppSettings.h"
#include "app/core/storage/VenzoPlayerPrefs.h"
#include "app/core/text/Placeholders.h"
#include "app/core/text/TermLookup.h"
#include "app/profile/ProfileManager.h"
#include "engine/base/text/Terms.h"

namespace Corvid {
static constexpr std::string_view GAME_SECTION = "Game/";

static std::string GetLocPrefix(const std::string& otherwise) {
  const std::string prefix = ConfigManager::Get(ConfigSection::Application, "LocPrefix", "");
  return prefix.empty() ? otherwise : prefix;
}

static std::string BalanceOf(int (ProfileModel::*currency)() const) {
  const std::shared_ptr<ProfileModel> profile = ProfileManager::GetCurrent();
  return std::to_string(profile ? (*profile.*currency)() : 0);
}

static void RegisterUserKeywords() {
  LocalizationManager::RegisterKeyword("USERNAME", [] { return VenzoPlayerPrefs::p_Name.GetValue(); });
  LocalizationManager::RegisterKeyword("USERCOINS", [] { return BalanceOf(&ProfileModel::GetCoins); });
  LocalizationManager::RegisterKeyword("USERGEMS", [] { return BalanceOf(&ProfileModel::GetGems); });
  LocalizationManager::RegisterKeyword("TOS_URL", [] { return TermLookup::Get("Profiles/TOS URL"); });
  LocalizationManager::RegisterKeyword("SUPPORT_EMAIL",
                                       [] { return TermLookup::Get("Common/SUPPORT_EMAIL"); });
}

void LocalizationManager::Init() {
  if (std::exchange(Instance()->isInitialized, true)) return;
  TermLookup::Init(GetLocPrefix(GameConfig::GetBundleString() + "/"));
  if (const std::string chosen = AppSettings::language.GetValue(); !chosen.empty())
    Terms::SetLanguage(chosen);
  else if (Terms::GetDeviceLanguage().empty())
    Culture::Use(Culture::Invariant());
  RegisterUserKeywords();
  AddGameTranslations();
  Terms::Choose = &TermLookup::FilterKey;
  Terms::Finish = &ParseStringAndParams;
}

LocalizationManager::~LocalizationManager() {
  if (!isInitialized) return;
  Terms::Choose = nullptr;
  Terms::Finish = nullptr;
}

void LocalizationManager::RegisterKeyword(const std::string& term, GetString callback) {
  if (!Instance()->m_ReplaceTerms.emplace(term, std::move(callback)).second)
    AppLog::LogError("Term already exists: " + term + ", please update localization document");
}

void LocalizationManager::UnregisterKeyword(const std::string& term) {
  if (const Ref<LocalizationManager> manager = Instance()) manager->m_ReplaceTerms.erase(term);
}

// The edition's words are looked up at each use, so that they follow a change of language.
void LocalizationManager::AddGameTranslations() {
  const std::string prefix = GetLocPrefix(std::string(GAME_SECTION));
  for (const std::string& term : Terms::All()) {
    if (!term.starts_with(GAME_SECTION)) continue;
    const std::string keyword = term.substr(GAME_SECTION.size());
    SetupLocalizationForGame(prefix, keyword);
    RegisterKeyword(keyword, [term] { return TermLookup::Get(term); });
  }
}

void LocalizationManager::SetupLocalizationForGame(const std::string& prefix, const std::string& suffix) {
  if (prefix == GAME_SECTION || !Terms::Has(prefix + suffix)) return;
  for (const std::string& language : Terms::GetLanguages())
    Terms::Replace(std::string(GAME_SECTION) + suffix, language, Terms::Raw(prefix + suffix, language));
}

std::string LocalizationManager::ParseStringAndParams(std::string_view translatedTerm,
                                                      const FormatArguments& args) {
  return ExpandPlaceholders(translatedTerm, [&args](std::string_view name) -> std::optional<std::string> {
    if (!name.empty() && std::isdigit((unsigned char)name.front()))
      return Format(fmt::format("{{{}}}", name), args);
    if (name.size() == 1 && !args.empty()) return std::nullopt;
    const auto& keywords = Instance()->m_ReplaceTerms;
    const auto known = keywords.find(name);
    return known != keywords.end() ? known->second() : "[" + ToUpper(name) + "]";
  });
}
}  // namespace Corvid
