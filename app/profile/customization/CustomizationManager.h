// CustomizationManager: holds the running edition's avatars and titles, and what each profile wears of them.
// A failure is logged and answers nothing; who asked tells the user.
#pragma once
#include <unordered_map>

#include "app/Corvid.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "app/profile/customization/CustomizationOptions.h"
#include "app/profile/customization/ProfileCustomization.h"
#include "engine/base/Singleton.h"

namespace Corvid {
struct RedemptionAcquiredEvent;

class CustomizationManager : public StartupSingleton<CustomizationManager>, public IStartupSystemAsync {
 public:
  using Options = std::shared_ptr<CustomizationOptions>;
  using Customization = std::shared_ptr<ProfileCustomization>;

  static constexpr size_t MaxCustomizations = 50000;

  CustomizationManager();
  Task<bool> StartupAsync() override;

  // When the fetch fails, this answers the options that were held before, if any.
  // None when the fetch was cancelled.
  Task<Options> FetchOptionsAsync(bool forceFetch, std::stop_token token = {});
  // These fetch only when an id isn't known. The answer may still lack that id.
  // The first answers none when the fetch fails, so that it can be repeated.
  Task<Options> FetchOptionsAsync(std::vector<std::string> ids, std::stop_token token = {});
  Task<Options> FetchOptionsAsync(const CustomizationIds& idsByType);
  Task<Options> FetchOptionsAsync(const std::string& id) { return FetchOptionsAsync(std::vector{id}); }
  Task<Options> FetchOptionsAsync(const char*) = delete;  // it would be taken for the flag

  template <class T>
  Task<std::shared_ptr<T>> FetchDefinition(std::string id) {
    const Options options = co_await FetchOptionsAsync(id);
    co_return options ? options->Get<T>(id) : nullptr;
  }
  template <class T>
  Task<std::vector<std::shared_ptr<T>>> FetchDefinitions(std::vector<std::string> ids) {
    const Options options = co_await FetchOptionsAsync(ids);
    co_return options ? options->GetList<T>(ids) : std::vector<std::shared_ptr<T>>();
  }

  // Requests for other users are gathered: all that are made within a second cost one call.
  // None when the call failed, and for a profile that wears nothing: HasFetched tells which.
  Task<Customization> FetchCustomizationAsync(std::string profileId, bool forceFetch = false);
  bool HasFetched(const std::string& profileId) const { return profileCustomizations.contains(profileId); }
  // Keeps what came with a profile or a reward, so that nobody has to wait for it any more.
  void TakeIn(const std::optional<CustomizationData>& data);
  // For when something may have been given to the signed-in user unseen: whoever needs their avatars next
  // fetches them anew.
  void ForgetOwn();
  // Selects an avatar or title for the signed-in user.
  // The app hears of it by ProfileCustomizationUpdatedEvent.
  Task<Customization> SelectCustomization(std::string customizationType, std::string selectionId);

 private:
  using ByProfile = std::unordered_map<std::string, Customization>;

  Task<bool> FetchOptions(std::stop_token token);
  Task<Customization> FetchOwnCustomization();
  Task<Customization> FetchWithNextBatch(std::string profileId);
  Task<> SendQueuedFetchCustomizationRequests();
  // Resolves and caches a customization. `who` begins the warning about an avatar that isn't known.
  Customization Keep(CustomizationData data, std::string_view who);
  void TryDumpCache();

  void OnCustomizationDefinitionsUpdated(const CustomizationDefinitionsUpdatedEvent& event);
  void OnRedemptionAcquired(const RedemptionAcquiredEvent& event);
  void ForgetAll();

  Options customizationOptions;
  ByProfile profileCustomizations;
  std::set<std::string> queuedCustomizationRequests;
  Task<> queuedBatch;  // answers the queued requests
};
}  // namespace Corvid
