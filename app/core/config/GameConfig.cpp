/*
 * Keeps one edition for the whole process and builds the server addresses from it.
 * ApplyConfigSettings fills it from ConfigManager and must run first: until then bundle, app and
 * environment are Unknown and the addresses come out empty. The bundle stays as it was read, while
 * SetApp can make another supported app the running one. Store links, the root domain and the
 * address revision aren't kept here but read from the settings at each call.
 */
#include "app/core/config/GameConfig.h"

#include "app/core/config/ConfigManager.h"
#include "app/core/log/AppLog.h"
#include "engine/scene/Loop.h"

namespace Corvid {
using BundleName = GameConfig::BundleName;
using AppName = GameConfig::AppName;
using Environment = GameConfig::Environment;

namespace {
struct Edition {
  BundleName Bundle = BundleName::Unknown;
  Environment Env = Environment::Unknown;
  int Year = 0;
  std::vector<AppName> SupportedApps;
  AppName App = AppName::Unknown;
};
Edition edition;
// Puts everything back to Unknown, so a later launch in the same process doesn't begin with the
// last edition.
const bool gameConfigJoined = Loop::AfterManagers([] { edition = {}; });

// Unknown is in none of the lists that are passed, so a bundle that wasn't read has none of these
// features.
bool IsOneOf(BundleName bundle, std::initializer_list<BundleName> bundles) {
  return std::ranges::count(bundles, bundle) > 0;
}

bool HasAddresses() {
  return edition.App != AppName::Unknown && edition.Env != Environment::Unknown;
}
}  // namespace

void GameConfig::ApplyConfigSettings() {
  static constexpr ConfigSection SECTION = ConfigSection::Application;
  // Read first, since GetDefaultApp derives from it both the fallback for the supported apps and
  // the app set at the end.
  edition.Bundle = ConfigManager::Get(SECTION, "BundleName", BundleName::Unknown);
  edition.Env = ConfigManager::Get(SECTION, "Environment", Environment::Unknown);
  edition.SupportedApps = ConfigManager::GetArray<AppName>(SECTION, "SupportedApps", {GetDefaultApp()});
  edition.Year = ConfigManager::Get(SECTION, "Year", 0);
  // Comes after the supported apps are read, because SetApp checks that list. If the bundle is
  // Unknown or the list lacks its app, the running app stays as it was.
  SetApp(GetDefaultApp());
}

BundleName GameConfig::GetBundle() {
  return edition.Bundle;
}

std::string GameConfig::GetBundleString() {
  return EnumName(edition.Bundle);
}

std::string GameConfig::GetBundleStringLower() {
  return ToLower(GetBundleString());
}

std::string GameConfig::GetBundleStringUpper() {
  return ToUpper(GetBundleString());
}

Environment GameConfig::GetEnv() {
  return edition.Env;
}

std::string GameConfig::GetEnvString() {
  return EnumName(edition.Env);
}

std::string GameConfig::GetEnvStringLower() {
  return ToLower(GetEnvString());
}

std::string GameConfig::GetEnvStringUpper() {
  return ToUpper(GetEnvString());
}

AppName GameConfig::GetApp() {
  return edition.App;
}

std::string GameConfig::GetAppString() {
  return EnumName(edition.App);
}

std::string GameConfig::GetAppStringLower() {
  return ToLower(GetAppString());
}

std::string GameConfig::GetAppStringUpper() {
  return ToUpper(GetAppString());
}

int GameConfig::GetYear() {
  return edition.Year;
}

AppName GameConfig::GetDefaultApp() {
  return GetAppNameFromBundleName(edition.Bundle);
}

bool GameConfig::IsDefaultAppSet() {
  // Also true while both are Unknown.
  return edition.App == GetDefaultApp();
}

std::vector<AppName> GameConfig::GetSupportedApps() {
  return edition.SupportedApps;
}

AppName GameConfig::GetAppNameFromBundleName(BundleName bundle) {
  // Goes by name, not by number, so the two enums needn't keep the same order. Unknown gives
  // Unknown.
  return ParseEnum<AppName>(EnumName(bundle), Case::Exact).value_or(AppName::Unknown);
}

bool GameConfig::IsAppBundle(AppName app) {
  return EnumName(app) == GetBundleString();
}

bool GameConfig::SetApp(AppName app) {
  if (app == AppName::Unknown) {
    AppLog::LogError("Cannot set current app to Unknown!");
    return false;
  }
  if (!std::ranges::count(edition.SupportedApps, app)) {
    AppLog::LogError(fmt::format("Attempting to set app to unsupported app={0}", EnumName(app)));
    return false;
  }
  edition.App = app;
  return true;
}

bool GameConfig::HasContestsFor(BundleName bundle) {
  using enum BundleName;
  return IsOneOf(bundle, {Tide, Rally, Circuit});
}

bool GameConfig::HasCuratedCollectionsFor(BundleName bundle) {
  using enum BundleName;
  return IsOneOf(bundle, {Tide, Summit, Rally, Circuit, Orbit, Fable, Thicket});
}

bool GameConfig::HasCollectorTimelineFor(BundleName bundle) {
  return bundle == BundleName::Tide;
}

bool GameConfig::HasTradeImprovementsFor(BundleName bundle) {
  using enum BundleName;
  return IsOneOf(bundle, {Tide, Rally, Circuit, Orbit, Fable, Thicket});
}

std::string GameConfig::GetRateAppUrl() {
  return ConfigManager::Get(ConfigSection::Store, "RateAppUrl", "");
}

std::string GameConfig::GetSocialSharingUrl() {
  return ConfigManager::Get(ConfigSection::Store, "SocialSharingUrl", "");
}

std::string GameConfig::GetForceUpdateUrl() {
  return ConfigManager::Get(ConfigSection::Store, "ForceUpdateUrl", "");
}

std::string GameConfig::GetRootDomain() {
  // ConfigManager takes this key from the built-in settings alone, whatever a provider offers.
  return ConfigManager::Get(ConfigSection::API, "RootDomain", "");
}

std::string GameConfig::URLWithEndPoint(std::string_view endPoint, bool legacyAPI) {
  if (!HasAddresses()) return {};
  if (!legacyAPI)
    return fmt::format("{}://apigateway-{}.{}/{}", SCHEME, GetEnvStringLower(), GetRootDomain(), endPoint);
  // For Tide in QA with year 24, revision "b" and end point "login", the host starts with "tideqa"
  // and the path is "tide24b/login".
  return fmt::format("{0}://{1}{2}.{3}/{1}{4}{5}/{6}", SCHEME, GetAppStringLower(), GetEnvStringLower(),
                     GetRootDomain(), edition.Year, ConfigManager::Get(ConfigSection::API, "UriRevision", ""),
                     endPoint);
}

std::string GameConfig::URLForS3WithEndPoint(std::string_view endPoint) {
  if (endPoint.empty() || !HasAddresses()) return {};
  // Everything is lowercased, the end point too: "Cards" for Tide gives a host that starts with
  // "tide" and the path "cards/".
  return ToLower(fmt::format("{}://{}.{}/{}/", SCHEME, GetAppString(), GetRootDomain(), endPoint));
}
}  // namespace Corvid
