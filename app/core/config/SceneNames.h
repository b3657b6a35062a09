// SceneNames: the app's scenes. An edition may have its own copy of most, so their names begin with its own.
//
//   co_await Scenes::Load(SceneNames::Login);   // "Tide-Login"
#pragma once
#include <map>

#include "app/Corvid.h"

namespace Corvid {
// A scene's name without its prefix. The constants below are fixed at compile time, but the prefix
// depends on the bundle at run time, so the full name is put together on each request rather than
// stored.
struct SceneName {
  // Only a view, so the text has to outlive the object. The string literals below do.
  std::string_view Base;
  bool IsShared = false;  // all editions share the scene, so its name has no prefix

  std::string Get() const;
  // Lets a constant be passed where a std::string is wanted. A std::string_view parameter needs an
  // explicit Get(), because C++ doesn't chain two conversions of this kind, and the string it
  // returns must be kept alive as long as the view.
  operator std::string() const { return Get(); }
};

// The scene constants and the functions that work on them. Declaring a constant here doesn't put
// the scene into a build's list: GetAllSceneNames has to add it as well.
class SceneNames {
 public:
  // Stands between prefix and base: "Tide", "-" and "Login" make "Tide-Login".
  static constexpr std::string_view SceneNamesAffix = "-";

  // The full name of a scene. It follows the bundle, so switching the edition doesn't change it.
  static std::string GetAppSceneName(std::string_view sceneName);
  // GetAppSceneName forwards to this, so both give the same text.
  static std::string BuildSceneName(std::string_view scene);
  // The scenes that a build of this bundle holds, in order.
  static std::vector<std::string> GetAllSceneNames(const std::map<std::string, bool>& defineDirectives = {});
  // Whether this build holds the edition launcher.
  static bool HasLauncher();

