/*
 * Turns calls that name an event into reports to the registered providers. Values are first
 * gathered under the event's name in attached; Send then adds the common fields, takes the whole
 * entry out and passes it to one provider after another. A value must be attached before its event
 * is sent, or it waits for the next event of that name. TrackEvent and TrackSetEventValue look up
 * the instance on each call and do nothing while there is none.
 */
#include "app/services/AnalyticsManager.h"

#include "app/core/config/GameConfig.h"
#include "app/core/device/SystemUtils.h"
#include "app/core/log/AppLog.h"
#include "app/core/log/DebugManager.h"
#include "app/core/storage/VenzoPlayerPrefs.h"
#include "app/profile/ProfileManager.h"
#include "app/services/attribution/AttributionAnalyticsProvider.h"
#include "app/services/engagement/EngagementAnalyticsProvider.h"
#include "app/services/native/VenzoNative.h"
#include "app/ui/navigation/LayoutContainer.h"
#include "app/ui/navigation/UrlBuilder.h"
#include "engine/base/Time.h"
#include "engine/base/text/DateText.h"
#include "engine/device/Phone.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(AnalyticsManager)

static void AddPairs(AnalyticsValues& values, const AnalyticsManager::Pairs& pairs) {
  // The test on i + 1 leaves out a last key that has no value: five texts give two pairs. An entry
  // already in values stays as it is, since emplace doesn't overwrite.
  for (size_t i = 0; i + 1 < pairs.size(); i += 2) values.emplace(pairs[i], pairs[i + 1]);
}

void AnalyticsManager::OnCreated() {
  using namespace AnalyticsConstants;
  RegisterAnalyticsProvider(std::make_shared<AttributionAnalyticsProvider>());
  RegisterAnalyticsProvider(std::make_shared<EngagementAnalyticsProvider>());
  LayoutContainer::TabClickedEvent.Add(this,
                                       [](const UrlBuilder& url) { TrackTabClicked(url.GetSceneName()); });
  Phone::PauseChanged.Add(this,
                          [](bool isPaused) { TrackEvent(isPaused ? APP_BACKGROUNDED : APP_FOREGROUNDED); });
  Phone::QuitBegun.Add(this, [] { TrackEvent(APP_CLOSED); });
}

Task<bool> AnalyticsManager::StartupAsync() {
  AppLog::Log("Tracking App Start", LOG_TAG);
  co_return true;
}

void AnalyticsManager::RegisterAnalyticsProvider(std::shared_ptr<IAnalyticsProvider> provider) {
  // Setup comes first: if it throws, the provider isn't in the list and gets no events.
  provider->Setup();
  m_Providers.push_back(std::move(provider));
}

bool AnalyticsManager::AllowEvent(const std::string& name) {
  return AllowAnalyticsVeto.ShouldAllowEvent({{}, name});
}

void AnalyticsManager::TrackEvent(const std::string& name) {
  const Ref<AnalyticsManager> self = Instance();
  if (!self || !AllowEvent(name)) return;
  if (DebugManager::LogAnalytics)
    AppLog::Log("<color=yellow>[Analytics]</color> Tracking event: " + name, LOG_TAG);
  self->Send(name, [&](IAnalyticsProvider& provider, const AnalyticsValues& values) {
    provider.TrackEvent(name, values);
  });
}

void AnalyticsManager::Send(const std::string& name,
                            const std::function<void(IAnalyticsProvider&, const AnalyticsValues&)>& report) {
  // The common fields go in last and by assignment, so they replace a value that a caller attached
  // under the same key.
  TrackBaseEventData(name);
  // The entry leaves the map before the providers run: the next event of this name starts empty,
  // and a value that a provider attaches meanwhile belongs to that next event.
  const AnalyticsValues values = std::move(attached[name]);
  attached.erase(name);
  for (const auto& provider : m_Providers) {
    try {
      report(*provider, values);
    } catch (const std::exception& error) {
      AppLog::LogError(fmt::format("Reporting {} failed: {}", name, error.what()));
    }
  }
}

void AnalyticsManager::TrackBaseEventData(const std::string& name) {
  using namespace AnalyticsConstants;
  const std::pair<Name, std::string> fields[] = {
      {USER_ID, VenzoPlayerPrefs::venzoUserId.GetValue()},
      {PROFILE_ID, ProfileManager::GetCurrentId()},
      {DEVICE_ID, SystemUtils::GetDeviceId()},
      {EVENT_TIME, FormatDate(UtcNow(), R"(yyyy-MM-ddTHH:mm:ss.fff\Z)", Culture::Invariant())},
      {APP_NAME, GameConfig::GetAppStringUpper()},
      {APP_VERSION, GameConfig::ApplicationVersion},
      {OS, SystemUtils::GetOS()},
      {OS_VERSION, std::to_string(VenzoNative::GetAndroidOSVersion())}};
  // Going through TrackSetEventValue asks the veto again for each of the eight fields, on top of
  // the check in TrackEvent.
  for (const auto& [key, value] : fields) TrackSetEventValue(name, key, value);
}

void AnalyticsManager::TrackEvent(const std::string& name, const Pairs& metadata, AnalyticsValues existing) {
  TrackEventMetadata(name, metadata, std::move(existing));
  TrackEvent(name);
}

void AnalyticsManager::TrackSetEventValue(const std::string& name, const std::string& key,
                                          const std::string& value) {
  const Ref<AnalyticsManager> self = Instance();
  if (!self || !AllowEvent(name)) return;
  if (DebugManager::LogAnalytics)
    AppLog::Log("<color=yellow>[Analytics]</color> TrackingSetEventValue: " + name, LOG_TAG);
  self->attached[name][key] = value;
}

void AnalyticsManager::TrackEventMetadata(const std::string& name, const Pairs& metadata,
                                          AnalyticsValues existing) {
  // Adding to existing lets its values win: existing a=1 with the metadata a, 2, b, 3 gives
  // 'a':'1' and 'b':'3'.
  AddPairs(existing, metadata);
  std::string entries;
  for (const auto& [key, value] : existing)
    entries += (entries.empty() ? "'" : ",'") + key + "':'" + value + "'";
  // All pairs travel as one text under a single key, so a second call for the same name replaces
  // the metadata of the first if the event wasn't sent in between. No pairs give {}.
  TrackSetEventValue(name, AnalyticsConstants::METADATA, "{" + entries + "}");
}

AnalyticsValues AnalyticsManager::TrackEventMetadataForCustomEvent(const Pairs& metadata) {
  AnalyticsValues values;
  AddPairs(values, metadata);
  return values;
}
}  // namespace Corvid
