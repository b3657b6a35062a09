/*
 * Starts the engagement service, tells it who the user is, reports purchases to it and reads
 * remote settings from it. StartupAsync sets things up once, asks for fresh resources and waits a
 * limited time for the first ResourcesUpdated, which sets isReady. Until then the config lookups
 * find nothing, because they all pass through GetResource, which checks that flag.
 */
#include "app/services/engagement/EngagementManager.h"

#include "app/account/UserChanged.h"
#include "app/core/config/GameConfig.h"
#include "app/core/config/IniSettings.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/log/AppLog.h"
#include "app/core/storage/VenzoPlayerPrefs.h"
#include "app/services/engagement/EngagementListeners.h"
#include "app/services/engagement/IEngagementService.h"
#include "engine/base/text/Text.h"
#include "engine/device/Phone.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(EngagementManager)

static IEngagementService& GetEngagementService() {
  // Looked up on each call, so the calls go to whichever service is in place at the time. The
  // listeners added in Init stay with the one that was there then.
  return *EngagementServices::Instance()->Service;
}

// Each edition has a pair for the real servers, "TideProdEngagementAppId", and one for all others,
// "TideDev…".
static IEngagementService::Configuration ServiceCredentials() {
  const bool isProd = GameConfig::GetEnv() == GameConfig::Environment::Prod;
  const std::string prefix = GameConfig::GetBundleString() + (isProd ? "Prod" : "Dev") + "Engagement";
  return {IniSettings::Get(ConfigSection::Application, prefix + "AppId", 0),
          IniSettings::Get(ConfigSection::Application, prefix + "ApiKey", "")};
}

// ---- Start and user

Task<bool> EngagementManager::StartupAsync() {
  // Only the first call sets things up; a later one just refreshes and waits again.
  if (!std::exchange(isStarted, true)) Init();
  GetEngagementService().RefreshUserResourcesAndCampaigns();
  return WaitForEngagementToInitializeAsync();
}

void EngagementManager::Init() {
  IEngagementService& service = GetEngagementService();
  // The listeners are added before service.Init, so that nothing it raises while starting is
  // missed.
  Listen(service.ResourcesUpdated, &EngagementManager::ListenForResourcesUpdated);
  service.MessageShown.Add(EngagementMessageListener::Instance(), &EngagementMessageListener::OnShow);
  service.MessageDismissed.Add(EngagementMessageListener::Instance(), &EngagementMessageListener::OnDismiss);
  service.CustomActionChosen.Add(this, EngagementButtonListener::OnAction);
  service.Init(ServiceCredentials());

  Phone::QuitBegun.Add(this, [] { GetEngagementService().SendQueuedEvents(); });
  GlobalEventDispatcher::Of<UserChanged>().Add(
      this, [this](const UserChanged& user) { Forget(SetUserId(user.ProfileId)); });
  // Identifies the user already stored on the device, since UserChanged tells only of changes from
  // here on. SetUserId ignores an empty id.
  Forget(SetUserId(VenzoPlayerPrefs::p_ProfileId.GetValue()));
}

Task<bool> EngagementManager::WaitForEngagementToInitializeAsync() {
  static constexpr int MOST_CHECKS = 20;
  // Twenty checks a quarter of a second apart make at most about 5 seconds. After that the result
  // is false, but a late update still sets isReady and raises OnEngagementReady.
  for (int check = 0; check < MOST_CHECKS && !isReady; ++check) co_await Delay(0.25, Clock::Real);
  co_return isReady;
}

void EngagementManager::ListenForResourcesUpdated() {
  // OnEngagementReady is raised for the first update only. The flag is set before that, so a
  // listener can read remote values at once.
  if (!std::exchange(isReady, true)) OnEngagementReady.Raise();
}

bool EngagementManager::IsEngagementReady() {
  return Instance() && Instance()->isReady;
}

