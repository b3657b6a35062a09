// LocalEngagementService: the engagement service without servers. It keeps a journal, and serves what
// "remote.json" in the data folder holds, if there is one: for each section of the settings its keys, in
// exact case, and messages. Each of those is shown by its event, once in a run for each user.
//
//   { "UI": { "ServerTimeout": 30 }, "FeatureStates": { "Store": "Off" },
//     "Messages": [{ "event": "app_open", "picture": "https://…", "title": "New sets",
//                    "text": "Have a look.", "button": "Show me", "link": "sets" }] }
#pragma once
#include <set>

#include "app/services/engagement/IEngagementService.h"
#include "app/services/engagement/InAppMessagePopup.h"

namespace Corvid {
class LocalEngagementService final : public IEngagementService,
                                     public std::enable_shared_from_this<LocalEngagementService> {
 public:
  void Init(const Configuration& configuration) override;
  void RefreshUserResourcesAndCampaigns() override;
  const Resource* FindResource(const std::string& name) const override;

  Task<std::string> Identify(std::string id) override;
  std::string GetUserId() const override { return userId; }
  void EnablePushNotifications() override;

  void NamedEvent(const std::string& name, const OrderedMap<std::string, std::string>& values) override;
  void Purchase(const std::string& item, const std::string& currency, int cost, int quantity) override;
  void CurrencyGiven(const std::string& currency, double amount) override;
  void IapGooglePlay(const std::string& productId, double price, const std::string& currency,
                     const IapDetails& details) override;
  void SendQueuedEvents() override {}  // each is written at once

 private:
  void Read(const boost::json::object& sections);
  Task<> ShowAfter(Task<> former, InAppMessage message);

  std::map<std::string, Resource> resources;
  std::vector<InAppMessage> messages;
  std::set<std::pair<std::string, size_t>> shown;  // by user and place in the list
  Task<> lastMessage;
  std::string userId;
};
}  // namespace Corvid
