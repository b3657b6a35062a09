/*
 * Decides what a link may do and sends it to the screen or handler of its host. Navigate checks
 * the navigation lock and passes on to Follow, which checks the login, takes web pages aside and
 * settles the arguments. ProcessDeepLink then looks the host up in two tables: one for hosts that
 * just open a screen, one for hosts with a handler. Its answer matters to Follow, which goes home
 * after a false if no valid scene is loaded.
 */
#include "app/routes/DeepLinkManager.h"

#include "app/account/AuthorizationManager.h"
#include "app/account/LoginNavigationHandler.h"
#include "app/collectibles/collection/UserCollectionInitializationData.h"
#include "app/core/config/FeatureStateSettings.h"
#include "app/core/log/AppLog.h"
#include "app/profile/ProfileManager.h"
#include "app/routes/DeepLinkConstants.h"
#include "app/routes/DeepLinkSteps.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/browser/WebBrowserView.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/base/text/Text.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(DeepLinkManager)

namespace {
using namespace DeepLinkConstants;
using Features = FeatureStateSettings;
using Screens = LayoutDefinitions;

// A link that begins with "http" isn't taken for a web page: it goes on to the tables, which don't
// have it, and ends as a bad link.
constexpr std::string_view ValidWebUrls[] = {HTTPS};

// A host that names one screen, and ignores its arguments.
struct ScreenHost {
  std::string_view Host;
  // Null when the screen depends on no feature.
  const char* Feature;
  // The screen is made only when a link is followed, so it uses the profile of that moment.
  LayoutTemplateData (*MakeScreen)();
  // When set, guests may be stopped by a popup, and this is the name it is given.
  const char* GuestGate = nullptr;
};

constexpr ScreenHost SCREEN_HOSTS[] = {
    {AWARDS, Features::FEATURE_KEY_AWARDS,
     [] { return Screens::GetSetsScreen(Screens::SetsScreenType::AWARDS); }},
    {COLLECTION, Features::FEATURE_KEY_COLLECTION,
     [] {
       return Screens::GetLocalUserCollectionScreen(
           UserCollectionInitializationData{ProfileManager::GetCurrentId()});
     }},
    {FUSION, Features::FEATURE_KEY_FUSION, [] { return Screens::GetCraftingScreen(); }},
    {INBOX, Features::FEATURE_KEY_INBOX, [] { return Screens::GetMailScreen(1); }},
    {MISSIONS, Features::FEATURE_KEY_MISSIONS, Screens::GetMissionsScreen},
    {NEWS, Features::FEATURE_KEY_NEWS, [] { return Screens::GetArticlesScreen(); }},
    {PROFILE, nullptr, [] { return Screens::GetLocalUserProfileScreen(ProfileViewModel()); }},
    {STORE, Features::FEATURE_KEY_STORE, Screens::GetStoreScreen},
    {TRADE, Features::FEATURE_KEY_TRADE, Screens::GetTradeScreen, "attempt_to_go_to_trade_section"},
    {TRADE_FEED, Features::FEATURE_KEY_TRADE, Screens::GetTradeFeedScreen,
     "attempt_to_go_to_tradefeed_section"},
    {TROPHIES, nullptr, [] { return Screens::GetSetsScreen(Screens::SetsScreenType::TROPHIES); }},
    {WHEEL, Features::FEATURE_KEY_SPIN, Screens::GetArcadeScreen},
};

// A host whose links take steps of their own. Without a feature here it depends on none, or looks by itself.
struct StepHost {
  std::string_view Host;
  const char* Feature;
  // The link is passed by value, so a handler that waits for the server still has its own copy.
  Task<bool> (*Handle)(DeepLink link);
};

constexpr StepHost STEP_HOSTS[] = {
    {ADS, nullptr, HandleAdsDeepLinkAsync},
    {ARTICLE, Features::FEATURE_KEY_NEWS, HandleArticleDeepLinkAsync},
    {CAMPAIGNS, Features::FEATURE_KEY_CAMPAIGNS, HandleCampaignsDeeplinkAsync},
    {CONTESTS, nullptr, HandleContestsDeepLink},
    {CURATED_COLLECTIONS, nullptr, HandleCuratedCollectionsDeepLink},
    {CURRENCY_STORE, Features::FEATURE_KEY_STORE, HandleCurrencyStoreDeepLink},
    {HOME, nullptr, HandleHomeDeepLink},
    {IN_APP_MESSAGE, nullptr, HandleDeeplinkEvent},
    {PRODUCT, nullptr, HandleProductDeepLinkAsync},
    {SETS, Features::FEATURE_KEY_SETS, HandleSetDeepLink},
    {THREADS, nullptr, HandleThreadsDeepLink},
    {TIMELINE, nullptr, HandleTimelineDeepLink},
};

bool IsOffered(const char* feature) {
  return !feature || Features::IsOn(feature);
}

bool OpenScreen(const ScreenHost& host, const DeepLink& link) {
  // A feature that is off counts as handled, so the user stays where they are.
  if (!IsOffered(host.Feature)) return true;
  // The feature is checked first, so that guests aren't asked to sign in for something that is
  // off.
  if (host.GuestGate && LoginNavigationHandler::ShowGuestPopup(host.GuestGate)) return false;
  return link.Open(host.MakeScreen());
}
}  // namespace

