// Every view that can fill a container screen. LayoutDefinitions puts screens together from them.
#pragma once
#include "app/Corvid.h"
#include "app/ui/navigation/Navigator.h"

namespace Corvid::ScreenRegistry {
// A plain aggregate, filled by position, with whatever is left out at the end staying empty. The
// views own no text, so they must point to something that lives as long as the program, as
// literals do; a temporary string would leave them dangling.
struct Entry {
  std::string_view route;
  // Empty for views without a fixed title. GetDefinition accepts a title key for its tab as well.
  std::string_view titleKey;
  // Entries may share a key, and then they come and go together: "Store" gates the store, the
  // dynamic store and the product detail.
  std::string_view featureKey;  // the switch that gates the view, if any
  std::string_view tooltipKey;  // empty: the name of its scene
};

// Being inline, each entry is one object in the whole program, with the same address in every file
// that includes this. As constexpr, it also needs routes that are known at compile time.
inline constexpr Entry craftingData{Navigator::CraftingMain, "NavMenu/FUSION", "Fusion"};
inline constexpr Entry storeCanvasData{Navigator::StoreMain, "NavMenu/STORE", "Store"};
// Has the title and the switch of the plain store, and differs in route and tooltip. The tooltip
// is the fourth field, so the switch before it can't be skipped.
inline constexpr Entry dynamicStoreData{Navigator::DynamicStoreMain, "NavMenu/STORE", "Store",
                                        "DynamicStore"};
inline constexpr Entry productDetailData{Navigator::ProductDetailMain, "NavMenu/PRODUCT_DETAIL", "Store"};
// The third value is the switch and not a tooltip, so this view can be turned off by itself, apart
// from the collection.
inline constexpr Entry collectibleDetailData{Navigator::CollectibleDetailMain, "NavMenu/COLLECTIBLE_DETAIL",
                                             "CollectibleDetail"};
// No third value, so no switch gates this view.
inline constexpr Entry homeData{Navigator::HomeMain, "NavMenu/HOME"};
inline constexpr Entry settingsData{Navigator::Settings, "NavMenu/SETTINGS", "Settings"};
inline constexpr Entry userCollectionData{Navigator::UserCollection, "NavMenu/COLLECTION", "Collection"};
inline constexpr Entry setCollectionData{Navigator::SetCollection, "NavMenu/SET_COLLECTION", "Sets"};
inline constexpr Entry setAwardProgressData{Navigator::SetAwardProgress, "NavMenu/SET_AWARD_PROGRESS",
                                            "Sets"};
inline constexpr Entry setDetailData{Navigator::SetDetail, "NavMenu/SET_DETAIL", "Sets"};
// The switch need not resemble the route or the title. Here it is "Spin"; crafting goes by
// "Fusion", articles by "News", trophies by "Awards" and notifications by "Inbox". Look the key up
// here and don't derive it.
inline constexpr Entry prizeWheelData{Navigator::PrizeWheelMain, "NavMenu/PRIZE_WHEEL", "Spin"};
inline constexpr Entry feedData{Navigator::FeedMain, "NavMenu/FEED", "Feed"};
inline constexpr Entry tradeData{Navigator::TradeMain, "NavMenu/TRADES", "Trade"};
inline constexpr Entry tradesMenuData{Navigator::TradesMenu};
// Its switch is separate from "Trade", as is that of the feed. The three can therefore be off
// independently, which is why the number of tabs on the trade screen varies.
inline constexpr Entry tradeWishlistData{Navigator::TradeWishlistMain, "NavMenu/TRADE_LIST", "TradeList"};
inline constexpr Entry tradeDetailData{Navigator::TradeDetail, "NavMenu/TRADE_DETAIL", "Trade"};
inline constexpr Entry blindTradeData{Navigator::BlindTrade, "NavMenu/BLIND_TRADE", "Trade"};
inline constexpr Entry articleData{Navigator::Articles, "NavMenu/NEWS", "News"};
inline constexpr Entry articleDetailData{Navigator::ArticleDetail, "NavMenu/NEWS_DETAIL", "News"};
inline constexpr Entry trophiesData{Navigator::TrophiesMain, "NavMenu/TROPHIES", "Awards"};
inline constexpr Entry trophyDetailData{Navigator::TrophyDetail, "NavMenu/TROPHY_DETAIL", "Awards"};
inline constexpr Entry notificationsData{Navigator::NotificationsMain, "NavMenu/NOTIFICATIONS", "Inbox"};
inline constexpr Entry missionsData{Navigator::MissionsMain, "NavMenu/MISSIONS", "Missions"};
inline constexpr Entry achievementsData{Navigator::AchievementsMain, "NavMenu/ACHIEVEMENTS", "Achievements"};
inline constexpr Entry achievementDetailData{Navigator::AchievementDetailMain, "NavMenu/ACHIEVEMENT",
                                             "Achievements"};
inline constexpr Entry userProfileData{Navigator::ProfileDetail, "ProfileMenu/PROFILE"};
inline constexpr Entry userFollowData{Navigator::ProfileFollow, "Social/FOLLOW"};
inline constexpr Entry profileCustomizationData{Navigator::ProfileCustomization,
                                                "NavMenu/PROFILE_CUSTOMIZATION"};
inline constexpr Entry collectorTimelinePostsData{Navigator::CollectorTimelinePosts,
                                                  "CollectorTimeline/TIMELINE"};
inline constexpr Entry collectorTimelinePostsMenuData{Navigator::CollectorTimelinePostsMenu};
inline constexpr Entry collectorTimelinePostCreationData{Navigator::CollectorTimelinePostCreation};
// Of the contest entries only the heat index has a switch. The others exist regardless of feature
// settings.
inline constexpr Entry upcomingContestsData{Navigator::UpcomingContests, "Contests/JOIN"};
inline constexpr Entry joinedContestsData{Navigator::JoinedContests, "Contests/MY_CONTESTS"};
inline constexpr Entry contestsHeatIndexData{Navigator::ContestsHeatIndex, "Contests/HEAT_INDEX",
                                             "HeatIndex"};
inline constexpr Entry contestDetailsData{Navigator::ContestDetails, "Contests/CONTEST_DETAILS"};
inline constexpr Entry contestLineupData{Navigator::ContestLineup, "Contests/LINEUP"};
inline constexpr Entry contestScoringData{Navigator::ContestScoring, "Contests/CONTEST_SCORING"};
inline constexpr Entry contestStandingsData{Navigator::ContestStandings, "Contests/CONTEST_STANDINGS"};
inline constexpr Entry contestLineupEditorData{Navigator::ContestLineupEditor, "Contests/LINEUP_EDITOR"};
inline constexpr Entry contestEligibleCardsData{Navigator::ContestEligibleCards, "Contests/ELIGIBLE_CARDS"};
inline constexpr Entry contestPrizesData{Navigator::ContestPrizes, "Contests/PRIZES"};
inline constexpr Entry contestScheduleData{Navigator::ContestSchedule, "Contests/SCHEDULE"};
// Shares its title with contestScoringData, as the two thread entries share theirs. Titles are not
// unique, so tell entries apart by route.
inline constexpr Entry contestEventsScoringData{Navigator::ContestEventsScoring, "Contests/CONTEST_SCORING"};
inline constexpr Entry threadsInboxData{Navigator::ThreadsInbox, "Feed/THREADS"};
inline constexpr Entry threadsData{Navigator::Threads, "Feed/THREADS"};
inline constexpr Entry campaignHubData{Navigator::CampaignHub, "Campaigns/CAMPAIGN_HUB", "Campaigns"};
inline constexpr Entry campaignJoinData{Navigator::CampaignJoin, "Campaigns/JOIN_CAMPAIGN", "Campaigns"};
inline constexpr Entry campaignJourneyData{Navigator::CampaignJourney, "NavMenu/EVENTS", "Campaigns"};
// Gated by "Feed" and not by "Campaigns", unlike the other campaign entries: with the feed off,
// the rest of a campaign remains.
inline constexpr Entry campaignFeedData{Navigator::CampaignFeed, "NavMenu/FEED", "Feed"};
inline constexpr Entry bundleLauncherData{Navigator::BundleLauncher, "NavMenu/LAUNCHER"};
// Has neither title nor switch. The title comes from the caller, through the titleKey of
// GetCollectiblesSelectionScreen.
inline constexpr Entry collectiblesSelectionData{Navigator::CollectiblesSelection};
// Without a switch, so curated collections stay available when "Sets" is off and the set entries
// are gone.
inline constexpr Entry curatedCollectionsData{Navigator::CuratedCollections, "CuratedCollections/CURATED"};
inline constexpr Entry curatedCollectionData{Navigator::CuratedCollection, "CuratedCollections/COLLECTIBLES"};
}  // namespace Corvid::ScreenRegistry
