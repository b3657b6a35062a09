// LayoutDefinitions: every container screen of the app: its tabs with their records, its header, its bands.
//
//   Navigator::Open(LayoutDefinitions::GetSetDetailScreen(SetDetailInitializationData{…}));
//
// A `data` is the record that the screen's feature names for its view, and goes there as it is. Tabs of
// features that are off don't exist, and are never the first.
#pragma once
#include "app/Corvid.h"
#include "app/ui/navigation/LayoutTemplateData.h"

namespace Corvid {
// Declarations are enough in this header, since it only names these types in signatures, even
// where a record is passed by value. A caller that builds or passes one must include the header
// that defines it, or its own file won't compile.
class CollectibleModel;
class ICollectionDetailedInfo;
class ICollectionInfo;
struct AchievementDetailInitializationData;
struct ArticleInitializationData;
struct CollectibleDetailInitializationData;
struct CollectiblesSelectionSceneData;
struct CollectorTimelinePostEditorData;
struct CollectorTimelinePostsMenuData;
struct ContestInitializationData;
struct CuratedCollectionsInitializationData;
struct CurrencyStoreInitializationData;
// Held by value in a std::vector below, so this must stay a concrete struct in spite of its
// prefix: a vector can't store an abstract type.
struct IContestSlotInfo;
struct ProductDetailInitializationData;
struct ProfileFollowInitializationData;
struct SetDetailInitializationData;
struct StoreInitializationData;
struct ThreadInitializationData;
struct TradeDetailInitializationData;
struct TrophyDetailInitializationData;
struct UserCollectionInitializationData;
// A scoped enum declared without its values is already a complete type with int beneath it, so it
// can be passed by value and stand in the vector with a default below. The full definition has to
// keep int as its underlying type, or the two declarations clash.
enum class ArticleFilterType;
enum class ListSectionType;
enum class TradeMode;
namespace ScreenRegistry {
// Declared in its own namespace so that GetDefinition can take an entry by reference without this
// header pulling in the registry.
struct Entry;
}

// Holds no state and is never opened itself: each static function returns a finished description
// by value, and nothing is shown until the caller hands that to the Navigator.
class LayoutDefinitions {
 public:
  using Screen = LayoutTemplateData;
  using Tab = LayoutTemplateMiddleSection::InitializationData;

  // These values name tabs and are not positions. If the first two tabs were gated off,
  // CURATED_COLLECTIONS, whose value is 2, would stand at index 0, so a value can't serve as an
  // index without a look at which tabs exist.
  enum class SetsScreenType { AWARDS, SETS, CURATED_COLLECTIONS, TROPHIES };
  enum class CuratedCollectionsType { PERSONAL, PUBLIC };
  enum class CuratedCollectionScreenInitMode { VIEW, EDIT_CURATED_COLLECTIBLE };
  // The registry gates the heat index with a switch of its own, while upcoming and joined contests
  // have none. Without the heat index, UPCOMING_CONTESTS has the value 1 but is no longer the
  // second tab.
  enum class ContestsScreenTab { HEAT_INDEX, UPCOMING_CONTESTS, JOINED_CONTESTS };
  enum class JoinedContestScreenTab { LINEUP, SCORING, STANDINGS };
  // The three aliases below are this same type under other names. A value of one passes for
  // another without a cast, and two overloads can't be told apart by them.
  enum class ContestDetailsScreenType { UPCOMING_CONTEST, JOINED_CONTEST };
  using ContestEligibleCardsScreenType = ContestDetailsScreenType;
  using ContestContestPrizesScreenType = ContestDetailsScreenType;
  using ContestContestScheduleScreenType = ContestDetailsScreenType;

  // Makes a tab for an entry of the registry, with a route builder of its own.
  static Tab GetDefinition(const ScreenRegistry::Entry& entry, std::any initializationData = {},
                           std::string titleKey = {}, std::optional<ActivityType> activityType = {});
  // The header shows tabs when there is more than one to choose from.
  static HeaderMode SetHeaderTypeForFeatures(const std::vector<Tab>& tabs);

  static Screen GetHomeScreen();
  static Screen GetSettingsScreen();
  static Screen GetBundleLauncherScreen();

