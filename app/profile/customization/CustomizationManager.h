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

  // When the fetch fails: those that were held, if any. None when it was cancelled.
  Task<Options> FetchOptionsAsync(bool forceFetch, std::stop_token token = {});
  // These fetch only when an id isn't known, and may still lack it afterwards.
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

  // All other users that are asked for within a second cost one request.
  Task<Customization> FetchCustomizationAsync(std::string profileId, bool forceFetch = false);
  // What came with a profile or a reward: nobody has to wait for that any more.
  void TakeIn(const std::optional<CustomizationData>& data);
  // Something may have been given to the signed-in user unseen: whoever needs theirs next fetches it.
  void ForgetOwn();
  // For the signed-in user. The app hears of it by ProfileCustomizationUpdatedEvent.
  Task<Customization> SelectCustomization(std::string customizationType, std::string selectionId);

 private:
  using ByProfile = std::unordered_map<std::string, Customization>;

  Task<bool> FetchOptions(std::stop_token token);
  Task<Customization> FetchOwnCustomization();
  Task<Customization> FetchWithNextBatch(std::string profileId);
  Task<ByProfile> SendQueuedFetchCustomizationRequests();
  // Resolves and caches it. `who` begins the warning of an avatar that isn't known.
  Customization Keep(CustomizationData data, std::string_view who);
  void TryDumpCache();

  void OnCustomizationDefinitionsUpdated(const CustomizationDefinitionsUpdatedEvent& event);
  void OnRedemptionAcquired(const RedemptionAcquiredEvent& event);
  void ForgetAll();

  Options customizationOptions;
  ByProfile profileCustomizations;
  std::set<std::string> queuedCustomizationRequests;
  Task<ByProfile> queuedBatch;  // answers for those
};
}  // namespace Corvid
