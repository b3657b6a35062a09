#include "app/launch/ScreenCatalogue.h"

#include <set>

#include "app/collectibles/binder/CollectionMode.h"
#include "app/collectibles/browser/UserCollectionInitializationData.h"
#include "app/collectibles/detail/CollectibleDetailInitializationData.h"
#include "app/collectibles/lists/IRemovableCollectiblesController.h"
#include "app/collectibles/picker/CollectiblesSelectionSceneData.h"
#include "app/engagement/missions/MissionManager.h"
#include "app/engagement/missions/achievements/AchievementDetailController.h"
#include "app/profile/ProfileFollowInitializationData.h"
#include "app/profile/ProfileManager.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/social/timeline/CollectorTimelinePostEditorData.h"
#include "app/trade/TradeMode.h"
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

static AchievementDetailInitializationData AllAchievements() {
  return {MissionManager::Instance()->GetAchievements().FilterByMissionPeriodicity(
      MissionPeriodicity::Foreverly)};
}

static std::vector<LayoutTemplateData> AllScreens() {
  using Screens = LayoutDefinitions;
  const std::string me = ProfileManager::GetCurrentId();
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
          Screens::GetUserCuratedCollectionScreen(me, {}, Screens::CuratedCollectionScreenInitMode::VIEW),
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
          Screens::GetJoinedContestScreen(Screens::JoinedContestScreenTab::LINEUP, {}),
          Screens::GetContestLineupEditorScreen({}, {}, false),
          Screens::GetContestDetailsScreen({}),
          Screens::GetContestEligibleCardsScreen({}),
          Screens::GetContestPrizesScreen({}),
          Screens::GetContestScheduleScreen({}),
          Screens::GetContestEventsScoringScreen({}),
          Screens::GetCampaignHubScreen(),
          Screens::GetCampaignJoinScreen("campaign-2"),
          Screens::GetCampaignJourneyScreen("journey-1", true)};
}

std::vector<std::string> ScreenCatalogue::GetNames() {
  std::set<std::string> names;
  for (const LayoutTemplateData& screen : AllScreens())
    for (const auto& tabs : screen.middleSection.initializationData)
      names.insert(tabs.front().url->GetSceneName());
  return {names.begin(), names.end()};
}

std::optional<LayoutTemplateData> ScreenCatalogue::Find(std::string_view name) {
  for (LayoutTemplateData& screen : AllScreens())
    for (const auto& tabs : screen.middleSection.initializationData)
      if (SameText(tabs.front().url->GetSceneName(), name)) {
        screen.middleSection.startingUrlSceneIndex = tabs.front().tabIndex;
        return std::move(screen);
      }
  return std::nullopt;
}
}  // namespace Corvid
