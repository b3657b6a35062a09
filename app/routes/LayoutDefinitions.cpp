/*
 * Builds descriptions of the app's screens and opens none of them itself. A builder turns a
 * registry entry and its start data into a tab through GetDefinition, then hands one or more tabs
 * to Plain, Titled, Tabbed or TabbedByFeatures, which differ in the header they ask for and all
 * end in Assemble. Start data travels as std::any, so the view at the route has to take out
 * exactly the type that was put in here. Nothing is kept between calls, but some builders read the
 * current collector, the configuration or the feature states, so a result reflects those at the
 * moment it was built. A builder that wants something unusual changes the finished screen before
 * returning it.
 */
#include "app/routes/LayoutDefinitions.h"

#include "app/articles/ArticleModel.h"
#include "app/articles/list/ArticleFilterType.h"
#include "app/collectibles/collection/UserCollectionInitializationData.h"
#include "app/collectibles/detail/CollectibleDetailInitializationData.h"
#include "app/collectibles/picker/CollectiblesSelectionSceneData.h"
#include "app/collectibles/sets/SetDetailInitializationData.h"
#include "app/contests/ContestInfo.h"
#include "app/contests/ContestInitializationData.h"
#include "app/core/config/ConfigManager.h"
#include "app/core/config/FeatureStateSettings.h"
#include "app/core/config/GameConfig.h"
#include "app/core/text/TermLookup.h"
#include "app/crafting/CraftingInitializerData.h"
#include "app/missions/achievements/AchievementDetailController.h"
#include "app/profile/ProfileDetailInitializationData.h"
#include "app/profile/ProfileFollowInitializationData.h"
#include "app/profile/ProfileManager.h"
#include "app/rewards/trophies/TrophyDetailInitializationData.h"
#include "app/routes/ScreenRegistry.h"
#include "app/social/curated/CuratedCollectionsInitializationData.h"
#include "app/social/feed/screens/ThreadInitializationData.h"
#include "app/social/timeline/CollectorTimelinePostEditorData.h"
#include "app/social/timeline/CollectorTimelinePostsInitializationData.h"
#include "app/social/timeline/editor/CollectorTimelinePostsMenuData.h"
#include "app/store/CurrencyStoreInitializationData.h"
#include "app/store/ProductDetailInitializationData.h"
#include "app/store/StoreInitializationData.h"
#include "app/trade/TradeInitializationData.h"
#include "app/trade/TradeMode.h"
#include "app/trade/TradeWishListInitializerData.h"