// Takes the id by value, because the coroutine may still need it when the caller's string is gone.
Task<> EngagementManager::SetUserId(std::string profileId) {
  // The empty check comes first, so an empty id doesn't replace the one remembered. The new id is
  // stored before the wait, so a second call with it meanwhile sends nothing.
  if (profileId.empty() || std::exchange(identified, profileId) == profileId) co_return;
  const std::string error = co_await GetEngagementService().Identify(profileId);
  if (!error.empty()) Engine::Log(LogLevel::Error, "The engagement service didn't take the user: " + error);
}

std::string EngagementManager::GetUserId() {
  return GetEngagementService().GetUserId();
}

void EngagementManager::EnablePushNotifications() {
  GetEngagementService().EnablePushNotifications();
  PlayerPrefRecord<bool>(PUSH_NOTIFICATION_ENABLED_KEY).SetValue(true);
}

// ---- Reports

void EngagementManager::Purchase(const std::string& item, const std::string& currency, int cost,
                                 int quantity) {
  GetEngagementService().Purchase(item, currency, cost, quantity);
}

void EngagementManager::CurrencyGiven(const std::string& currency, double amount) {
  GetEngagementService().CurrencyGiven(currency, amount);
}

void EngagementManager::Iap(const std::string& productId, double price, const std::string& currency,
                            const IapDetails& details) {
  GetEngagementService().IapGooglePlay(productId, price, currency, details);
}

// ---- Remote values

static const IEngagementService::Resource* GetResource(ConfigSection section) {
  if (!EngagementManager::IsEngagementReady()) return nullptr;
  // The section's enum name is also the name of its resource at the service.
  return GetEngagementService().FindResource(std::string(EnumName(section)));
}

static const std::string* FindAttribute(ConfigSection section, std::string_view key) {
  const IEngagementService::Resource* resource = GetResource(section);
  if (!resource) return nullptr;
  const auto attribute = resource->find(key);
  // Points into the service's own resource, so the text should be used at once and not kept.
  return attribute == resource->end() ? nullptr : &attribute->second;
}

std::any EngagementManager::TryGetConfigValue(ConfigSection section, std::string_view key,
                                              const SettingKind& kind) {
  const std::string* text = FindAttribute(section, key);
  // An empty std::any says that there is no remote value, as distinct from a value that is an
  // empty text.
  return text ? kind.Convert(*text) : std::any();
}

std::optional<SettingArray> EngagementManager::TryGetConfigArray(ConfigSection section, std::string_view key,
                                                                 const SettingKind& kind) {
  const std::string* text = FindAttribute(section, key);
  if (!text) return std::nullopt;
  // An empty text or "null" is a remote value too, namely an empty list; nullopt would say that
  // there is none.
  if (text->empty() || SameText(*text, "null")) return SettingArray();
  // A proper JSON array such as [1, 2] is taken apart here, and each element is turned into text
  // before kind converts it.
  if (const std::optional<Json> list = ParseJson(*text); list && list->is_array()) {
    std::vector<std::string> elements;
    std::ranges::transform(list->get_array(), std::back_inserter(elements), IEngagementService::TextOf);
    return kind.ConvertEach(elements);
  }
  // Something like [a, b] is no valid JSON but still has the look of a list, so the setting's kind
  // parses the raw text. A plain 5 is neither, and is logged and treated as if there were no
  // value.
  if (text->starts_with('[')) return kind.ConvertList(*text);
  AppLog::LogError(fmt::format("Cannot convert value '{}' to type: list", *text));
  return std::nullopt;
}

std::vector<std::string> EngagementManager::GetConfigKeys(ConfigSection section) {
  const IEngagementService::Resource* resource = GetResource(section);
  if (!resource) return {};
  const auto keys = *resource | std::views::keys;
  // Copies the keys, so the caller's list doesn't depend on the service's resource.
  return {keys.begin(), keys.end()};
}
}  // namespace Corvid