  static Screen GetStoreScreen();
  static Screen GetDynamicStoreScreen(StoreInitializationData data);
  // The starting tab counts from 0. The titles and the records come as two separate lists, both by
  // const reference, so the caller keeps its own.
  static Screen GetCurrencyStoreScreen(const std::vector<std::string>& tabTitles,
                                       const std::vector<CurrencyStoreInitializationData>& data,
                                       int startingTab = 0);
  static Screen GetProductDetailScreen(ProductDetailInitializationData data);
  static Screen GetCraftingScreen(std::string craftId = {});
  static Screen GetArcadeScreen();

  // Takes the profile of the card's owner next to the record. The local user's variant below has
  // no such parameter, so a caller has to decide whose card it is before choosing between them.
  static Screen GetUserCollectibleDetailScreen(CollectibleDetailInitializationData data,
                                               ProfileViewModel profile);
  static Screen GetLocalUserCollectibleDetailScreen(CollectibleDetailInitializationData data);
  // The starting tab can't have a default here, because the profile after it has none. The local
  // variant gives it 0, so a call with the record alone compiles just there.
  static Screen GetUserCollectionScreen(UserCollectionInitializationData data, int startingTab,
                                        ProfileViewModel profile);
  static Screen GetLocalUserCollectionScreen(UserCollectionInitializationData data, int startingTab = 0);
  static Screen GetCollectiblesSelectionScreen(std::string titleKey, CollectiblesSelectionSceneData data);

  static Screen GetSetsScreen(SetsScreenType tab);
  // An overload and not a default argument: callers that don't care which curated collections
  // appear use the shorter form, and the choice between personal and public is never made silently
  // here.
  static Screen GetSetsScreen(SetsScreenType tab, CuratedCollectionsType curatedCollectionsType);
  static Screen GetSetDetailScreen(SetDetailInitializationData data);
  static Screen GetTrophyScreen();
  static Screen GetUserTrophyScreen(ProfileViewModel profile);
  static Screen GetTrophyDetailScreen(TrophyDetailInitializationData data);

  static Screen GetCuratedCollectionsScreen(CuratedCollectionsType type);
  static Screen UserCuratedCollectionsScreen(CuratedCollectionsInitializationData data,
                                             ProfileViewModel profile = {});
  // Overloaded with a plain id below. If ProfileViewModel ever gained an implicit constructor from
  // a character pointer, calls that pass a string literal would become ambiguous.
  static Screen GetUserCuratedCollectionsScreen(ProfileViewModel profile);
  static Screen GetUserCuratedCollectionsScreen(std::string profileId);
  // The callbacks run after this function has returned, since the screen still has to be opened.
  // What they capture must live that long: a reference to a local of the caller would dangle,
  // while a shared pointer or a value holds.
  static Screen AddCollectibleToExistingCuratedCollectionScreen(
      std::shared_ptr<CollectibleModel> collectible,
      std::function<void(std::shared_ptr<ICollectionDetailedInfo>)> onAdded,
      std::function<void()> onCancelled);
  // Hands back an ICollectionInfo where the function above hands back an ICollectionDetailedInfo,
  // so one callback can't simply be reused for both.
  static Screen SelectExistingCuratedCollectionScreen(
      std::function<void(std::shared_ptr<ICollectionInfo>)> onSelected, std::function<void()> onCancelled);
  static Screen GetUserCuratedCollectionScreen(std::string profileId, std::string collectionId,
                                               CuratedCollectionScreenInitMode initMode);

