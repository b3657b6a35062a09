#include "app/services/AnalyticsManager.h"

#include "app/core/config/GameConfig.h"
#include "app/core/device/SystemUtils.h"
#include "app/core/log/AppLog.h"
#include "app/core/log/DebugManager.h"
#include "app/core/storage/VenzoPlayerPrefs.h"
#include "app/profile/ProfileManager.h"
#include "app/services/purchase/IPurchaseService.h"
#include "app/ui/navigation/LayoutContainer.h"
#include "app/ui/navigation/UrlBuilder.h"
#include "engine/base/Time.h"
#include "engine/base/text/DateText.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(AnalyticsManager)

namespace {
constexpr std::string_view LOG_TAG = "analytics";

std::string TrueOrFalse(bool value) {
  return value ? "True" : "False";
}

void AddPairs(AnalyticsValues& values, const AnalyticsManager::Pairs& pairs) {
  for (size_t i = 0; i + 1 < pairs.size(); i += 2) values.emplace(pairs[i], pairs[i + 1]);
}

void TrackBaseEventData(AnalyticsValues& values) {
  values["venzo_user_id"] = VenzoPlayerPrefs::venzoUserId.GetValue();
  values["venzo_profile_id"] = ProfileManager::GetCurrentId();
  values["venzo_device_id"] = SystemUtils::GetDeviceId();
  values["event_time"] = FormatDate(UtcNow(), R"(yyyy-MM-ddTHH:mm:ss.fff\Z)", Culture::Invariant());
  values["app_name"] = GameConfig::GetAppStringUpper();
  values["app_version"] = GameConfig::ApplicationVersion;
  values["os"] = SystemUtils::GetOS();
  values["os_version"] = SystemUtils::GetOsVersion();
}
}  // namespace

Task<bool> AnalyticsManager::StartupAsync() {
  AppLog::Log("Tracking App Start", LOG_TAG);
  LayoutContainer::TabClickedEvent.Add(this,
                                       [](const UrlBuilder& url) { TrackTabClicked(url.GetSceneName()); });
  co_return true;
}

void AnalyticsManager::RegisterAnalyticsProvider(std::shared_ptr<IAnalyticsProvider> provider) {
  m_Providers.push_back(std::move(provider));
}

void AnalyticsManager::TrackEvent(const std::string& name) {
  const Ref<AnalyticsManager> self = Instance();
  if (!self) return;
  if (DebugManager::LogAnalytics)
    AppLog::Log("<color=yellow>[Analytics]</color> Tracking event: " + name, LOG_TAG);
  AnalyticsValues values = std::move(self->attached[name]);
  self->attached.erase(name);
  if (self->m_Providers.empty()) return;
  TrackBaseEventData(values);
  for (const auto& provider : self->m_Providers) provider->TrackEvent(name, values);
}

void AnalyticsManager::TrackEvent(const std::string& name, const Pairs& metadata) {
  TrackEventMetadata(name, metadata);
  TrackEvent(name);
}

void AnalyticsManager::TrackSetEventValue(const std::string& name, const std::string& key,
                                          const std::string& value) {
  if (const Ref<AnalyticsManager> self = Instance()) self->attached[name][key] = value;
}

void AnalyticsManager::TrackEventMetadata(const std::string& name, const Pairs& metadata,
                                          AnalyticsValues existing) {
  AddPairs(existing, metadata);
  std::string entries;
  for (const auto& [key, value] : existing)
    entries += (entries.empty() ? "'" : ",'") + key + "':'" + value + "'";
  TrackSetEventValue(name, "metadata", "{" + entries + "}");
}

AnalyticsValues AnalyticsManager::TrackEventMetadataForCustomEvent(const Pairs& metadata) {
  AnalyticsValues values;
  AddPairs(values, metadata);
  return values;
}

void AnalyticsManager::TrackAppOpen() {
  const Ref<AnalyticsManager> self = Instance();
  if (self && !std::exchange(self->m_IsApplicationOpenTriggered, true)) TrackEvent("app_open");
}

