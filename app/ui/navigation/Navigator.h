// Navigator: the front door of navigation, and the names of all routes.
//
//   Navigator::Open(LayoutDefinitions::GetStoreScreen(), {.clearStack = true});
//   Navigator::Url()->NavigateToUrl(Navigator::FTUEMain);
#pragma once
#include "app/Corvid.h"
#include "app/ui/navigation/UrlBuilder.h"

namespace Corvid {
// Holds no state: the methods are static, and the back stack and the queue live in
// NavigationManager. A route is read by its slashes: first the scene, then a root object of that
// scene with the canvas, then the views below it. UrlBuilder::SetUrl refuses a route without a
// slash. The routes are views of string literals, which last as long as the program, so they may
// be kept and passed on without a copy.
class Navigator {
 public:
  // Each call answers a fresh builder.
  static std::shared_ptr<UrlBuilder> Url();
  static std::shared_ptr<LoginUrl> Login();
  // The return type carries its namespace because the method of the same name hides the type
  // inside this class. Login needs none, since its type has another name.
  static std::shared_ptr<Corvid::MaintenanceModeUrl> MaintenanceModeUrl();
  static std::shared_ptr<Corvid::ForceUpdateUrl> ForceUpdateUrl();

  // Opens a screen of LayoutDefinitions, on the container's route.
  static void Open(LayoutTemplateData screen, NavigationOptions options = {});

  // The screen below gets its own record again. False when the current one stays.
  static Task<bool> TryNavigateBackAsync(std::string transitionAnimationInName = {},
                                         std::string transitionAnimationOutName = {});
  // Like TryNavigateBackAsync, but without an answer. Code that must know whether the current
  // screen stayed has to await the other one.
  static void NavigateBack(std::string transitionAnimationInName = {},
                           std::string transitionAnimationOutName = {});
  // The way back for a screen's own code. An answer, or a popup's button, may ask for it late: it leads back
  // from this screen only. While another is shown, that waits until the user comes back to this one. Without
  // a way back it leads home.
  static void LeaveScreen(const Ref<Canvas>& screen, std::string transitionAnimationInName = {},
                          std::string transitionAnimationOutName = {});

  // Which bars a route wants. HomeMain gets the top bar without the bottom one; other routes get
  // nullopt, which means that nothing is laid down for them here. SceneUrl overrides the builder's
  // own method and doesn't ask this one.
  static std::optional<UrlBuilderSettings> GetUrlBuilderSettings(std::string_view url);