Task<bool> DeepLinkManager::StartupAsync() {
  co_return true;
}

Task<> DeepLinkManager::Navigate(std::string link, DeepLinkSource deepLinkSource,
                                 std::vector<std::string> customArgs) {
  if (NavigationManager::Instance()->IsNavigationLocked()) co_return;
  co_await Follow(std::move(link), deepLinkSource, std::move(customArgs));
}

Task<> DeepLinkManager::Follow(std::string link, DeepLinkSource deepLinkSource,
                               std::vector<std::string> customArgs) {
  if (!AuthorizationManager::IsAdmitted())  // no link leads past the login
    co_return AppLog::Log("<color=Pink>Deep link returning</color>");
  DeepLink parsed = ParseDeepLink(link);
  if (CheckIfValidWebUrl(parsed.Host)) {  // "https", with the rest of the address as its argument
    // The link is used as it came, since parsing has split the address at its colons. Of the
    // custom arguments only the first counts, as what follows "https:".
    WebBrowserView::LaunchURL(customArgs.empty() ? link : "https:" + customArgs.front());
    co_return;
  }
  if (!customArgs.empty()) parsed.Arguments = std::move(customArgs);

  // An advertisement plays over whatever is there.
  const bool clearStack = deepLinkSource == DeepLinkSource::NOTIFICATION && parsed.Host != ADS;
  // Popups are cleared before the link is handled, so that a message from its handler stays on
  // screen.
  if (clearStack) PopupManager::Instance()->ClearAllPopups();
  if (co_await ProcessDeepLink(parsed.Host, parsed.Arguments, clearStack)) co_return;
  const Ref<NavigationManager> navigation = NavigationManager::Instance();
  // This is for a link that failed with nothing behind it. Where a scene is already loaded, the
  // user stays on it.
  if (!navigation->AnyValidSceneLoaded()) navigation->NavigateHome();
}

Task<bool> DeepLinkManager::ProcessDeepLink(std::string host, std::vector<std::string> arguments,
                                            bool clearStack) {
  // The host is lowered here as well, because callers may come straight to this method without
  // parsing.
  const DeepLink link{ToLower(host), std::move(arguments), clearStack};
  for (const ScreenHost& known : SCREEN_HOSTS)
    if (known.Host == link.Host) co_return OpenScreen(known, link);
  // While the feature is off the handler isn't run at all, and the answer is true.
  for (const StepHost& known : STEP_HOSTS)
    if (known.Host == link.Host) co_return !IsOffered(known.Feature) || co_await known.Handle(link);
  AppLog::LogError("Bad deeplink received!");
  co_return false;
}

std::string DeepLinkManager::GetDeepLinkWithoutArgument(std::string_view link) {
  return ParseDeepLink(link).Host;
}

bool DeepLinkManager::CheckIfValidWebUrl(std::string_view text) {
  return std::ranges::count(ValidWebUrls, text) > 0;
}
}  // namespace Corvid
