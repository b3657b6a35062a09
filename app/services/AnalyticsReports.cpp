// The named reports of AnalyticsManager: what each attaches, and who else hears of it.
#include "app/core/log/AppLog.h"
#include "app/core/storage/VenzoPlayerPrefs.h"
#include "app/net/NetworkUtility.h"
#include "app/services/AnalyticsManager.h"
#include "app/services/engagement/EngagementManager.h"
#include "app/services/platform/PlatformServices.h"
#include "app/services/purchase/IPurchaseService.h"

namespace Corvid {
namespace Names = AnalyticsConstants;

static std::string TrueOrFalse(bool value) {
  return value ? "True" : "False";
}

static void TellPlatform(const std::string& name, const boost::json::object& parameters = {}) {
  if (const Ref<PlatformServices> platform = PlatformServices::Instance())
    platform->Analytics->LogEvent(name, parameters);
}

// The platform gets the parameters with their types. An event of our own gets all of them as texts.
static void TrackEverywhere(const std::string& name, const boost::json::object& parameters) {
  TellPlatform(name, parameters);
  AnalyticsManager::Pairs metadata;
  for (const auto& [key, value] : parameters) {
    metadata.emplace_back(key);
    // A string is taken by its content, since serializing it would add quotes; a number goes by
    // way of double, so 4.99 becomes the text 4.99. Parameters must be strings or numbers, because
    // to_number throws on other kinds.
    metadata.push_back(value.is_string() ? std::string(value.get_string())
                                         : fmt::to_string(value.to_number<double>()));
  }
  AnalyticsManager::TrackEvent(name, metadata);
}

// Gives each value a field of its own beside the common ones, where the TrackEvent that takes
// Pairs packs them all into the one metadata text. The values must be attached before TrackEvent,
// which sends and clears what is there.
static void TrackWithValues(const std::string& name, const AnalyticsValues& values) {
  for (const auto& [key, value] : values) AnalyticsManager::TrackSetEventValue(name, key, value);
  AnalyticsManager::TrackEvent(name);
}

// ---- The app and its user

static void TrackInstall() {
  // FtueShown serves here as the mark that the install was reported. Offline the method leaves
  // before setting it, so a later start of the app tries again.
  if (VenzoPlayerPrefs::FtueShown.GetValue() || !NetworkUtility::IsInternetReachable()) return;
  try {
    TellPlatform("install");
  } catch (const std::exception& error) {
    Engine::Log(LogLevel::Error, error.what());
  }
  // Also reached after an exception, which is logged above: a failed report is not repeated at the
  // next start.
  VenzoPlayerPrefs::FtueShown.SetValue(true);
}

void AnalyticsManager::TrackAppOpen() {
  const Ref<AnalyticsManager> self = Instance();
  // Without a manager the flag stays untouched and a later call can still report. Otherwise
  // exchange sets it and returns the old value, so the first call goes on and later ones on the
  // same instance stop here.
  if (!self || std::exchange(self->m_IsApplicationOpenTriggered, true)) return;
  TrackWithValues(Names::APP_OPEN, {{"UserId", EngagementManager::GetUserId()}});
  TrackInstall();
}

void AnalyticsManager::TrackSignIn(bool success, const std::string& source, const std::string& error) {
  AppLog::Log("Tracking Sign In", LOG_TAG);
  TrackEvent(Names::SIGN_IN, {"error", error, "successful", TrueOrFalse(success), "source", source});
}

void AnalyticsManager::TrackSignUp(bool success, const std::string& source, const std::string& error) {
  // The platform hears only of sign-ups that succeeded with a source other than None; our own
  // event below goes out for the rest as well.
  if (success && source != "None") TellPlatform("sign_up", {{"method", source}});
  // Here successful reads Yes or No, while TrackSignIn sends True or False under the same key.
  TrackEvent(Names::SIGN_UP, {"error", error, "source", source, "successful", BoolToYesNo(success)});
}

void AnalyticsManager::TrackRegistrationEvent(const std::string& name, AnalyticsValues existing) {
  // Depends on the flag that TrackFTUECompleted sets: a registration before that call reports
  // True, one after it False. A value for the same key in existing takes precedence.
  const bool isFirstRun = !VenzoPlayerPrefs::FtueCompleted.GetValue();
  TrackEvent(name, {Names::FTUE_CAME_FROM_FTUE, TrueOrFalse(isFirstRun)}, std::move(existing));
}

void AnalyticsManager::TrackFTUECompleted() {
  if (VenzoPlayerPrefs::FtueCompleted.GetValue()) return;
  VenzoPlayerPrefs::FtueCompleted.SetValue(true);
  TrackEvent(Names::FTUE_COMPLETED);
}

void AnalyticsManager::TrackTabClicked(const std::string& sceneName) {
  // Without this check an empty name would send an event named by the suffix alone.
  if (sceneName.empty())
    return Engine::Log(LogLevel::Warning,
                       "AnalyticsManager: URL is null, could not send TabClicked analytics");
  TrackEvent(sceneName + Names::TAB_CLICKED_SUFFIX);
}

void AnalyticsManager::TrackSettingsChangedEvent(const std::string& settingName,
                                                 const std::string& settingValue) {
  TrackEvent(Names::SETTINGS_CHANGED_SETTING, {"setting_name", settingName, "active", settingValue});
}

void AnalyticsManager::TrackSearch(const std::string& source, const std::string& searchTerm,
                                   bool resultSelected, const std::string& sortBy) {
  TrackWithValues(Names::USER_PERFORM_SEARCH, {{"source", source},
                                               {"search_term", searchTerm},
                                               {"results_selected", TrueOrFalse(resultSelected)},
                                               {"sort_by", sortBy}});
}

// ---- Currency and purchases

void AnalyticsManager::CurrencyGiven(const std::string& currency, int amount) {
  // Checked here because EngagementManager and the platform are told directly: without it they
  // would hear of the currency while our own event is dropped. Purchase and Iap begin with the
  // same check.
  if (!Instance()) return;
  EngagementManager::CurrencyGiven(currency, amount);
  TrackEverywhere(Names::EARN_VIRTUAL_CURRENCY, {{"virtual_currency_name", currency}, {"value", amount}});
}

void AnalyticsManager::Purchase(const std::string& item, const std::string& currency, int cost) {
  if (!Instance()) return;
  EngagementManager::Purchase(item, currency, cost, 1);
  TrackEverywhere(Names::SPEND_VIRTUAL_CURRENCY,
                  {{"virtual_currency_name", currency}, {"value", cost}, {"item_name", item}});
}

void AnalyticsManager::TrackStoreEvent(const std::string& name, const std::string& categoryId,
                                       const std::string& productId, bool isDynamicStore,
                                       const std::string& storeItemId, AnalyticsValues existing) {
  // A caller that leaves out storeItemId still sends store_id, as an empty text. The four pairs
  // are added to existing, whose values win for equal keys.
  TrackEvent(name,
             {"product_id", productId, "category_id", categoryId, "store_id", storeItemId, "is_dynamic_store",
              TrueOrFalse(isDynamicStore)},
             std::move(existing));
}

// Reports through the providers' TrackIap instead of their TrackEvent, so a provider that doesn't
// override it does nothing here. Send takes its values from attached, which is why the facts are
// put there first; it adds the common fields as for other events.
void AnalyticsManager::TrackIAP(const std::string& categoryId, const std::string& productId,
                                const std::string& storeItemId, const PlatformProduct& product) {
  const Ref<AnalyticsManager> self = Instance();
  if (!self) return;
  const std::string amount = fmt::to_string(product.Price);
  const AnalyticsValues facts{{"ps", "venzo_dev"},
                              {"pk", product.Id},
                              {"pn", productId},
                              {"pcc", product.CurrencyCode},
                              {"pq", "1"},
                              {"pp", amount},
                              {"r", amount},
                              {"category_id", categoryId},
                              {"product_id", productId},
                              {"store_item_id", storeItemId}};
  for (const auto& [key, value] : facts) TrackSetEventValue(Names::IAP_REVENUE, key, value);
  self->Send(Names::IAP_REVENUE, [&](IAnalyticsProvider& provider, const AnalyticsValues& values) {
    provider.TrackIap(product, values);
  });
}

void AnalyticsManager::Iap(const std::string& transactionId, const PlatformProduct& product, int quantity,
                           const IapDetails& details) {
  if (!Instance()) return;
  EngagementManager::Iap(product.Id, product.Price, product.CurrencyCode, details);
  // Doubled braces print as single ones, and serialize quotes and escapes the two strings. Product
  // gems_10 in USD with quantity 2 and price 4.99 gives
  // [{"item_id":"gems_10","currency":"USD","quantity":2,"price":4.99}]. The list travels as a
  // text, not as a JSON array.
  const std::string items =
      fmt::format(R"([{{"item_id":{},"currency":{},"quantity":{},"price":{}}}])", serialize(Json(product.Id)),
                  serialize(Json(product.CurrencyCode)), quantity, product.Price);
  TrackEverywhere(Names::PURCHASE, {{"currency", product.CurrencyCode},
                                    {"transaction_id", transactionId},
                                    {"value", product.Price},
                                    {"affiliation", "Google Store"},
                                    {"items", items}});
}

// ---- Features

void AnalyticsManager::TrackClaimBulletinAward(const std::string& bulletinId) {
  TrackWithValues(Names::BULLETINS_CLAIM, {{"bulletin_id", bulletinId}});
}

void AnalyticsManager::TrackTimedClaimable_Claim(const std::string& claimableId) {
  TrackWithValues(Names::TIMED_CLAIMABLE_CLAIM, {{"claimable_id", claimableId}});
}

void AnalyticsManager::TrackFreePackClaimed(const std::string& packId, AnalyticsValues existing) {
  TrackEvent(Names::FREE_PACK_GIVEAWAY_CLAIMED, {"pack_id", packId}, std::move(existing));
}

void AnalyticsManager::TrackCraftingEvent(const std::string& name, const std::string& craftId,
                                          AnalyticsValues existing) {
  // An empty id attaches nothing, existing included; the event then goes out with the common
  // fields and whatever was attached to its name earlier.
  if (!craftId.empty()) TrackEventMetadata(name, {"craft_id", craftId}, std::move(existing));
  TrackEvent(name);
}

void AnalyticsManager::TrackArticleViewed(const std::string& articleId) {
  TrackEvent(Names::ARTICLE_VIEWED_ARTICLE, {"article_id", articleId});
}

void AnalyticsManager::TrackMissions_Viewed(const std::string& missionType) {
  // The type becomes part of the event's name, not a value, so each mission type is an event of
  // its own to the providers and to veto listeners.
  TrackEvent(Names::MISSIONS_HEADER + missionType + Names::VIEWED_SUFFIX);
}

void AnalyticsManager::TrackHomescreen_ArticleViewed(const std::string& articleId, AnalyticsValues existing) {
  TrackEvent(Names::HOME_SCREEN_ARTICLE_VIEW, {"article_id", articleId}, std::move(existing));
}

void AnalyticsManager::TrackHomescreen_StoreProductViewed(const std::string& categoryId,
                                                          const std::string& productId) {
  // No store item is passed, so store_id goes out empty.
  TrackStoreEvent(Names::HOME_SCREEN_STORE_CLICKED_PACK, categoryId, productId, false);
}

void AnalyticsManager::TrackHomescreen_CampaignViewed(const std::string& campaignId,
                                                      AnalyticsValues existing) {
  TrackEvent(Names::HOME_SCREEN_CAMPAIGN_VIEW, {"campaign_id", campaignId}, std::move(existing));
}
}  // namespace Corvid