  using Route = std::string_view;
  // UrlBuilder compares the first part with the base name of the container scene. Only a match is
  // queued while another navigation runs, and only a match is initialized with a
  // LayoutTemplateData, so a new name here has to agree with SceneNames.
  static constexpr Route LayoutMiddleMain = "MiddleLayoutContainer/Canvas/MiddleContainer";
  static constexpr Route UserCollection = "UserCollection/Canvas/Scripts";
  static constexpr Route SetCollection = "SetCollection/Canvas/Scripts";
  static constexpr Route SetDetail = "SetDetail/Canvas/Scripts";
  static constexpr Route SetAwardProgress = "SetAwardProgress/Canvas/Scripts";
  static constexpr Route CollectibleDetailMain = "CollectibleDetail/Canvas/Scripts";
  static constexpr Route PrizeWheelMain = "PrizeWheel/PrizeWheelCanvas";
  // The same text as DynamicStoreMain: a comparison of routes can't tell the two apart, and a
  // change to one leaves the other behind.
  static constexpr Route StoreMain = "Store/Canvas/Controller";
  static constexpr Route DynamicStoreMain = "Store/Canvas/Controller";
  static constexpr Route CurrencyStoreMain = "CurrencyStore/CurrencyStoreCanvas/Controller";
  static constexpr Route ProductDetailMain = "ProductDetail/Canvas/Controller";
  static constexpr Route FTUEMain = "FTUE/FTUECanvas/Scripts";
  // GetUrlBuilderSettings compares with this text, so a change here also moves the home screen's
  // bar settings. With only two parts it names no view: GetViews finds none, and
  // FindDesiredSceneObject answers the root itself.
  static constexpr Route HomeMain = "HomeMenu/HomeCanvas";
  static constexpr Route Settings = "Settings/SettingsCanvas";
  static constexpr Route Articles = "Articles/Canvas/Scripts";
  static constexpr Route ArticleDetail = "ArticleDetail/Canvas/Scripts";
  static constexpr Route FeedMain = "Feed/FeedCanvas";
  static constexpr Route TradeMain = "Trade/Canvas";
  static constexpr Route TradesMenu = "TradesMenu/TradesMenuCanvas";
  // The scene is written with a capital L, unlike the constant. Names are compared exactly, so the
  // case matters.
  static constexpr Route TradeWishlistMain = "TradeWishList/Canvas/Scripts";
  static constexpr Route TradeDetail = "TradeDetail/Canvas/Scripts";
  static constexpr Route BlindTrade = "BlindTrade/Canvas/Scripts";
  static constexpr Route TradeInitiationMain = "TradeInitiation/Canvas/Scripts";
  static constexpr Route CraftingMain = "Crafting/Canvas/Scripts";
  static constexpr Route MissionsMain = "Missions/Canvas/Scripts";
  static constexpr Route AchievementsMain = "Achievements/Canvas/Scripts";
  static constexpr Route AchievementDetailMain = "AchievementDetail/Canvas/Scripts";
  // The one route with two parts after the canvas. GetViews seeks Art and TrophyCollection
  // separately, each anywhere below the canvas, and can answer both; FindDesiredSceneObject goes
  // from Art down to TrophyCollection and answers only the last.
  static constexpr Route TrophiesMain = "Trophies/TrophiesCanvas/Art/TrophyCollection";
  static constexpr Route TrophyDetail = "TrophyDetail/Canvas/Scripts";
  // The scene is called Mail, not after the constant.
  static constexpr Route NotificationsMain = "Mail/MailCanvas";
  static constexpr Route LoginMain = "Login/Canvas";
  static constexpr Route ProfileHeader = "ProfileHeader/ProfileHeaderCanvas";
  static constexpr Route ProfileDetail = "ProfileDetail/ProfileDetailCanvas/Scripts";
  static constexpr Route ProfileFollow = "ProfileFollowing/ProfileFollowCanvas/Scripts";
  static constexpr Route ProfileCustomization = "ProfileCustomization/Canvas/Scripts";
  // The canvas is JoinCanvas here and JoinedCanvas in the next route. The scanner compares whole
  // names, so one can't stand in for the other.
  static constexpr Route UpcomingContests = "UpcomingContests/JoinCanvas";
  static constexpr Route JoinedContests = "JoinedContests/JoinedCanvas";
  static constexpr Route CompletedContests = "CompletedContests/CompletedCanvas";
  static constexpr Route ContestDetails = "ContestDetails/DetailsCanvas";
  static constexpr Route ContestsHeatIndex = "ContestsHeatIndex/HeatCanvas";
  static constexpr Route ContestLineup = "ContestLineup/LineupCanvas";
  static constexpr Route ContestScoring = "ContestScoring/ScoringCanvas";
  static constexpr Route ContestStandings = "ContestStandings/StandingsCanvas";
  static constexpr Route ContestLineupEditor = "ContestLineupEditor/LineupEditorCanvas";
  static constexpr Route ContestEligibleCards = "ContestEligibleCards/EligibleCardsCanvas";
  static constexpr Route ContestPrizes = "ContestPrizes/PrizesCanvas";
  static constexpr Route ContestSchedule = "ContestSchedule/ScheduleCanvas";
  static constexpr Route ContestEventsScoring = "ContestEventsScoring/EventsScoringCanvas";
  static constexpr Route ThreadsInbox = "ThreadsInbox/Canvas";
  static constexpr Route Threads = "Threads/Canvas/Scripts";
  static constexpr Route CampaignHub = "CampaignHub/CampaignHubCanvas";
  static constexpr Route CampaignJoin = "CampaignJoin/CampaignJoinCanvas/Scripts";
  static constexpr Route CampaignJourney = "CampaignJourney/CampaignJourneyCanvas/Scripts";
  static constexpr Route CampaignFeed = "CampaignFeed/CampaignFeedCanvas/Scripts";
  static constexpr Route BundleLauncher = "BundleLauncher/Canvas/Scripts";
  static constexpr Route CollectiblesSelection = "CollectiblesSelection/SelectionCanvas";
  static constexpr Route CuratedCollections = "CuratedCollections/CollectionsCanvas";
  static constexpr Route CuratedCollection = "CuratedCollection/CollectionCanvas";
  // The next two routes begin with this scene's name as well, so tell them apart by the whole
  // scene part and not by a prefix.
  static constexpr Route CollectorTimelinePosts = "CollectorTimelinePosts/TimelinePostsCanvas";
  static constexpr Route CollectorTimelinePostsMenu = "CollectorTimelinePostsMenu/TimelinePostsMenuCanvas";
  static constexpr Route CollectorTimelinePostCreation =
      "CollectorTimelinePostCreation/TimelinePostCreationCanvas";
};
}  // namespace Corvid
