/*
 * Stands in for the engagement service on the device itself: calls go to a journal, and settings
 * and messages come from a file. A refresh reads the file into resources and messages, then raises
 * ResourcesUpdated. A named event looks for messages with that trigger and queues them, so that
 * each waits for the one before it. The user id set by Identify decides who has had which message,
 * and whether a queued one may still be shown.
 */
#include "app/services/engagement/LocalEngagementService.h"

#include "app/core/log/AppLog.h"
#include "app/services/LocalServices.h"
#include "app/services/ServiceJournal.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/base/records/Record.h"
#include "engine/device/Files.h"

namespace Corvid {
static constexpr const char* RESOURCES_FILE = "remote.json";
static constexpr ServiceJournal ENGAGEMENT_JOURNAL("engagement");

// Defined here, so that the header needn't know the local service.
EngagementServices::EngagementServices() : Service(std::make_shared<LocalEngagementService>()) {}

void LocalEngagementService::Init(const Configuration& configuration) {
  ENGAGEMENT_JOURNAL.Write(
      "init",
      {{"app", configuration.AppId}, {"store", configuration.AppStore}, {"stack", configuration.Stack}});
}

void LocalEngagementService::RefreshUserResourcesAndCampaigns() {
  // A file that can't be read counts as an empty object: no resources, no messages and no error.
  // Content that isn't a JSON object is logged, and leaves what an earlier refresh has read in
  // place.
  const std::optional<Json> sections = ParseJson(Files::Read(RESOURCES_FILE).value_or("{}"));
  if (sections && sections->is_object())
    Read(sections->get_object());
  else
    AppLog::LogError(fmt::format("{} is no JSON object: the built-in settings hold", RESOURCES_FILE),
                     AppLogTag::APPLOGTAG_ENGAGEMENT);
  // Raised after a failed read too, as whoever asked for the refresh waits for it. It comes within
  // the call, so listeners must be added beforehand.
  ResourcesUpdated.Raise();
}

void LocalEngagementService::Read(const boost::json::object& sections) {
  resources.clear();
  for (const auto& [name, attributes] : sections) {
    // This also passes over "Messages", which is a list and is read below.
    if (!attributes.is_object()) continue;
    // Values become texts: "ServerTimeout": 30 in "UI" is kept as "30". A section without keys
    // gets no entry, so FindResource answers null for it.
    for (const auto& [key, value] : attributes.get_object())
      resources[std::string(name)][std::string(key)] = TextOf(value);
  }
  // Cleared before the early return, so a file without a list of messages leaves none of the old
  // ones.
  messages.clear();
  const Json* listed = sections.if_contains("Messages");
  if (!listed || !listed->is_array()) return;
  for (const Json& entry : listed->get_array())
    if (const std::optional<InAppMessage> message = ReadJson<InAppMessage>(entry))
      messages.push_back(*message);
}

// The pointer leads into the map, and the next refresh that succeeds clears that. Don't keep it.
const IEngagementService::Resource* LocalEngagementService::FindResource(const std::string& name) const {
  const auto resource = resources.find(name);
  return resource == resources.end() ? nullptr : &resource->second;
}

Task<std::string> LocalEngagementService::Identify(std::string id) {
  userId = std::move(id);
  ENGAGEMENT_JOURNAL.Write("identify", {{"user", userId}});
  co_return "";
}

void LocalEngagementService::EnablePushNotifications() {
  ENGAGEMENT_JOURNAL.Write("enable_push");
}

void LocalEngagementService::NamedEvent(const std::string& name,
                                        const OrderedMap<std::string, std::string>& values) {
  ENGAGEMENT_JOURNAL.Write("event", {{"name", name}, {"values", ServiceJournal::Of(values)}});
  // emplace succeeds only for a new pair of user and place, which is what keeps a message from
  // being queued twice. The pair is recorded on queueing, so a message that ShowAfter drops isn't
  // tried again for this user. A refresh doesn't reset the pairs.
  for (size_t i = 0; i < messages.size(); ++i)
    if (messages[i].Trigger == name && shown.emplace(userId, i).second)
      lastMessage = ShowAfter(lastMessage, messages[i]);
}

// The message is taken by value because a refresh may clear the list while this waits.
Task<> LocalEngagementService::ShowAfter(Task<> former, InAppMessage message) {
  const std::string reader = userId;
  co_await NextFrame();  // not inside whatever has reported
  if (!former.IsDone()) co_await former;
  // Time may have passed since the event. A message meant for a former user, or one that would
  // come up over something that covers the app, is dropped.
  if (reader != userId || PopupManager::IsAppCovered()) co_return;
  MessageShown.Raise();
  const bool isChosen = co_await LocalServices::Show<InAppMessagePopup>("services/Message")->Present(message);
  // Raised before the link is passed on, so listeners know that the message is gone when they act
  // on it.
  MessageDismissed.Raise();
  if (isChosen && !message.Link.empty()) CustomActionChosen.Raise(message.Link);
}

void LocalEngagementService::Purchase(const std::string& item, const std::string& currency, int cost,
                                      int quantity) {
  ENGAGEMENT_JOURNAL.Write("purchase",
                           {{"item", item}, {"currency", currency}, {"cost", cost}, {"quantity", quantity}});
}

void LocalEngagementService::CurrencyGiven(const std::string& currency, double amount) {
  ENGAGEMENT_JOURNAL.Write("currency_given", {{"currency", currency}, {"amount", fmt::to_string(amount)}});
}

void LocalEngagementService::IapGooglePlay(const std::string& productId, double price,
                                           const std::string& currency, const IapDetails& details) {
  boost::json::array rewards;
  if (details.Rewards)
    for (const auto& [name, quantity, type] : details.Rewards->Entries)
      rewards.push_back(boost::json::object{{"name", name}, {"quantity", quantity}, {"type", type}});
  // Of the receipt only the presence of a signature is written, never its contents. Without
  // rewards the list is empty.
  ENGAGEMENT_JOURNAL.Write("iap", {{"product", productId},
                                   {"price", fmt::to_string(price)},
                                   {"currency", currency},
                                   {"rewards", rewards},
                                   {"signed", !details.DataSignature.empty()}});
}
}  // namespace Corvid