void AnalyticsManager::TrackSignIn(bool success, const std::string& source, const std::string& error) {
  AppLog::Log("Tracking Sign In", LOG_TAG);
  TrackEvent("user.sign_in", {"error", error, "successful", TrueOrFalse(success), "source", source});
}

void AnalyticsManager::TrackSignUp(bool success, const std::string& source, const std::string& error) {
  TrackEvent("user.sign_up", {"error", error, "source", source, "successful", BoolToYesNo(success)});
}

void AnalyticsManager::TrackRegistrationEvent(const std::string& name, AnalyticsValues existing) {
  const bool isFirstRun = !VenzoPlayerPrefs::FtueCompleted.GetValue();
  TrackEventMetadata(name, {"FTUE.Came_From_FTUE", TrueOrFalse(isFirstRun)}, std::move(existing));
  TrackEvent(name);
}

void AnalyticsManager::TrackSearch(const std::string& source, const std::string& searchTerm,
                                   bool resultSelected, const std::string& sortBy) {
  const std::string name = "user.perform_search";
  TrackSetEventValue(name, "source", source);
  TrackSetEventValue(name, "search_term", searchTerm);
  TrackSetEventValue(name, "results_selected", TrueOrFalse(resultSelected));
  TrackSetEventValue(name, "sort_by", sortBy);
  TrackEvent(name);
}

void AnalyticsManager::TrackFTUECompleted() {
  if (VenzoPlayerPrefs::FtueCompleted.GetValue()) return;
  VenzoPlayerPrefs::FtueCompleted.SetValue(true);
  TrackEvent("FTUE.Completed");
}

void AnalyticsManager::CurrencyGiven(const std::string& currency, int amount) {
  TrackEvent("earn_virtual_currency", {"virtual_currency_name", currency, "value", std::to_string(amount)});
}

void AnalyticsManager::Purchase(const std::string& item, const std::string& currency, int cost) {
  TrackEvent("spend_virtual_currency",
             {"virtual_currency_name", currency, "value", std::to_string(cost), "item_name", item});
}

void AnalyticsManager::TrackStoreEvent(const std::string& name, const std::string& categoryId,
                                       const std::string& productId, bool isDynamicStore,
                                       const std::string& storeItemId, AnalyticsValues existing) {
  TrackEventMetadata(name,
                     {"product_id", productId, "category_id", categoryId, "store_id", storeItemId,
                      "is_dynamic_store", TrueOrFalse(isDynamicStore)},
                     std::move(existing));
  TrackEvent(name);
}

void AnalyticsManager::TrackIAP(const std::string& categoryId, const std::string& productId,
                                const std::string& storeItemId, const PlatformProduct& product) {
  const Ref<AnalyticsManager> self = Instance();
  if (!self) return;
  const std::string amount = fmt::to_string(product.Price);
  AnalyticsValues values{{"ps", "venzo_dev"},
                         {"pk", product.Id},
                         {"pn", productId},
                         {"pcc", product.CurrencyCode},
                         {"pq", "1"},
                         {"pp", amount},
                         {"r", amount},
                         {"category_id", categoryId},
                         {"product_id", productId},
                         {"store_item_id", storeItemId}};
  TrackBaseEventData(values);
  for (const auto& provider : self->m_Providers) provider->TrackIap(product, values);
}

void AnalyticsManager::Iap(const std::string& transactionId, const PlatformProduct& product, int quantity) {
  const std::string price = fmt::to_string(product.Price);
  const std::string items =
      fmt::format(R"([{{"item_id":{},"currency":{},"quantity":{},"price":{}}}])", serialize(Json(product.Id)),
                  serialize(Json(product.CurrencyCode)), quantity, price);
  TrackEvent("purchase", {"currency", product.CurrencyCode, "transaction_id", transactionId, "value", price,
                          "affiliation", "Google Store", "items", items});
}

void AnalyticsManager::TrackTabClicked(const std::string& sceneName) {
  if (sceneName.empty())
    return Engine::Log(LogLevel::Warning,
                       "AnalyticsManager: URL is null, could not send TabClicked analytics");
  TrackEvent(sceneName + ".TabClicked");
}
}  // namespace Corvid
