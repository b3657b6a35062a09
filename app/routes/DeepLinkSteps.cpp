/*
 * Holds the handlers for hosts whose links need more than a fixed screen: a look at their
 * arguments, a question to a server, or an action without a screen. A handler typically checks the
 * feature, reads the arguments, asks the server under a loading overlay and ends by opening a
 * screen. For contests and curated collections, a Find function picks the screen and the handler
 * opens it. An unset screen there means that the link is refused, often after a popup has told the
 * user why.
 */
#include "app/routes/DeepLinkSteps.h"

#include "app/account/LoginNavigationHandler.h"
#include "app/articles/ArticleManager.h"
#include "app/campaigns/CampaignManager.h"
#include "app/collectibles/sets/SetCollectionManager.h"
#include "app/contests/IContestsService.h"
#include "app/core/config/ConfigManager.h"
#include "app/core/config/FeatureStateSettings.h"
#include "app/core/config/GameConfig.h"
#include "app/core/text/TermLookup.h"
#include "app/net/ServiceLocator.h"
#include "app/profile/ProfileManager.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsManager.h"
#include "app/services/ads/RewardedAdService.h"
#include "app/social/curated/CuratedCollectionsService.h"
#include "app/social/timeline/CollectorTimelineService.h"
#include "app/store/CurrencyStoreHelper.h"
#include "app/store/ProductDetailInitializationData.h"
#include "app/store/StoreController.h"
#include "app/store/StoreService.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/errors/ReportFailure.h"
#include "engine/base/text/Text.h"

