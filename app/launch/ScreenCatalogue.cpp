/*
 * Builds the containers of the app with sample data and finds them by the scene names of their
 * views. AllScreens is the source for GetNames and Find; GetTrips adds screens that are reached by
 * taps from another one. GetWays and FindWay join the two and leave out what IsOffered denies this
 * edition. The signed-in profile, the missions and the edition's configuration are read on each
 * call, so the app has to be up with a user before the catalogue is asked.
 */
#include "app/launch/ScreenCatalogue.h"

#include <set>

#include "app/articles/ArticleModel.h"
#include "app/collectibles/binder/CollectionMode.h"
#include "app/collectibles/collection/UserCollectionInitializationData.h"
#include "app/collectibles/detail/CollectibleDetailInitializationData.h"
#include "app/collectibles/picker/CollectiblesSelectionSceneData.h"
#include "app/collectibles/removable/IRemovableCollectiblesController.h"
#include "app/collectibles/sets/SetDetailInitializationData.h"
#include "app/core/config/GameConfig.h"
#include "app/missions/MissionManager.h"
#include "app/missions/achievements/AchievementDetailController.h"
#include "app/profile/ProfileFollowInitializationData.h"
#include "app/profile/ProfileManager.h"
#include "app/rewards/trophies/TrophyDetailInitializationData.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/social/feed/screens/ThreadInitializationData.h"
#include "app/social/timeline/CollectorTimelinePostEditorData.h"
#include "app/social/timeline/editor/CollectorTimelinePostsMenuData.h"
#include "app/store/CurrencyStoreInitializationData.h"
#include "app/store/ProductDetailInitializationData.h"
#include "app/trade/TradeInitializationData.h"
#include "app/ui/navigation/UrlBuilder.h"
#include "engine/base/text/Text.h"