  // The starting tab counts feed, trades and lists, whichever of them exist.
  static Screen GetTradeLayoutData(int startingTab);
  // This and the next two build the same tabbed layout and differ only in the index they pass for
  // the tab to open with.
  static Screen GetTradeFeedScreen() { return GetTradeLayoutData(0); }
  // Without arguments this opens the tabbed layout. The overload below, which needs at least a
  // mode, a record and a display mode, opens a single trade instead.
  static Screen GetTradeScreen() { return GetTradeLayoutData(1); }
  static Screen GetTradeListScreen() { return GetTradeLayoutData(2); }
  // The record is a TradeControllerInitializationData or a BlindTradeInitializationData: see there.
  static Screen GetTradeScreen(TradeMode mode, std::any data, DisplayMode displayMode,
                               std::string titleKeyOverride = {}, bool showBackButton = true);
  static Screen GetUserTradeDetailScreen(TradeDetailInitializationData data, ProfileViewModel profile);
  static Screen GetLocalUserTradeDetailScreen(TradeDetailInitializationData data);
  // The compiler can't check what goes into a std::any. Reading it back takes the exact type that
  // was stored, so a record of another type compiles here and fails later, when it is read.
  static Screen GetTradesMenuScreen(std::any data);

  static Screen GetArticlesScreen(std::vector<ArticleFilterType> filters = {});
  static Screen GetArticleDetailScreen(ArticleInitializationData data);
  static Screen GetMissionsScreen();
  static Screen GetAchievementsScreen();
  static Screen GetAchievementDetailScreen(AchievementDetailInitializationData data);
  static Screen GetMailScreen(int startingTab = 0);
  static Screen GetThreadsScreen(ThreadInitializationData data);

  static Screen GetLocalUserProfileScreen(ProfileViewModel profile);
  static Screen GetOtherUserProfileScreen(ProfileViewModel profile);
  static Screen GetOtherUserCardListScreen(ProfileViewModel profile, ListSectionType listType,
                                           DisplayMode displayMode);
  static Screen GetFollowUsersScreen(const ProfileFollowInitializationData& followInfo,
                                     DisplayMode displayMode, std::string titleKeyOverride = {});
  static Screen GetProfileCustomizationScreen();

  // A post can't be passed without something in the profile's place. Left out, both ids are empty
  // strings.
  static Screen GetCollectorTimelinePostsScreen(std::string profileId = {}, std::string postId = {});
  static Screen GetCollectorTimelinePostsMenuScreen(CollectorTimelinePostsMenuData data);
  static Screen GetCollectorTimelinePostCreationScreen(const CollectorTimelinePostEditorData& data);

  static Screen GetContestsScreen(ContestsScreenTab tab, std::string navigateToContestId = {});
  static Screen GetJoinedContestScreen(JoinedContestScreenTab tab, std::string contestId,
                                       std::string seasonType = {}, int season = 0);
  // The slot is optional because 0 is a valid index: an empty optional says that no slot was
  // named, which a plain int could do only with a reserved number.
  static Screen GetContestLineupEditorScreen(std::string contestId, std::optional<int> slotIndex,
                                             bool navigateToLineupOnConfirm);
  // Details, eligible cards, prizes and schedule each come in two forms: with a ready record, or
  // with a contest id and the kind of contest screen it is for.
  static Screen GetContestDetailsScreen(ContestInitializationData data);
  static Screen GetContestDetailsScreen(std::string contestId, ContestDetailsScreenType screenType);
  static Screen GetContestEligibleCardsScreen(ContestInitializationData data);
  static Screen GetContestEligibleCardsScreen(std::string contestId,
                                              ContestEligibleCardsScreenType screenType);
  // This third form works from bare slots and names no contest. The limits have no defaults, so a
  // caller without one must pass std::nullopt; a limit of 0 is a value and not the absence of one.
  static Screen GetContestEligibleCardsScreen(std::vector<IContestSlotInfo> slots,
                                              std::optional<int> cardInstanceLimit,
                                              std::optional<double> maxCardBoost);
  static Screen GetContestPrizesScreen(ContestInitializationData data);
  static Screen GetContestPrizesScreen(std::string contestId, ContestContestPrizesScreenType screenType);
  static Screen GetContestScheduleScreen(ContestInitializationData data);
  static Screen GetContestScheduleScreen(std::string contestId, ContestContestScheduleScreenType screenType);
  static Screen GetContestEventsScoringScreen(std::string contestEventsScoringId);

  static Screen GetCampaignHubScreen();
  static Screen GetCampaignJoinScreen(std::string campaignId);
  static Screen GetCampaignJourneyScreen(std::string journeyId, bool hasFeed);
};
}  // namespace Corvid