namespace Corvid {
using Features = FeatureStateSettings;
using Screens = LayoutDefinitions;
using MaybeScreen = std::optional<LayoutTemplateData>;

// ---- What the steps share

static FeatureState StateOf(const char* feature) {
  return Features::GetFeatureState(feature, FeatureState::On);
}

// Tells the user why the link leads nowhere.
static bool Refuse(const char* messageTerm, const char* titleTerm = nullptr) {
  // The answer is false throughout, so that a handler can refuse and finish in a single statement.
  PopupManager::Instance()->Instantiate(TermLookup::Get(messageTerm),
                                        titleTerm ? TermLookup::Get(titleTerm) : "");
  return false;
}

static bool RefuseFor(const ResponseInfo& failure) {
  ReportFailure(failure);
  return false;
}

static bool RefuseForNow() {
  return Refuse("Error/GENERIC_STAY_TUNED", "Error/CONTESTS_COMING_SOON_TITLE");
}

// This is a template because each service has its own result codes; each must have these two
// names. For other codes nothing is shown.
template <class ResultCode>
static void TellIfUnreachable(ResultCode code) {
  if (code == ResultCode::UNDER_MAINTENANCE) Refuse("Common/MAINTENANCE_BODY", "Common/MAINTENANCE_TITLE");
  if (code == ResultCode::NO_INTERNET) Refuse("Common/Cannot Connect", "Common/No Connection");
}

// The overlay is gone by the time the caller has the answer.
template <class T>
static Task<T> UnderOverlay(Task<T> request) {
  // The lease lives as long as this coroutine, so the overlay also goes when the request throws.
  const LoadingLease loading;
  co_return co_await request;
}

// ---- Hosts with one argument at most

Task<bool> HandleHomeDeepLink(DeepLink) {
  NavigationManager::Instance()->NavigateHome();
  co_return true;
}

Task<bool> HandleThreadsDeepLink(DeepLink) {
  // This is the mail screen of the inbox host, opened with 0 where that host passes 1.
  Navigator::Open(Screens::GetMailScreen(0));
  co_return true;
}

Task<bool> HandleDeeplinkEvent(DeepLink link) {
  // Without an argument there is nothing to track, yet the link counts as handled.
  if (!link.Arguments.empty()) AnalyticsManager::TrackEvent(link.GetArgument(1));
  co_return true;
}

Task<bool> HandleCurrencyStoreDeepLink(DeepLink link) {
  co_await CurrencyStoreHelper::Navigate({}, link.ClearStack);
  co_return true;
}

Task<bool> HandleProductDeepLinkAsync(DeepLink link) {
  // The feature is checked here and not in the manager's table, so that a store that isn't on
  // answers false. The manager may then go home, where the table would have counted the link as
  // handled.
  if (StateOf(Features::FEATURE_KEY_STORE) != FeatureState::On) co_return false;
  if (link.Arguments.empty()) co_return link.Open(Screens::GetStoreScreen());
  const auto onSale = co_await UnderOverlay(StoreService::Instance()->FetchStoreFrontProductsAsync());
  // A failed request and an unknown product are told apart: the first is reported as an error, the
  // second as a product that wasn't found.
  if (!onSale) co_return RefuseFor(onSale);
  const std::optional<Product> product = FindProduct(*onSale.Data, link.GetArgument(1));
  if (!product) co_return Refuse("Store/NO_PRODUCT_FOUND", "Store/NO_DYNAMIC_PRODUCTS_TITLE");
  co_return link.Open(Screens::GetProductDetailScreen(ProductDetailInitializationData{*product}));
}

Task<bool> HandleArticleDeepLinkAsync(DeepLink link) {
  if (link.Arguments.empty()) co_return link.Open(Screens::GetArticlesScreen());
  const auto articles =
      co_await UnderOverlay(ArticleManager::Instance()->FetchArticlesByIdAsync({link.GetArgument(1)}));
  // No answer at all is a server error, while an empty answer means that there is no such article.
  if (!articles) {
    PopupManager::Instance()->DisplayServerErrorPopup();
    co_return false;
  }
  if (articles->empty()) co_return Refuse("News/ARTICLE_NOT_FOUND", "Common/Error");
  co_return link.Open(Screens::GetArticleDetailScreen(ArticleInitializationData{articles->front()}));
}

Task<bool> HandleCampaignsDeeplinkAsync(DeepLink link) {
  if (link.Arguments.empty()) co_return link.Open(Screens::GetCampaignHubScreen());
  const auto hub = co_await UnderOverlay(CampaignManager::Instance()->FindCampaignHubAsync());
  if (!hub) co_return false;
  const auto campaign = std::ranges::find(*hub, link.GetArgument(1), &CampaignModel::GetCampaignId);
  // An unknown campaign isn't refused: the link falls back to the hub, as if it had no argument.
  if (campaign == hub->end()) co_return link.Open(Screens::GetCampaignHubScreen());
  // A campaign opens on top of what is shown, whatever the link asks for: it always leaves a way back.
  CampaignManager::Open(*campaign);
  co_return true;
}

// ---- Sets

Task<bool> HandleSetDeepLink(DeepLink link) {
  if (link.Arguments.empty()) co_return link.Open(Screens::GetSetsScreen(Screens::SetsScreenType::SETS));
  // In "sets:12:3:7" the first argument is 12, the wave 3 and the variant 7. The last two may be
  // missing and are then passed on as empty.
  co_await SetCollectionManager::OpenSetDetails(
      {.WaveId = link.GetArgument(2), .VariantId = link.GetArgument(3)}, link.GetArgument(1),
      link.ClearStack);
  co_return true;
}

// ---- Advertisements

static bool HandleAdsDeepLink(const DeepLink& link) {
  const Ref<RewardedAdService> builtIn = RewardedAdService::Instance();
  std::string action = link.GetArgument(1);
  // The general form is turned into one of the actions below: "ads:video:gems" becomes
  // "gems_video" while the service is enabled, and "watch_to_earn" otherwise. If the kind is
  // missing, the action is just "_video", which matches nothing and is refused. Actions are
  // compared as written, capitals included.
  if (action == "video") action = *builtIn->IsEnabled() ? link.GetArgument(2) + "_video" : "watch_to_earn";

  if (action == "coins_video")
    builtIn->ShowCoinsVideo();
  else if (action == "gems_video")
    builtIn->ShowGemsVideo();
  else if (action == "ad_placement" && link.Arguments.size() >= 3)
    builtIn->ShowPlacement(link.GetArgument(2), link.GetArgument(3));
  else if (action == "menu")
    StoreController::ShowFreeCoinsMenu();
  else if (action == "watch_to_earn")
    StoreService::AdvertiseWithVideos();
  else if (action == "app_downloads_offer")
    StoreService::AdvertiseWithAppDownloads();
  else
    return false;
  return true;
}

Task<bool> HandleAdsDeepLinkAsync(DeepLink link) {
  // This comes before the home screen is opened, so an empty link has no effect here.
  if (link.Arguments.empty()) co_return false;
  const Ref<NavigationManager> navigation = NavigationManager::Instance();
  // An advertisement needs something to play over. When the app has just started, home is opened
  // and must settle before the action begins.
  if (!navigation->AnyValidSceneLoaded()) {
    Navigator::Open(Screens::GetHomeScreen(), {.clearStack = true});
    co_await navigation->WhenSettled();
  }
  co_return HandleAdsDeepLink(link);
}

// ---- Contests

static bool MayEnterContests() {
  const FeatureState state = StateOf(Features::FEATURE_KEY_CONTESTS);
  // A bundle without contests, or a feature that is off, is refused without a message. Only a
  // feature that is off for a time gets one, and guests are asked last, when contests are really
  // open.
  if (!GameConfig::HasContestsFor(GameConfig::GetBundle()) || state == FeatureState::Off) return false;
  if (state == FeatureState::TempOff ||
      ConfigManager::Get(ConfigSection::UI, "ContestsBetaComingSoon", false))
    return RefuseForNow();
  return !LoginNavigationHandler::ShowGuestPopup(AnalyticsConstants::ATTEMPT_TO_GO_TO_CONTESTS_SECTION);
}

// Unset when the server doesn't say whether the user has joined.
static Task<std::optional<bool>> IsContestJoined(std::string contestId) {
  using enum IsContestJoinedResultCode;
  const auto answer = co_await UnderOverlay(ServiceLocator::GetContestsService()->IsContestJoined(contestId));
  // Success is the only code that gives a value, so an unset answer never means "not joined". The
  // codes below differ from each other, so the user gets one popup at most.
  if (answer.Code == SUCCESS) co_return answer.Value;
  if (answer.Code == NOT_EXISTS) Refuse("Contests/MSG_CONTEST_DOES_NOT_EXIST");
  if (answer.Code == COMING_SOON) Refuse("Common/Coming Soon");
  TellIfUnreachable(answer.Code);
  co_return std::nullopt;
}

// The pages that only an entrant has.
static LayoutTemplateData GetEntrantsPage(const std::string& page, const DeepLink& link) {
  using enum Screens::JoinedContestScreenTab;
  const std::string contestId = link.GetArgument(2), detail = link.GetArgument(3);
  // The fourth argument is None when it is missing or not a number, and the pages below have to
  // cope with that.
  const std::optional<int> number = link.GetNumber(4);
  if (page == "scoring") return Screens::GetJoinedContestScreen(SCORING, contestId);
  // "contests:lineup:77:edit:2" opens the editor for contest 77 with the number 2. Without "edit",
  // the lineup tab is shown.
  if (page == "lineup")
    return SameText(detail, "edit") ? Screens::GetContestLineupEditorScreen(contestId, number, true)
                                    : Screens::GetJoinedContestScreen(LINEUP, contestId);
  // What is left is "standings". It goes to a particular entry only when both the detail and the
  // number are there, and to the plain tab otherwise.
  return number && !detail.empty() ? Screens::GetJoinedContestScreen(STANDINGS, contestId, detail, *number)
                                   : Screens::GetJoinedContestScreen(STANDINGS, contestId);
}

static LayoutTemplateData GetPublicPage(const std::string& page, const std::string& contestId,
                                        bool isJoined) {
  using enum Screens::ContestDetailsScreenType;
  const auto type = isJoined ? JOINED_CONTEST : UPCOMING_CONTEST;
  if (page == "eligible") return Screens::GetContestEligibleCardsScreen(contestId, type);
  if (page == "prizes") return Screens::GetContestPrizesScreen(contestId, type);
  if (page == "schedule") return Screens::GetContestScheduleScreen(contestId, type);
  // What is left is "details", the caller having turned away unknown pages.
  return Screens::GetContestDetailsScreen(contestId, type);
}

static Task<MaybeScreen> FindContestScreen(std::string page, DeepLink link) {
  using enum Screens::ContestsScreenTab;
  // The two lists belong to no single contest, so they are opened without asking the server.
  if (page.empty() || page == "upcoming") co_return Screens::GetContestsScreen(UPCOMING_CONTESTS);
  if (page == "joined") co_return Screens::GetContestsScreen(JOINED_CONTESTS);

  const bool isPublic = page == "details" || page == "eligible" || page == "prizes" || page == "schedule";
  const bool isForEntrants = page == "scoring" || page == "lineup" || page == "standings";
  const std::string contestId = link.GetArgument(2);
  // Checked before the request, so that a bad link doesn't make the user wait.
  if (contestId.empty() || !(isPublic || isForEntrants)) co_return std::nullopt;

  const std::optional<bool> isJoined = co_await IsContestJoined(contestId);
  if (!isJoined) co_return std::nullopt;
  // Public pages open for everyone; whether the user has joined only changes the type they are
  // opened with.
  if (isPublic) co_return GetPublicPage(page, contestId, *isJoined);
  if (*isJoined) co_return GetEntrantsPage(page, link);
  // Someone who hasn't joined gets the details instead of an entrants' page. That page is public,
  // so this goes no deeper than one more call, which asks the server again.
  co_return co_await FindContestScreen("details", link);
}

Task<bool> HandleContestsDeepLink(DeepLink link) {
  if (!MayEnterContests()) co_return false;
  // Only the name of the page is lowered. The link keeps its other arguments as they were written,
  // the contest's id among them.
  MaybeScreen screen = co_await FindContestScreen(ToLower(link.GetArgument(1)), link);
  co_return screen ? link.Open(std::move(*screen)) : link.RefuseArguments("contests");
}

// ---- Curated collections

static bool IsMine(const std::string& owner) {
  // Someone may follow a link to their own profile by its id, and it has to count the same as
  // "mine".
  return owner.empty() || SameText(owner, "mine") || SameText(owner, ProfileManager::GetCurrentId());
}

// Null when there is no such collection, or the server doesn't say.
static Task<std::shared_ptr<ICollectionDetailedInfo>> GetCollectionInfo(std::string collectionId) {
  using enum GetCollectionsResultCode;
  const auto answer = co_await UnderOverlay(
      CuratedCollectionsService::Instance()->GetCollectionsDetailedInfo({collectionId}));
  if (answer.Code == SUCCESS && !answer.Value.empty()) co_return answer.Value.front();
  // A success without any collection is treated like an unknown one.
  if (answer.Code == SUCCESS || answer.Code == NOT_EXISTS)
    Refuse("CuratedCollections/MSG_UNKNOWN_COLLECTION");
  if (answer.Code == UNREGISTERED)
    LoginNavigationHandler::ShowGuestPopup(AnalyticsConstants::ATTEMPT_TO_GO_TO_CURATED_COLLECTION_DETAILS);
  TellIfUnreachable(answer.Code);
  co_return nullptr;
}

static Task<MaybeScreen> FindCollectionScreen(std::string collectionId, std::string owner) {
  if (collectionId.empty()) co_return std::nullopt;
  // Only a link that names no owner is looked up first. With an owner the screen is opened
  // straight away, without a request here.
  if (owner.empty() && !co_await GetCollectionInfo(collectionId)) co_return std::nullopt;
  co_return Screens::GetUserCuratedCollectionScreen(IsMine(owner) ? ProfileManager::GetCurrentId() : owner,
                                                    collectionId,
                                                    Screens::CuratedCollectionScreenInitMode::VIEW);
}

static Task<MaybeScreen> FindCuratedScreen(DeepLink link) {
  using enum Screens::CuratedCollectionsType;
  // The second argument depends on the page: for "details" it is a collection and the third its
  // owner, for "personal" it is the owner.
  const std::string page = ToLower(link.GetArgument(1)), id = link.GetArgument(2);
  if (page == "details") co_return co_await FindCollectionScreen(id, link.GetArgument(3));
  if (page == "personal")
    co_return IsMine(id) ? Screens::GetCuratedCollectionsScreen(PERSONAL)
                         : Screens::GetUserCuratedCollectionsScreen(id);
  const bool showsAll = ConfigManager::Get(ConfigSection::Config, "ShowAllCuratedCollections", true);
  // The public page is also what a link without arguments opens. When the setting is off, both are
  // refused.
  if (showsAll && (page.empty() || page == "public")) co_return Screens::GetCuratedCollectionsScreen(PUBLIC);
  co_return std::nullopt;
}

Task<bool> HandleCuratedCollectionsDeepLink(DeepLink link) {
  const FeatureState state = StateOf(Features::FEATURE_KEY_CURATED_COLLECTIONS);
  // Off is refused in silence, while off for a time tells the user.
  if (!GameConfig::HasCuratedCollectionsFor(GameConfig::GetBundle()) || state == FeatureState::Off)
    co_return false;
  if (state == FeatureState::TempOff) co_return RefuseForNow();
  MaybeScreen screen = co_await FindCuratedScreen(link);
  // An unset screen is logged with the link's arguments, even where a popup has already told the
  // user.
  co_return screen ? link.Open(std::move(*screen)) : link.RefuseArguments("curated collections");
}

// ---- The timeline

Task<bool> HandleTimelineDeepLink(DeepLink link) {
  if (!CollectorTimelineService::IsOffered()) co_return false;
  const std::string page = ToLower(link.GetArgument(1));
  // An empty page passes, and opens the same as "public".
  if (!page.empty() && page != "public" && page != "personal") co_return link.RefuseArguments("timeline");
  // An empty id stands for the public timeline.
  const std::string profileId = page == "personal" ? ProfileManager::GetCurrentId() : "";
  co_return link.Open(Screens::GetCollectorTimelinePostsScreen(profileId, link.GetArgument(2)));
}
}  // namespace Corvid