namespace Corvid {
static CollectibleDetailInitializationData OwnCards() {
  CollectibleFindRequest query;
  query.Mode = CollectionMode::MY_CARDS;
  return {.Filter = query};
}

static CollectiblesSelectionSceneData AnyTwentyCards() {
  using enum CollectibleLayerType;
  return {{.InitializationData = {.collectibleCreationData = {.AllowRotation = true,
                                                              .LayerTypes = {Count, Type, Selection}}},
           .CollectionModes = {{ScreenTypes::MY_COLLECTION, "Cards/My Cards"},
                               {ScreenTypes::MY_FAVORITED, "Cards/Favorites"}},
           .SelectCount = 20,
           .PreviewModes = {ViewMode::LIST, ViewMode::GRID, ViewMode::ICONS}}};
}

// This reads the mission manager's current data, and does so whenever the list of screens is
// built, even for a lookup of quite another screen.
static AchievementDetailInitializationData AllAchievements() {
  return {MissionManager::Instance()->GetAchievements().FilterByMissionPeriodicity(
      MissionPeriodicity::Foreverly)};
}

// The sample data of the first edition has plain ids, that of the others their name in front.
static std::string Sample(const std::string& id) {
  // "contest-1" stays as it is in the edition "tide"; in an edition called "x" it becomes
  // "x-contest-1". Ids of sample records used below have to pass through here, or the other
  // editions won't find them.
  const std::string edition = GameConfig::GetAppStringLower();
  return edition == "tide" ? id : edition + "-" + id;
}

// The list is built anew on each call, as it depends on the user and the edition. Its order
// matters to Find, which takes the first container that holds a view. Screens that get an empty {}
// are shown without a record.
static std::vector<LayoutTemplateData> AllScreens() {
  using Screens = LayoutDefinitions;
  using enum Screens::ContestDetailsScreenType;
  const std::string me = ProfileManager::GetCurrentId();
  // The contests differ by state: the open one goes with UPCOMING_CONTEST and the running one with
  // JOINED_CONTEST, so an id and the type beside it have to be changed together.
  const std::string running = Sample("contest-1"), open = Sample("contest-2"), entered = Sample("contest-5");
  return {Screens::GetHomeScreen(),
          Screens::GetSettingsScreen(),
          Screens::GetBundleLauncherScreen(),
          Screens::GetStoreScreen(),
          Screens::GetCurrencyStoreScreen({"NavMenu/STORE"}, {}),
          Screens::GetProductDetailScreen({}),
          Screens::GetCraftingScreen(),
          Screens::GetArcadeScreen(),
          Screens::GetLocalUserCollectibleDetailScreen(OwnCards()),
          Screens::GetLocalUserCollectionScreen(UserCollectionInitializationData{me}),
          Screens::GetCollectiblesSelectionScreen("Cards/CHOSEN", AnyTwentyCards()),
          Screens::GetSetsScreen(Screens::SetsScreenType::SETS),
          Screens::GetSetDetailScreen({}),
          Screens::GetTrophyScreen(),
          Screens::GetTrophyDetailScreen({}),
          Screens::GetUserCuratedCollectionsScreen(me),
          Screens::GetUserCuratedCollectionScreen(me, Sample("collection-1"),
                                                  Screens::CuratedCollectionScreenInitMode::VIEW),
          Screens::GetTradeScreen(),
          Screens::GetTradeScreen(TradeMode::Blind, {}, DisplayMode::Hidden),
          Screens::GetLocalUserTradeDetailScreen({}),
          Screens::GetTradesMenuScreen({}),
          Screens::GetArticlesScreen(),
          Screens::GetArticleDetailScreen({}),
          Screens::GetMissionsScreen(),
          Screens::GetAchievementsScreen(),
          Screens::GetAchievementDetailScreen(AllAchievements()),
          Screens::GetMailScreen(),
          Screens::GetThreadsScreen({}),
          Screens::GetLocalUserProfileScreen({}),
          Screens::GetFollowUsersScreen({}, DisplayMode::Small),
          Screens::GetProfileCustomizationScreen(),
          Screens::GetCollectorTimelinePostsScreen(),
          Screens::GetCollectorTimelinePostsMenuScreen({}),
          Screens::GetCollectorTimelinePostCreationScreen({.ShowBack = true}),
          Screens::GetContestsScreen(Screens::ContestsScreenTab::UPCOMING_CONTESTS),
          Screens::GetJoinedContestScreen(Screens::JoinedContestScreenTab::LINEUP, running),
          Screens::GetContestLineupEditorScreen(entered, {}, false),
          Screens::GetContestDetailsScreen(open, UPCOMING_CONTEST),
          Screens::GetContestEligibleCardsScreen(open, UPCOMING_CONTEST),
          Screens::GetContestPrizesScreen(open, UPCOMING_CONTEST),
          Screens::GetContestScheduleScreen(running, JOINED_CONTEST),
          Screens::GetContestEventsScoringScreen({}),
          Screens::GetCampaignHubScreen(),
          Screens::GetCampaignJoinScreen(Sample("campaign-2")),
          Screens::GetCampaignJourneyScreen(Sample("journey-1"), true)};
}

// Each entry of a middle section is a group of tabs that must not be empty, as its first tab gives
// the name. The set sorts the names and drops repeats, such as a view that two containers hold.
std::vector<std::string> ScreenCatalogue::GetNames() {
  std::set<std::string> names;
  for (const LayoutTemplateData& screen : AllScreens())
    for (const auto& tabs : screen.middleSection.initializationData)
      names.insert(tabs.front().url->GetSceneName());
  return {names.begin(), names.end()};
}

std::optional<LayoutTemplateData> ScreenCatalogue::Find(std::string_view name) {
  // The list lives until the loop ends and belongs to nobody else, so the match can be altered and
  // moved out instead of copied.
  for (LayoutTemplateData& screen : AllScreens())
    for (const auto& tabs : screen.middleSection.initializationData)
      if (SameText(tabs.front().url->GetSceneName(), name)) {
        // A container may hold several views. Without this it would open on its default one and
        // not on the view that was asked for.
        screen.middleSection.startingUrlSceneIndex = tabs.front().tabIndex;
        return std::move(screen);
      }
  return std::nullopt;
}

namespace {
// From names a catalogue screen, on which the taps are then made in order. Name may be a screen of
// the catalogue too, or a state that only has a name here.
struct Trip {
  std::string_view Name, From;
  std::vector<std::string> Taps;
};

// Trips tap objects by their names, since the texts differ by language.
const std::vector<Trip>& GetTrips() {
  // A path such as "@Line/Name" means an object called Name directly below one called Line, so
  // renaming either in a scene breaks the trip. Order counts where a name comes twice: FindWay
  // takes the first trip whose start is offered, so BlindTrade begins at TradesMenu where the
  // edition has that menu, and at Trade elsewhere.
  static const std::vector<Trip> trips{{"SetDetail", "SetCollection", {"@Line/Name"}},
                                       {"ProductDetail", "Store", {"@Title/Name"}},
                                       {"ArticleDetail", "Articles", {"@Cell1/Row"}},
                                       {"TrophyDetail", "Trophies", {"@Trophy/Button"}},
                                       {"TradeDetail", "Trade", {"@Row/Head"}},
                                       {"Threads", "ThreadsInbox", {"@Post/Comment"}},
                                       {"ContestEventsScoring", "ContestScoring", {"@Ways/Rules"}},
                                       {"BlindTrade", "TradesMenu", {"@Ways/Card"}},
                                       {"BlindTrade", "Trade", {"@Panel/New"}},  // without that menu
                                       {"TradePartners", "TradesMenu", {"@Ways/Partner"}},
                                       {"CurrencyStore", "Store", {"@Content/Currencies"}},
                                       {"TradeReply", "Feed", {"@Actions/Trade"}},
                                       {"LongPost", "CollectorTimelinePosts", {"@Post/Expand"}}};
  return trips;
}

// An edition without a feature never leads to its screens, and has no records for them.
bool IsOffered(std::string_view scene) {
  // The scene's name decides, by the first of these words that it contains, with case:
  // "ContestScoring" depends on contests alone. A name with none of the words is offered
  // everywhere.
  const auto edition = GameConfig::GetBundle();
  const auto isAbout = [&](std::string_view feature) { return scene.find(feature) != scene.npos; };
  if (isAbout("Contest")) return GameConfig::HasContestsFor(edition);
  if (isAbout("Timeline")) return GameConfig::HasCollectorTimelineFor(edition);
  if (isAbout("TradesMenu")) return GameConfig::HasTradeImprovementsFor(edition);
  // A launcher has something to choose from only if there is more than one app.
  if (isAbout("BundleLauncher")) return GameConfig::GetSupportedApps().size() > 1;
  return true;
}
}  // namespace

std::vector<std::string> ScreenCatalogue::GetWays() {
  std::vector<std::string> names = GetNames();
  std::erase_if(names, [](const std::string& name) { return !IsOffered(name); });
  // A trip depends on where it starts, not on its own name. Names are checked against those added
  // so far, so BlindTrade with its two trips is listed once. Trips come after the sorted names, in
  // the order of their table.
  for (const Trip& trip : GetTrips())
    if (IsOffered(trip.From) && std::ranges::count(names, trip.Name) == 0) names.emplace_back(trip.Name);
  return names;
}

// Trips go before the catalogue: a detail screen that Find would show without a record is reached
// through its list, and so has one. "tradereply" becomes the Feed screen with a tap on
// "@Actions/Trade". A name without a trip isn't checked against the edition, so a screen that
// GetWays leaves out can still be asked for by name.
std::optional<ScreenCatalogue::Way> ScreenCatalogue::FindWay(std::string_view name) {
  const auto leadsThere = [&](const Trip& trip) { return SameText(trip.Name, name) && IsOffered(trip.From); };
  const auto trip = std::ranges::find_if(GetTrips(), leadsThere);
  // Without a trip the iterator is the end and must not be read, which is why both uses below ask
  // this first.
  const bool isDirect = trip == GetTrips().end();
  std::optional<LayoutTemplateData> start = Find(isDirect ? name : trip->From);
  if (!start) return std::nullopt;
  return Way{std::move(*start), isDirect ? std::vector<std::string>() : trip->Taps};
}
}  // namespace Corvid
