/*
 * Builds the names under which scenes are loaded, and lists the scenes that belong to a build. A
 * shared scene keeps its bare name, while the others pass through BuildSceneName, which puts the
 * bundle's prefix in front. GetAllSceneNames starts from a fixed list and adds groups according to
 * the given symbols, the bundle's features and HasLauncher.
 */
#include "app/core/config/SceneNames.h"

#include "app/core/config/ConfigManager.h"
#include "app/core/config/GameConfig.h"
#include "app/core/log/AppLog.h"

namespace Corvid {
std::string SceneName::Get() const {
  return IsShared ? std::string(Base) : SceneNames::BuildSceneName(Base);
}

// For an unknown bundle the prefix is put in brackets and an error is logged, but a name still
// comes out. This happens for each name that is built.
static std::string GetPrefix() {
  const std::string bundle = GameConfig::GetBundleString();
  if (GameConfig::GetBundle() != GameConfig::BundleName::Unknown) return bundle;
  AppLog::LogError(fmt::format("The prefix for the scene name of {0} could not be found!", bundle));
  return fmt::format("[{0}]", bundle);
}

std::string SceneNames::GetAppSceneName(std::string_view sceneName) {
  return BuildSceneName(sceneName);
}

// Doesn't look at IsShared: "Boot" becomes "Tide-Boot" here, while SceneNames::Boot gives "Boot".
// A name that already has its prefix gets a second one.
std::string SceneNames::BuildSceneName(std::string_view scene) {
  return fmt::format("{}{}{}", GetPrefix(), SceneNamesAffix, scene);
}

bool SceneNames::HasLauncher() {
  return GameConfig::GetBundle() == GameConfig::LAUNCHER_BUNDLE ||
         ConfigManager::Get(ConfigSection::Scenes, "UseLauncher", false);
}

// The result grows in the order of the calls to add, so moving a call moves its scenes in the
// list.
std::vector<std::string> SceneNames::GetAllSceneNames(const std::map<std::string, bool>& defineDirectives) {
  std::vector<std::string> names;
  // Names are built at this point through SceneName::Get, so they carry the prefix of the bundle
  // that is current during the call.
  const auto add = [&names](bool isWanted, std::initializer_list<SceneName> scenes) {
    if (isWanted) std::ranges::transform(scenes, std::back_inserter(names), &SceneName::Get);
  };
  // A symbol that is absent counts the same as one mapped to false, so the default empty map
  // leaves out the debug scenes.
  const auto isDefined = [&](const char* symbol) {
    return defineDirectives.contains(symbol) && defineDirectives.at(symbol);
  };
  const GameConfig::BundleName bundle = GameConfig::GetBundle();
  const bool hasCurated = GameConfig::HasCuratedCollectionsFor(bundle),
             hasTimeline = GameConfig::HasCollectorTimelineFor(bundle);

  // clang-format off
  add(true, {Boot, Crafting, PrizeWheel, Loading, Login, Popup, Transition, RedemptionCelebration, Tooltips, Feed,
             FTUE, Trade, TradesMenu, TradeWishlist, TradeDetail, BlindTrade, News, NewsDetail, CollectibleDetail,
             Splash, SkipButton, LayoutTemplate, MiddleLayoutContainer, ProfileHeader, ProfileDetail, ProfileFollow,
             ProfileCustomization, NavMenu, HomeMenu, Store, CurrencyStore, ProductDetail, Settings, UserCollection,
             SetCollection, SetDetail, SetAwardProgress, Missions, Trophies, TrophyDetail, Mail, MaintenanceMode,
             ForceUpdate, ThreadsInbox, Threads, WebView, CampaignHub, CampaignJoin, CampaignJourney, CampaignFeed,
             Render});
  // clang-format on
  add(isDefined("DEBUG_MENU_GUI"), {HUD});
  // The menu needs the debug symbol and a build that isn't a release, whereas HUD needs the symbol
  // alone.
  add(isDefined("DEBUG_MENU_GUI") && !isDefined("CORVID_CONFIG_RELEASE"), {DebugMenu});
  add(GameConfig::HasContestsFor(bundle),
      {ContestDetails, ContestEligibleCards, ContestEventsScoring, ContestLineupEditor, ContestPrizes,
       ContestSchedule, UpcomingContests, JoinedContests, ContestHeatIndex, ContestLineup, ContestScoring,
       ContestStandings});
  add(HasLauncher(), {BundleLauncher});
  add(hasCurated, {CuratedCollections, CuratedCollection});
  add(hasTimeline, {CollectorTimelinePosts, CollectorTimelinePostsMenu, CollectorTimelinePostCreation});
  // Both features use this scene. One call with "or" lists it once, even where a bundle has both.
  add(hasCurated || hasTimeline, {CollectiblesSelection});
  return names;
}
}  // namespace Corvid