  // The second value sets IsShared, so the full name is just "Boot". Constants that leave it out
  // get the prefix.
  static constexpr SceneName Boot{"Boot", true};
  // Listed only when DEBUG_MENU_GUI is defined.
  static constexpr SceneName HUD{"HUD", true};
  static constexpr SceneName Crafting{"Crafting"};
  static constexpr SceneName PrizeWheel{"PrizeWheel"};
  // The text has a space, unlike the constant's own name.
  static constexpr SceneName DebugMenu{"Debug Menu", true};
  static constexpr SceneName Home{"Home"};
  static constexpr SceneName Loading{"Loading"};
  static constexpr SceneName Login{"Login"};
  static constexpr SceneName FTUE{"FTUE"};
  static constexpr SceneName Popup{"Popup"};
  static constexpr SceneName Transition{"Transition"};
  static constexpr SceneName MaintenanceMode{"MaintenanceMode"};
  static constexpr SceneName ForceUpdate{"ForceUpdate"};
  static constexpr SceneName RedemptionCelebration{"RedemptionCelebration"};
  static constexpr SceneName Tooltips{"Tooltips"};
  static constexpr SceneName CollectibleDetail{"CollectibleDetail"};
  static constexpr SceneName Splash{"Splash"};
  static constexpr SceneName SkipButton{"SkipButton"};
  static constexpr SceneName Feed{"Feed"};
  static constexpr SceneName Trade{"Trade"};
  static constexpr SceneName TradesMenu{"TradesMenu"};
  // The text is spelled with a capital L in "List". Scenes are named by this text and not by the
  // constant, so the two can't be swapped for each other.
  static constexpr SceneName TradeWishlist{"TradeWishList"};
  static constexpr SceneName TradeDetail{"TradeDetail"};
  static constexpr SceneName BlindTrade{"BlindTrade"};
  // Here and in the next line the text says "Article" where the constant says "News": the full
  // name is like "Tide-Articles".
  static constexpr SceneName News{"Articles"};
  static constexpr SceneName NewsDetail{"ArticleDetail"};
  // The text is the shorter "Layout".
  static constexpr SceneName LayoutTemplate{"Layout"};
  static constexpr SceneName MiddleLayoutContainer{"MiddleLayoutContainer"};
  static constexpr SceneName NavMenu{"NavMenu"};
  static constexpr SceneName HomeMenu{"HomeMenu"};
  static constexpr SceneName Store{"Store"};
  static constexpr SceneName CurrencyStore{"CurrencyStore"};
  static constexpr SceneName ProductDetail{"ProductDetail"};
  static constexpr SceneName Settings{"Settings"};
  static constexpr SceneName UserCollection{"UserCollection"};
  static constexpr SceneName SetCollection{"SetCollection"};
  static constexpr SceneName SetDetail{"SetDetail"};
  static constexpr SceneName SetAwardProgress{"SetAwardProgress"};
  static constexpr SceneName Missions{"Missions"};
  static constexpr SceneName Achievements{"Achievements"};
  static constexpr SceneName AchievementDetail{"AchievementDetail"};
  static constexpr SceneName Trophies{"Trophies"};
  static constexpr SceneName TrophyDetail{"TrophyDetail"};
  static constexpr SceneName Mail{"Mail"};
  static constexpr SceneName ProfileHeader{"ProfileHeader"};
  static constexpr SceneName ProfileDetail{"ProfileDetail"};
  // The text ends in "Following", not in "Follow".
  static constexpr SceneName ProfileFollow{"ProfileFollowing"};
  static constexpr SceneName ProfileCustomization{"ProfileCustomization"};
  // The contest scenes from here to ContestSchedule are listed only for bundles that have
  // contests.
  static constexpr SceneName ContestDetails{"ContestDetails"};
  static constexpr SceneName ContestLineupEditor{"ContestLineupEditor"};
  static constexpr SceneName UpcomingContests{"UpcomingContests"};
  static constexpr SceneName JoinedContests{"JoinedContests"};
  // The text has the plural "Contests", unlike its neighbours.
  static constexpr SceneName ContestHeatIndex{"ContestsHeatIndex"};
  static constexpr SceneName ContestLineup{"ContestLineup"};
  static constexpr SceneName ContestScoring{"ContestScoring"};
  static constexpr SceneName ContestStandings{"ContestStandings"};
  static constexpr SceneName ContestEligibleCards{"ContestEligibleCards"};
  static constexpr SceneName ContestEventsScoring{"ContestEventsScoring"};
  static constexpr SceneName ContestPrizes{"ContestPrizes"};
  static constexpr SceneName ContestSchedule{"ContestSchedule"};
  static constexpr SceneName WebView{"WebView", true};
  static constexpr SceneName ThreadsInbox{"ThreadsInbox"};
  static constexpr SceneName Threads{"Threads"};
  static constexpr SceneName CampaignHub{"CampaignHub"};
  static constexpr SceneName CampaignJoin{"CampaignJoin"};
  static constexpr SceneName CampaignJourney{"CampaignJourney"};
  static constexpr SceneName CampaignFeed{"CampaignFeed"};
  static constexpr SceneName Render{"Render"};
  // Listed only where HasLauncher is true, which can come from the bundle or from the UseLauncher
  // setting.
  static constexpr SceneName BundleLauncher{"BundleLauncher"};
  // Listed when the bundle has curated collections, the collector timeline or both.
  static constexpr SceneName CollectiblesSelection{"CollectiblesSelection"};
  static constexpr SceneName CuratedCollections{"CuratedCollections"};
  static constexpr SceneName CuratedCollection{"CuratedCollection"};
  // This and the next two are listed only for bundles with a collector timeline.
  static constexpr SceneName CollectorTimelinePosts{"CollectorTimelinePosts"};
  static constexpr SceneName CollectorTimelinePostsMenu{"CollectorTimelinePostsMenu"};
  static constexpr SceneName CollectorTimelinePostCreation{"CollectorTimelinePostCreation"};
};
}  // namespace Corvid
