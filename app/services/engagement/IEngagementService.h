// IEngagementService: the outside service that hears what the user does and buys, serves remote values, and
// shows messages within the app. A platform puts its own in place of the local form.
#pragma once
#include <boost/json/serialize.hpp>
#include <map>

#include "app/Corvid.h"
#include "app/services/engagement/IapDetails.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class IEngagementService {
 public:
  using Resource = std::map<std::string, std::string, std::less<>>;
  struct Configuration {
    int AppId = 0;
    std::string ApiKey;
    std::string AppStore = "google", Stack = "EU";
  };

  // The service takes all values as texts.
  static std::string TextOf(const boost::json::value& value) {
    return value.is_string() ? std::string(value.get_string()) : serialize(value);
  }

  virtual ~IEngagementService() = default;
  virtual void Init(const Configuration& configuration) = 0;
  // `ResourcesUpdated` follows, sooner or later.
  virtual void RefreshUserResourcesAndCampaigns() = 0;
  // Null when there is no resource of this name.
  virtual const Resource* FindResource(const std::string& name) const = 0;

  // Answers what went wrong. Empty after a success.
  virtual Task<std::string> Identify(std::string userId) = 0;
  virtual std::string GetUserId() const = 0;
  virtual void EnablePushNotifications() = 0;

  virtual void NamedEvent(const std::string& name, const OrderedMap<std::string, std::string>& values) = 0;
  virtual void Purchase(const std::string& item, const std::string& currency, int cost, int quantity) = 0;
  virtual void CurrencyGiven(const std::string& currency, double amount) = 0;
  virtual void IapGooglePlay(const std::string& productId, double price, const std::string& currency,
                             const IapDetails& details) = 0;
  virtual void SendQueuedEvents() = 0;

  Engine::Event<> ResourcesUpdated;
  Engine::Event<> MessageShown, MessageDismissed;
  Engine::Event<const std::string&> CustomActionChosen;  // by a message's button
};

struct EngagementServices : Singleton<EngagementServices> {
  EngagementServices();

  std::shared_ptr<IEngagementService> Service;
};
}  // namespace Corvid