namespace Corvid {
using namespace ScreenRegistry;
using TabEntry = LayoutDefinitions::Tab;

// Given as a title key, this takes the place of the title in the registry entry, since
// GetDefinition falls back to the entry only when the key is empty.
static constexpr char BACK_TERM[] = "Common/Back";

// ---- What screens are made of

TabEntry LayoutDefinitions::GetDefinition(const Entry& entry, std::any initializationData,
                                          std::string titleKey, std::optional<ActivityType> activityType) {
  // The entry's texts are copied into strings, so the tab does not depend on the entry afterwards.
  // An empty titleKey means the entry's own title. Because the data sits in a std::any, its type
  // must be copyable: shared pointers and std::function work, a unique_ptr member would not
  // compile.
  TabEntry tab{.url = Navigator::Url(),
               .initializationData = std::move(initializationData),
               .tooltipKey = std::string(entry.tooltipKey),
               .featureKey = std::string(entry.featureKey),
               .activityType = activityType,
               .titleKey = titleKey.empty() ? std::string(entry.titleKey) : std::move(titleKey)};
  // The route goes onto the Url object created above, so this has to happen before the tab is
  // handed on.
  tab.url->SetUrl(entry.route);
  return tab;
}

// Tabs need at least one feature that is On and at least two that are On or TempOff. With On,
// TempOff and Off the counts are 1 and 1, so 1 + 1 > 1 gives Tabs. With a single On the sum is 1,
// and with two TempOff nothing is On, so both give Default.
HeaderMode LayoutDefinitions::SetHeaderTypeForFeatures(const std::vector<TabEntry>& tabs) {
  const auto on = std::ranges::count(tabs, FeatureState::On, &TabEntry::GetFeatureState);
  const auto offForNow = std::ranges::count(tabs, FeatureState::TempOff, &TabEntry::GetFeatureState);
  return on > 0 && on + offForNow > 1 ? HeaderMode::Tabs : HeaderMode::Default;
}

// All screens made here pass through this function. The tabs keep the order they are given in, and
// startingTab is a zero-based index into that order, stored without a check, so callers must pass
// one that fits their list.
static LayoutTemplateData Assemble(std::vector<TabEntry> tabs, HeaderMode header, int startingTab,
                                   LayoutTemplateTopSection top = {}) {
  LayoutTemplateData screen{.topSection = std::move(top)};
  LayoutTemplateMiddleSection& middle = screen.middleSection;
  // The tabs are moved out one by one, which is fine because the vector was taken by value and is
  // not read again.
  for (TabEntry& tab : tabs) middle.initializationData.push_back({std::move(tab)});
  middle.layoutContainerData.headerMode = header;
  middle.startingUrlSceneIndex = startingTab;
  // Runs after the loop because it works on the tabs already in the middle section. A tab added
  // later would be missed.
  middle.NumberExistingTabs();
  return screen;
}

// A plain screen has one view under the way back.
static LayoutTemplateData Plain(TabEntry tab, LayoutTemplateTopSection top = {}) {
  return Assemble({std::move(tab)}, HeaderMode::Default, 0, std::move(top));
}

// A titled screen has one view under its title.
static LayoutTemplateData Titled(TabEntry tab, LayoutTemplateTopSection top = {}) {
  return Assemble({std::move(tab)}, HeaderMode::Title, 0, std::move(top));
}

// Asks for tabs whatever the state of their features, unlike TabbedByFeatures, so it suits screens
// whose tabs belong together at all times.
static LayoutTemplateData Tabbed(std::vector<TabEntry> tabs, int startingTab) {
  return Assemble(std::move(tabs), HeaderMode::Tabs, startingTab);
}

// The screen has tabs only while more than one of its features exists.
static LayoutTemplateData TabbedByFeatures(std::vector<TabEntry> tabs, int startingTab) {
  // Worked out in its own statement because the next one moves the tabs away. Nested in that call,
  // it could run after the move and count an empty list, as C++ does not fix the order of
  // arguments. The tabs of disabled features stay in the list, so startingTab still counts them.
  const HeaderMode header = LayoutDefinitions::SetHeaderTypeForFeatures(tabs);
  return Assemble(std::move(tabs), header, startingTab);
}

// Returns a reference into the screen passed in, so writing through it changes that screen, and it
// must not be kept longer than the screen.
static LayoutContainerData& ContainerOf(LayoutTemplateData& screen) {
  return screen.middleSection.layoutContainerData;
}

// Takes the screen by value and returns it, so it can wrap another builder's result in one
// expression. It changes one flag and leaves the rest of the container as Assemble set it.
static LayoutTemplateData WithBackButton(bool shown, LayoutTemplateData screen) {
  ContainerOf(screen).showBackButton = shown;
  return screen;
}

// Screens about another collector carry that one's whole header.
static DisplayMode DisplayModeFor(const std::string& profileId) {
  // An empty id counts as the current collector. That lets the builders for the local user pass a
  // blank profile and still get the small header.
  return profileId.empty() || profileId == ProfileManager::GetCurrentId() ? DisplayMode::Small
                                                                          : DisplayMode::Full;
}

// The header size follows from the id in the profile alone. Screens that need a fixed size give
// their own DisplayMode instead of calling this.
static LayoutTemplateTopSection TopFor(const ProfileViewModel& profile) {
  return {DisplayModeFor(profile.Id), profile};
}

// Only the collector's id is known here. The header fetches the rest.
static ProfileViewModel CollectorOf(const std::string& profileId) {
  // The zeros, false values and empty texts are placeholders, not facts about the collector, so
  // code here must not read a name or a count from the result. An empty id gives a blank profile,
  // which DisplayModeFor treats as the current collector.
  return profileId.empty() ? ProfileViewModel()
                           : ProfileViewModel(profileId, "", 0, 0, 0, 0, 0, false, false, "");
}

// Both the game bundle and the feature state must allow it. Only Off rules it out, so a feature
// that is TempOff is still offered. The answer decides what the third tab of the sets screen holds
// and where a request for trophies leads.
static bool OffersCuratedCollections() {
  return GameConfig::HasCuratedCollectionsFor(GameConfig::GetBundle()) &&
         FeatureStateSettings::GetFeatureState(FeatureStateSettings::FEATURE_KEY_CURATED_COLLECTIONS,
                                               FeatureState::On) != FeatureState::Off;
}

// ---- Home

LayoutTemplateData LayoutDefinitions::GetHomeScreen() {
  LayoutTemplateData screen = Plain(GetDefinition(homeData), {DisplayMode::Full});
  // This replaces the whole container, including the header mode Assemble has just set, so fields
  // not named here return to their defaults. To keep a further setting, name it in this list or
  // set it afterwards.
  ContainerOf(screen) = {.showFrame = false,
                         .showBackButton = false,
                         .showSettingsButton = true,
                         .showTooltip = false,
                         .analyticsEventTracker = "homescreen_settings"};
  return screen;
}

LayoutTemplateData LayoutDefinitions::GetSettingsScreen() {
  return Titled(GetDefinition(settingsData), {DisplayMode::Hidden});
}

LayoutTemplateData LayoutDefinitions::GetBundleLauncherScreen() {
  LayoutTemplateData screen = Plain(GetDefinition(bundleLauncherData), {DisplayMode::Hidden});
  // As on the home screen, the whole container is replaced, so fields left out take their
  // defaults. The bottom section lies outside the container and is hidden separately.
  ContainerOf(screen) = {.showFrame = false, .showBackButton = false};
  screen.bottomSection.visible = false;
  return screen;
}

// ---- Ways to get cards

LayoutTemplateData LayoutDefinitions::GetStoreScreen() {
  return Plain(GetDefinition(storeCanvasData, StoreInitializationData{}));
}

LayoutTemplateData LayoutDefinitions::GetDynamicStoreScreen(StoreInitializationData data) {
  return Plain(GetDefinition(dynamicStoreData, std::move(data)));
}

LayoutTemplateData LayoutDefinitions::GetCurrencyStoreScreen(
    const std::vector<std::string>& tabTitles, const std::vector<CurrencyStoreInitializationData>& data,
    int startingTab) {
  std::vector<TabEntry> tabs;
  // The titles decide how many tabs there are. With three titles and two data items, the third tab
  // gets default data; with two titles and three items, the third item is ignored.
  for (size_t i = 0; i < tabTitles.size(); ++i) {
    // This entry is made from a route alone, so it brings no title from the registry. The title is
    // set below for that reason.
    tabs.push_back(GetDefinition({Navigator::CurrencyStoreMain},
                                 i < data.size() ? data[i] : CurrencyStoreInitializationData()));
    // The server names its categories by a term, or in plain words.
    tabs.back().SetTitleKey(tabTitles[i]);
    // The key is set in either case, and the literal text is added only when the key has no
    // translation. A known term therefore stays a term instead of being fixed as plain text.
    if (!TermLookup::HasTranslation(tabTitles[i])) tabs.back().SetTitle(tabTitles[i]);
  }
  return Tabbed(std::move(tabs), startingTab);
}

LayoutTemplateData LayoutDefinitions::GetProductDetailScreen(ProductDetailInitializationData data) {
  return Plain(GetDefinition(productDetailData, std::move(data)));
}

LayoutTemplateData LayoutDefinitions::GetCraftingScreen(std::string craftId) {
  return Titled(GetDefinition(craftingData, CraftingInitializerData{std::move(craftId)}));
}

LayoutTemplateData LayoutDefinitions::GetArcadeScreen() {
  // The two empty arguments stand for no start data and no title of its own, so the entry's title
  // is used. They are there to reach the last parameter, the activity type.
  return Plain(GetDefinition(prizeWheelData, {}, {}, ActivityType::Spin));
}

// ---- Cards

LayoutTemplateData LayoutDefinitions::GetUserCollectibleDetailScreen(CollectibleDetailInitializationData data,
                                                                     ProfileViewModel profile) {
  return Plain(GetDefinition(collectibleDetailData, std::move(data)), TopFor(profile));
}

LayoutTemplateData LayoutDefinitions::GetLocalUserCollectibleDetailScreen(
    CollectibleDetailInitializationData data) {
  // The blank profile makes TopFor choose the small header of the current collector.
  return GetUserCollectibleDetailScreen(std::move(data), {});
}

LayoutTemplateData LayoutDefinitions::GetUserCollectionScreen(UserCollectionInitializationData data,
                                                              int startingTab, ProfileViewModel profile) {
  // Calls Assemble directly because Plain fixes the starting index at 0, while here the caller's
  // index has to reach the middle section.
  return Assemble({GetDefinition(userCollectionData, std::move(data))}, HeaderMode::Default, startingTab,
                  TopFor(profile));
}

LayoutTemplateData LayoutDefinitions::GetLocalUserCollectionScreen(UserCollectionInitializationData data,
                                                                   int startingTab) {
  return GetUserCollectionScreen(std::move(data), startingTab, {});
}

LayoutTemplateData LayoutDefinitions::GetCollectiblesSelectionScreen(std::string titleKey,
                                                                     CollectiblesSelectionSceneData data) {
  // Read before titleKey is moved into the tab below. An empty key gives the default header, and
  // the tab keeps the title of its registry entry.
  const HeaderMode header = titleKey.empty() ? HeaderMode::Default : HeaderMode::Title;
  return WithBackButton(
      false,
      Assemble({GetDefinition(collectiblesSelectionData, std::move(data), std::move(titleKey))}, header, 0));
}

// ---- Sets and trophies

static TabEntry CuratedCollectionsTab(LayoutDefinitions::CuratedCollectionsType type) {
  // The setting is taken as true when it is absent. While it is true, the mode is ALL_COLLECTIONS,
  // and the profile id is filled in only for PERSONAL. When it is false, the requested type no
  // longer matters: the mode is USER_COLLECTIONS with the current collector's id.
  const bool showsAll = ConfigManager::Get(ConfigSection::Config, "ShowAllCuratedCollections", true);
  const bool isOwn = !showsAll || type == LayoutDefinitions::CuratedCollectionsType::PERSONAL;
  return LayoutDefinitions::GetDefinition(
      curatedCollectionsData,
      CuratedCollectionsInitializationData{.Mode = showsAll ? CuratedCollectionsMode::ALL_COLLECTIONS
                                                            : CuratedCollectionsMode::USER_COLLECTIONS,
                                           .ProfileId = isOwn ? ProfileManager::GetCurrentId() : ""});
}

LayoutTemplateData LayoutDefinitions::GetSetsScreen(SetsScreenType tab,
                                                    CuratedCollectionsType curatedCollectionsType) {
  // The third place holds curated collections when they are offered and trophies otherwise. The
  // enum value is used as a tab index, so its order has to match this list. The std::min caps
  // values above CURATED_COLLECTIONS at that one, which keeps a later value from pointing past the
  // third tab.
  return Tabbed({GetDefinition(setAwardProgressData), GetDefinition(setCollectionData),
                 OffersCuratedCollections() ? CuratedCollectionsTab(curatedCollectionsType)
                                            : GetDefinition(trophiesData, ProfileViewModel())},
                int(std::min(tab, SetsScreenType::CURATED_COLLECTIONS)));
}

LayoutTemplateData LayoutDefinitions::GetSetsScreen(SetsScreenType tab) {
  // When curated collections are offered they take the third place, so trophies are no longer
  // among the tabs and need their own screen. Otherwise the request falls through, and the type
  // passed below has no effect because the third tab is trophies.
  if (tab == SetsScreenType::TROPHIES && OffersCuratedCollections()) return GetTrophyScreen();
  return GetSetsScreen(tab, CuratedCollectionsType::PERSONAL);
}

LayoutTemplateData LayoutDefinitions::GetSetDetailScreen(SetDetailInitializationData data) {
  return Plain(GetDefinition(setDetailData, std::move(data)));
}

LayoutTemplateData LayoutDefinitions::GetTrophyScreen() {
  return GetUserTrophyScreen({});
}

LayoutTemplateData LayoutDefinitions::GetUserTrophyScreen(ProfileViewModel profile) {
  // The profile is copied, not moved, because its id, its name and the top section are still taken
  // from it below.
  TabEntry tab = GetDefinition(trophiesData, profile);
  if (profile.Id != ProfileManager::GetCurrentId())
    tab.SetTitle(TermLookup::GetPossesive("Awards/TROPHY_CASE_POSSESIVE_S",
                                          "Awards/TROPHY_CASE_POSSESIVE_NO_S", profile.GetUsername()));
  return Titled(std::move(tab), TopFor(profile));
}

LayoutTemplateData LayoutDefinitions::GetTrophyDetailScreen(TrophyDetailInitializationData data) {
  return Plain(GetDefinition(trophyDetailData, std::move(data)));
}

// ---- Curated collections

LayoutTemplateData LayoutDefinitions::GetCuratedCollectionsScreen(CuratedCollectionsType type) {
  // Curated collections have no screen of their own here: this opens the sets screen at its third
  // tab, with the type deciding whose collections that tab starts with.
  return GetSetsScreen(SetsScreenType::CURATED_COLLECTIONS, type);
}

// Shared by the screens that list, add to and pick a collection. They differ only in the mode and
// callbacks inside data and in the profile for the header; the setting that shows the title, true
// when absent, applies to them all.
LayoutTemplateData LayoutDefinitions::UserCuratedCollectionsScreen(CuratedCollectionsInitializationData data,
                                                                   ProfileViewModel profile) {
  const bool hasTitle = ConfigManager::Get(ConfigSection::UI, "ShowCuratedCollectionsTitle", true);
  return Assemble({GetDefinition(curatedCollectionsData, std::move(data))},
                  hasTitle ? HeaderMode::Title : HeaderMode::Default, 0, TopFor(profile));
}

LayoutTemplateData LayoutDefinitions::GetUserCuratedCollectionsScreen(ProfileViewModel profile) {
  return UserCuratedCollectionsScreen(
      CuratedCollectionsInitializationData{CuratedCollectionsMode::USER_COLLECTIONS, profile.Id}, profile);
}

LayoutTemplateData LayoutDefinitions::GetUserCuratedCollectionsScreen(std::string profileId) {
  // With only an id to go on, the header gets a profile that CollectorOf fills with placeholders.
  // The overload above passes a full profile instead and should be preferred when the caller has
  // one.
  return UserCuratedCollectionsScreen(
      CuratedCollectionsInitializationData{CuratedCollectionsMode::USER_COLLECTIONS, profileId},
      CollectorOf(profileId));
}

LayoutTemplateData LayoutDefinitions::AddCollectibleToExistingCuratedCollectionScreen(
    std::shared_ptr<CollectibleModel> collectible,
    std::function<void(std::shared_ptr<ICollectionDetailedInfo>)> onAdded,
    std::function<void()> onCancelled) {
  // The collectible and both callbacks travel inside the tab's start data, so whatever the
  // callbacks capture must stay valid for as long as the screen may call them.
  return UserCuratedCollectionsScreen(
      CuratedCollectionsInitializationData{.Mode = CuratedCollectionsMode::ADD_COLLECTIBLE,
                                           .ProfileId = ProfileManager::GetCurrentId(),
                                           .CollectibleToAdd = std::move(collectible),
                                           .OnAdded = std::move(onAdded),
                                           .OnCancelled = std::move(onCancelled)});
}

LayoutTemplateData LayoutDefinitions::SelectExistingCuratedCollectionScreen(
    std::function<void(std::shared_ptr<ICollectionInfo>)> onSelected, std::function<void()> onCancelled) {
  return UserCuratedCollectionsScreen(
      CuratedCollectionsInitializationData{.Mode = CuratedCollectionsMode::SELECT_COLLECTION,
                                           .ProfileId = ProfileManager::GetCurrentId(),
                                           .OnSelected = std::move(onSelected),
                                           .OnCancelled = std::move(onCancelled)});
}

LayoutTemplateData LayoutDefinitions::GetUserCuratedCollectionScreen(
    std::string profileId, std::string collectionId, CuratedCollectionScreenInitMode initMode) {
  // profileId is copied in both places and only collectionId is moved. C++ does not fix the order
  // of the two arguments, so moving profileId into the first could leave the second with an empty
  // id, and the header would then be the current collector's.
  return Plain(
      GetDefinition(curatedCollectionData,
                    CuratedCollectionInitializationData{profileId, std::move(collectionId), initMode}),
      TopFor(CollectorOf(profileId)));
}

// ---- Trades

LayoutTemplateData LayoutDefinitions::GetTradeLayoutData(int startingTab) {
  // Tab 0 is the feed, 1 the trades and 2 the wish list of the current collector. The wish list is
  // tied to the id read now, so the screen has to be built again after a change of collector.
  return TabbedByFeatures(
      {GetDefinition(feedData), GetDefinition(tradeData),
       GetDefinition(tradeWishlistData, TradeWishListInitializerData{ProfileManager::GetCurrentId()})},
      startingTab);
}

LayoutTemplateData LayoutDefinitions::GetTradeScreen(TradeMode mode, std::any data, DisplayMode displayMode,
                                                     std::string titleKeyOverride, bool showBackButton) {
  // A title given by the caller wins. Without one, Open shows the back term, and the other modes
  // keep the title of the registry entry.
  if (titleKeyOverride.empty() && mode == TradeMode::Open) titleKeyOverride = BACK_TERM;
  return WithBackButton(
      showBackButton,
      Plain(GetDefinition(blindTradeData, std::move(data), std::move(titleKeyOverride)), {displayMode}));
}

LayoutTemplateData LayoutDefinitions::GetUserTradeDetailScreen(TradeDetailInitializationData data,
                                                               ProfileViewModel profile) {
  return Plain(GetDefinition(tradeDetailData, std::move(data)), {DisplayMode::Hidden, std::move(profile)});
}

LayoutTemplateData LayoutDefinitions::GetLocalUserTradeDetailScreen(TradeDetailInitializationData data) {
  return GetUserTradeDetailScreen(std::move(data), {});
}

LayoutTemplateData LayoutDefinitions::GetTradesMenuScreen(std::any data) {
  // The data is already a std::any and is moved on as it is, not wrapped in a second one, so the
  // view sees the type the caller stored.
  return Plain(GetDefinition(tradesMenuData, std::move(data), BACK_TERM), {DisplayMode::Hidden});
}

// ---- News, missions and mail

LayoutTemplateData LayoutDefinitions::GetArticlesScreen(std::vector<ArticleFilterType> filters) {
  return Plain(GetDefinition(articleData, std::move(filters)));
}

LayoutTemplateData LayoutDefinitions::GetArticleDetailScreen(ArticleInitializationData data) {
  return Plain(GetDefinition(articleDetailData, std::move(data)));
}

LayoutTemplateData LayoutDefinitions::GetMissionsScreen() {
  return Titled(GetDefinition(missionsData));
}

LayoutTemplateData LayoutDefinitions::GetAchievementsScreen() {
  return Plain(GetDefinition(achievementsData));
}

LayoutTemplateData LayoutDefinitions::GetAchievementDetailScreen(AchievementDetailInitializationData data) {
  return Plain(GetDefinition(achievementDetailData, std::move(data)));
}

LayoutTemplateData LayoutDefinitions::GetMailScreen(int startingTab) {
  // A startingTab of 0 opens the threads inbox and 1 the notifications. The activity types differ
  // by tab, so they must move along with their entries if the order changes.
  return Tabbed({GetDefinition(threadsInboxData, {}, {}, ActivityType::Threads),
                 GetDefinition(notificationsData, {}, {}, ActivityType::Mail)},
                startingTab);
}

LayoutTemplateData LayoutDefinitions::GetThreadsScreen(ThreadInitializationData data) {
  return Plain(GetDefinition(threadsData, std::move(data)));
}

// ---- Profiles

LayoutTemplateData LayoutDefinitions::GetLocalUserProfileScreen(ProfileViewModel profile) {
  // The profile goes to the view alone. The top section is given just its size, whereas the screen
  // of another user needs the profile in both places.
  return Plain(GetDefinition(userProfileData, ProfileDetailInitializationData{std::move(profile)}),
               {DisplayMode::Full});
}

LayoutTemplateData LayoutDefinitions::GetOtherUserProfileScreen(ProfileViewModel profile) {
  return Plain(GetDefinition(userProfileData, ProfileDetailInitializationData{profile}),
               {DisplayMode::Full, profile});
}

LayoutTemplateData LayoutDefinitions::GetOtherUserCardListScreen(ProfileViewModel profile,
                                                                 ListSectionType listType,
                                                                 DisplayMode displayMode) {
  // Uses the same entry as the wish list tab of the trade screen, but for the given collector and
  // list type. The caller chooses the header size, so DisplayModeFor is not consulted.
  return Plain(GetDefinition(tradeWishlistData, TradeWishListInitializerData{profile.Id, listType}),
               {displayMode, profile});
}

LayoutTemplateData LayoutDefinitions::GetFollowUsersScreen(const ProfileFollowInitializationData& followInfo,
                                                           DisplayMode displayMode,
                                                           std::string titleKeyOverride) {
  return Plain(GetDefinition(userFollowData, followInfo, std::move(titleKeyOverride)),
               {displayMode, followInfo.Profile});
}

LayoutTemplateData LayoutDefinitions::GetProfileCustomizationScreen() {
  return Titled(GetDefinition(profileCustomizationData), {DisplayMode::Hidden});
}

// ---- The timeline

LayoutTemplateData LayoutDefinitions::GetCollectorTimelinePostsScreen(std::string profileId,
                                                                      std::string postId) {
  LayoutTemplateData screen =
      Titled(GetDefinition(collectorTimelinePostsData, CollectorTimelinePostsInitializationData{
                                                           std::move(profileId), std::move(postId)}));
  // Changes one field in place, so the title header mode set by Titled remains while the title
  // itself is not shown.
  ContainerOf(screen).showTitle = false;
  return screen;
}

LayoutTemplateData LayoutDefinitions::GetCollectorTimelinePostsMenuScreen(
    CollectorTimelinePostsMenuData data) {
  return Plain(GetDefinition(collectorTimelinePostsMenuData, std::move(data), BACK_TERM),
               {DisplayMode::Hidden});
}

LayoutTemplateData LayoutDefinitions::GetCollectorTimelinePostCreationScreen(
    const CollectorTimelinePostEditorData& data) {
  return WithBackButton(
      data.ShowBack,
      Plain(GetDefinition(collectorTimelinePostCreationData, data, BACK_TERM), {DisplayMode::Hidden}));
}

// ---- Contests

LayoutTemplateData LayoutDefinitions::GetContestsScreen(ContestsScreenTab tab,
                                                        std::string navigateToContestId) {
  // The contest id goes to all three tabs, so whichever one opens has it. The value of tab is used
  // as an index, so the enum must follow this order. Switching a feature off may change the header
  // but does not shift the index.
  return TabbedByFeatures(
      {GetDefinition(contestsHeatIndexData, navigateToContestId),
       GetDefinition(upcomingContestsData, navigateToContestId),
       GetDefinition(joinedContestsData, navigateToContestId, {}, ActivityType::Contests)},
      int(tab));
}

LayoutTemplateData LayoutDefinitions::GetJoinedContestScreen(JoinedContestScreenTab tab,
                                                             std::string contestId, std::string seasonType,
                                                             int season) {
  // Each tab needs the contest id, so it is copied, while the season type is used once and can be
  // moved. The order must match JoinedContestScreenTab, whose value becomes the starting index.
  return Tabbed({GetDefinition(contestLineupData, contestId), GetDefinition(contestScoringData, contestId),
                 GetDefinition(contestStandingsData,
                               ContestStandingsInitializationData{contestId, std::move(seasonType), season})},
                int(tab));
}

LayoutTemplateData LayoutDefinitions::GetContestLineupEditorScreen(std::string contestId,
                                                                   std::optional<int> slotIndex,
                                                                   bool navigateToLineupOnConfirm) {
  return Plain(GetDefinition(
      contestLineupEditorData,
      ContestLineupEditorInitializationData{std::move(contestId), slotIndex, navigateToLineupOnConfirm}));
}

static ContestInitializationData ById(std::string contestId,
                                      LayoutDefinitions::ContestDetailsScreenType type) {
  // Turns an id and a screen type into the start data shared by the details, eligible cards,
  // prizes and schedule screens. Only JOINED_CONTEST sets the flag to true. The types of the other
  // overloads are passed in unchanged, so they must remain convertible to this one.
  return {std::move(contestId), type == LayoutDefinitions::ContestDetailsScreenType::JOINED_CONTEST};
}

LayoutTemplateData LayoutDefinitions::GetContestDetailsScreen(ContestInitializationData data) {
  return Titled(GetDefinition(contestDetailsData, std::move(data)));
}

LayoutTemplateData LayoutDefinitions::GetContestDetailsScreen(std::string contestId,
                                                              ContestDetailsScreenType screenType) {
  return GetContestDetailsScreen(ById(std::move(contestId), screenType));
}

LayoutTemplateData LayoutDefinitions::GetContestEligibleCardsScreen(ContestInitializationData data) {
  return Titled(GetDefinition(contestEligibleCardsData, std::move(data)));
}

LayoutTemplateData LayoutDefinitions::GetContestEligibleCardsScreen(
    std::string contestId, ContestEligibleCardsScreenType screenType) {
  return GetContestEligibleCardsScreen(ById(std::move(contestId), screenType));
}

LayoutTemplateData LayoutDefinitions::GetContestEligibleCardsScreen(std::vector<IContestSlotInfo> slots,
                                                                    std::optional<int> cardInstanceLimit,
                                                                    std::optional<double> maxCardBoost) {
  // Here there is no contest to look up, so a stand-alone one is built that carries just the slots
  // and the two limits. It has no id set, and its other fields keep their defaults. An empty
  // optional is passed on as empty, not turned into zero.
  auto contest = std::make_shared<IContestDetailedInfo>();
  contest->LineupSlots = std::move(slots);
  contest->CardInstanceLimit = cardInstanceLimit;
  contest->MaxCardBoost = maxCardBoost;
  return GetContestEligibleCardsScreen(ContestInitializationData{.Contest = std::move(contest)});
}

LayoutTemplateData LayoutDefinitions::GetContestPrizesScreen(ContestInitializationData data) {
  return Titled(GetDefinition(contestPrizesData, std::move(data)));
}

LayoutTemplateData LayoutDefinitions::GetContestPrizesScreen(std::string contestId,
                                                             ContestContestPrizesScreenType screenType) {
  return GetContestPrizesScreen(ById(std::move(contestId), screenType));
}

LayoutTemplateData LayoutDefinitions::GetContestScheduleScreen(ContestInitializationData data) {
  return Titled(GetDefinition(contestScheduleData, std::move(data)));
}

LayoutTemplateData LayoutDefinitions::GetContestScheduleScreen(std::string contestId,
                                                               ContestContestScheduleScreenType screenType) {
  return GetContestScheduleScreen(ById(std::move(contestId), screenType));
}

LayoutTemplateData LayoutDefinitions::GetContestEventsScoringScreen(std::string contestEventsScoringId) {
  return Titled(GetDefinition(contestEventsScoringData, std::move(contestEventsScoringId)));
}

// ---- Campaigns

LayoutTemplateData LayoutDefinitions::GetCampaignHubScreen() {
  return Titled(GetDefinition(campaignHubData));
}

LayoutTemplateData LayoutDefinitions::GetCampaignJoinScreen(std::string campaignId) {
  return Titled(GetDefinition(campaignJoinData, std::move(campaignId)));
}

LayoutTemplateData LayoutDefinitions::GetCampaignJourneyScreen(std::string journeyId, bool hasFeed) {
  // The id is copied because the feed tab below needs it too. Without a feed the journey stands
  // alone under its title; with one there are two tabs, and index 0 opens the journey first.
  TabEntry journey = GetDefinition(campaignJourneyData, journeyId);
  if (!hasFeed) return Titled(std::move(journey));
  return Tabbed({std::move(journey), GetDefinition(campaignFeedData, journeyId)}, 0);
}
}  // namespace Corvid
