// IConsentService: the outside service that words the privacy choices and keeps a user's consent to each
// category. A platform puts its own in place of the local form.
#pragma once
#include "app/Corvid.h"
#include "app/services/consent/PreferenceCenterData.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class IConsentService {
 public:
  using Parameters = std::vector<std::pair<std::string, std::string>>;
  struct StartResult {
    std::string Error;  // empty when it has started
    bool ShouldShowBanner = false;
  };

  virtual ~IConsentService() = default;

  virtual Task<StartResult> Start(Parameters parameters) = 0;
  // From now on the consent is that of this user.
  virtual void SetDataSubject(const std::string& identifier) = 0;
  // The texts are in the app's present language.
  virtual PreferenceCenterData GetPreferenceCenterData() const = 0;

  // Unset while the user hasn't answered.
  virtual std::optional<bool> GetConsent(const std::string& categoryId) const = 0;
  // A consent counts only once it is saved.
  virtual void SetConsent(const std::string& categoryId, bool isGiven) = 0;
  virtual void SaveChanges() = 0;
  virtual void DiscardChanges() = 0;
  // Accepting or rejecting all is saved at once.
  virtual void AcceptAll() = 0;
  virtual void RejectAll() = 0;

  // Sends what the service still has to tell its own servers.
  virtual void ProcessSendQueue() = 0;

  Engine::Event<const std::string&> Happened;  // tells the name of what has happened
};

struct ConsentServices : Singleton<ConsentServices> {
  ConsentServices();

  std::shared_ptr<IConsentService> Service;
};
}  // namespace Corvid
