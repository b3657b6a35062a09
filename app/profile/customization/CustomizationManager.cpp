/*
 * Caches the definitions and, by profile id, what profiles wear. Definitions are fetched first,
 * because Keep resolves each arriving customization against them before it stores it. The
 * signed-in user's record is asked for at once, while those of others wait in a queue that one
 * delayed call empties. A null stored for a profile means that the server was asked and had
 * nothing, whereas a missing entry means that nothing is known. Events amend the definitions,
 * replace or drop single entries, or clear both caches when the user changes.
 */
#include "app/profile/customization/CustomizationManager.h"

#include <fmt/format.h>

#include "app/account/UserChanged.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/log/AppLog.h"
#include "app/profile/ProfileManager.h"
#include "app/profile/customization/CustomizationService.h"
#include "app/rewards/RedemptionEvents.h"

namespace Corvid {
// Counted from the first request in the queue: those at 0 and 0.9 seconds share a call, and one at
// 1.2 starts the next batch.
static constexpr double BATCH_SECONDS = 1;

CustomizationManager::CustomizationManager() {
  Listen(GlobalEventDispatcher::Of<CustomizationDefinitionsUpdatedEvent>(),
         &CustomizationManager::OnCustomizationDefinitionsUpdated);
  Listen(GlobalEventDispatcher::Of<RedemptionAcquiredEvent>(), &CustomizationManager::OnRedemptionAcquired);
  Listen(GlobalEventDispatcher::Of<UserChanged>(), &CustomizationManager::ForgetAll);
}

Task<bool> CustomizationManager::StartupAsync() {
  return FetchOptions({});
}

// The known customizations may be another edition's. Whoever needs them next fetches them.
void CustomizationManager::ForgetAll() {
  customizationOptions = nullptr;
  profileCustomizations.clear();
}

// ---- Definitions

Task<bool> CustomizationManager::FetchOptions(std::stop_token token) {
  const Options fetched = co_await CustomizationService::Instance()->FetchDefinitions(token);
  // Replaced only on success, so a failed fetch leaves the former definitions in use. Those who
  // hold the former pointer keep their set.
  if (fetched) customizationOptions = fetched;
  co_return fetched != nullptr;
}

Task<CustomizationManager::Options> CustomizationManager::FetchOptionsAsync(bool forceFetch,
                                                                            std::stop_token token) {
  if (customizationOptions && !forceFetch) co_return customizationOptions;
  co_await FetchOptions(token);
  co_return token.stop_requested() ? nullptr : customizationOptions;
}

Task<CustomizationManager::Options> CustomizationManager::FetchOptionsAsync(std::vector<std::string> ids,
                                                                            std::stop_token token) {
  // An empty list counts as known once there are options, and costs no call.
  const bool isKnown = customizationOptions && customizationOptions->HasCustomizationsDefinitions(ids);
  co_return isKnown || co_await FetchOptions(token) ? customizationOptions : nullptr;
}

Task<CustomizationManager::Options> CustomizationManager::FetchOptionsAsync(
    const CustomizationIds& idsByType) {
  // Without any options the flag is false, yet the callee fetches all the same because it has
  // nothing to answer with.
  return FetchOptionsAsync(customizationOptions &&
                           !customizationOptions->HasCustomizationsDefinitions(idsByType));
}

void CustomizationManager::OnCustomizationDefinitionsUpdated(
    const CustomizationDefinitionsUpdatedEvent& event) {
  // Before the first fetch these are dropped. Options made of these few would be taken for the
  // full set, and FetchOptionsAsync(false) would no longer fetch.
  if (customizationOptions) customizationOptions->Update(event.Data);
}

// ---- What profiles wear

Task<CustomizationManager::Customization> CustomizationManager::FetchCustomizationAsync(std::string profileId,
                                                                                        bool forceFetch) {
  if (profileId.empty()) {
    AppLog::LogWarning(
        "CustomizationManager.FetchCustomizations : Invalid profileId or callback! profileId=");
    co_return nullptr;
  }
  // Done before the look-up, so that the cache is trimmed whether or not this profile is in it.
  TryDumpCache();
  // A stored null is an answer too, and saves asking again for a profile that has nothing.
  if (!forceFetch && profileCustomizations.contains(profileId)) co_return profileCustomizations.at(profileId);
  co_return co_await (profileId == ProfileManager::GetCurrentId() ? FetchOwnCustomization()
                                                                  : FetchWithNextBatch(profileId));
}

Task<CustomizationManager::Customization> CustomizationManager::FetchOwnCustomization() {
  // Keep needs the definitions to resolve the avatar, so without them the customization isn't even
  // asked for.
  if (!co_await FetchOptionsAsync(false)) co_return nullptr;
  const std::optional<CustomizationData> data =
      co_await CustomizationService::Instance()->FetchCreateCustomization();
  co_return data ? Keep(*data, "HandleFetchCustomizations") : nullptr;
}

Task<CustomizationManager::Customization> CustomizationManager::FetchWithNextBatch(std::string profileId) {
  // Only the first request starts a batch; later ones join it. The batch begins with a delay, so
  // the id inserted below is in the queue when it is taken.
  if (queuedCustomizationRequests.empty()) queuedBatch = SendQueuedFetchCustomizationRequests();
  queuedCustomizationRequests.insert(profileId);
  co_await queuedBatch;
  // After a failed call this is whatever was held before, which matters for a forced fetch.
  co_return HasFetched(profileId) ? profileCustomizations.at(profileId) : nullptr;
}

Task<> CustomizationManager::SendQueuedFetchCustomizationRequests() {
  co_await Delay(BATCH_SECONDS);
  // Taking the queue empties it before the next wait. A request made during the call then starts a
  // batch of its own instead of joining one whose ids are already fixed.
  const std::set<std::string> profileIds = std::exchange(queuedCustomizationRequests, {});
  if (!co_await FetchOptionsAsync(false)) co_return;
  const auto fetched =
      co_await CustomizationService::Instance()->FetchCustomizations({profileIds.begin(), profileIds.end()});
  if (!fetched || fetched->empty())
    AppLog::LogWarning(
        "CustomizationManager.HandleFetchCustomizations : no data returned! calling callbacks");
  // An empty list goes on, since it is an answer: each of these profiles has nothing. A failed
  // call stores nothing, so the next request tries again.
  if (!fetched) co_return;
  // Asked for "a" and "b" and told only of "a", this leaves null for "b", and HasFetched("b") is
  // true. An id that has an entry already keeps it.
  for (const std::string& id : profileIds) profileCustomizations.try_emplace(id);
  for (const CustomizationData& data : *fetched) Keep(data, "HandleFetchCustomizations");
}

Task<CustomizationManager::Customization> CustomizationManager::SelectCustomization(
    std::string customizationType, std::string selectionId) {
  co_await FetchOptionsAsync(false);
  const std::optional<CustomizationData> data =
      co_await CustomizationService::Instance()->SelectCustomization(customizationType, selectionId);
  // Without an answer the server may have the choice or not, so what it holds is shown.
  const Customization worn =
      data ? Keep(*data, "HandleSelectionCustomization") : co_await FetchOwnCustomization();
  // The cache and the profile both have the new choice before the event goes out, so listeners can
  // read it from either.
  if (data) ProfileManager::GetCurrent()->SetCustomization(*data);
  if (worn) GlobalEventDispatcher::Dispatch(ProfileCustomizationUpdatedEvent{worn});
  // If the reply was lost but the renewed record wears the chosen avatar id, the selection counts
  // as done. Otherwise the caller gets none, even though the event has told of what is worn.
  co_return data || (worn && worn->GetAvatarId() == selectionId) ? worn : nullptr;
}

void CustomizationManager::OnRedemptionAcquired(const RedemptionAcquiredEvent& event) {
  TakeIn(event.CustomizationData);
}

// A customization that can't be shown as it came is fetched by whoever needs it next.
void CustomizationManager::TakeIn(const std::optional<CustomizationData>& data) {
  if (!data || data->Id.empty()) return;
  // A title that is named but came without its definition has no text to show.
  const bool lacksTitles = !data->UserTitle1.empty() && data->UserTitle1Definition.empty();
  // The old entry is erased rather than kept, as it is out of date once this data has come.
  if (customizationOptions && !lacksTitles)
    Keep(*data, "OnCustomizationInstancesUpdated");
  else
    profileCustomizations.erase(data->ProfileId);
}

void CustomizationManager::ForgetOwn() {
  profileCustomizations.erase(ProfileManager::GetCurrentId());
}

CustomizationManager::Customization CustomizationManager::Keep(CustomizationData data, std::string_view who) {
  const auto customization = std::make_shared<ProfileCustomization>(std::move(data));
  // A failure only warns. The customization is stored and answered all the same.
  if (!customization->Init(customizationOptions))
    AppLog::LogWarning(
        fmt::format("CustomizationManager.{} : customization failed init! data.Id={} data.ProfileId={}", who,
                    customization->Data.Id, customization->GetProfileId()));
  return profileCustomizations[customization->GetProfileId()] = customization;
}

void CustomizationManager::TryDumpCache() {
  // At 50000 entries nothing happens; at 50001 all go. Customizations still held elsewhere live on
  // through their shared pointers.
  if (profileCustomizations.size() > MaxCustomizations) profileCustomizations.clear();
}
}  // namespace Corvid
