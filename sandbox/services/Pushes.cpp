// Pushes: messages wait for their receiver's app, which gets each of them once.
#include "sandbox/Pushes.h"

#include "engine/base/Crypto.h"
#include "sandbox/Service.h"
#include "sandbox/Times.h"
#include "sandbox/world/Trades.h"

namespace Sandbox {
namespace {

// Keeps messages for collectors as rows until their app asks for them. Call::Push adds a row if
// the receiver wants that kind of message, and DeliverPushes hands out the rows in the order of
// their place and deletes them. Wishes are checked when a message is added, so switching a kind
// off later doesn't remove what already waits. The settings behind this are read and changed by
// the notification preference calls, where a kind without an entry counts as switched on.
const Collection WAITING_PUSHES{"pushes", {{"profile_id"}, {"place", Kind::Number}}};

Query PushesFor(std::string_view profile) {
  return {.Filter = {{"profile_id", json::string(profile)}},
          .Sorts = json::array{json::object{{"place", true}}}};
}

// Only a stored false switches a kind off. Without a row, or with a row that lacks this kind, the
// answer is yes, so a newly added kind starts switched on.
bool WantsPush(Call& call, std::string_view profile, const std::string& kind) {
  const std::optional<json::object> stored =
      call.All().Get(NOTIFICATION_PREFERENCES, call.Edition(), profile);
  const json::value* isOn =
      stored ? stored->at("notification_settings").as_object().if_contains(kind) : nullptr;
  return !isOn || *isOn != false;
}

// Who was away for long doesn't hear of offers that have ended.
bool IsOutdated(const json::value& push, Engine::DateTime now) {
  // Other kinds never grow old. An offer is outdated from the very moment its time to answer is
  // up, not just after it.
  return push.at("kind").as_string() == Engine::EnumName(PushKind::trade_received) &&
         TimeOf(push.at("created_at")) + Engine::TimeSpan::FromHours(HOURS_TO_ANSWER) <= now;
}

bool SaySame(const json::value& push, const json::value& other) {
  // Kind and time are left out, so two messages sent at different times can still be the same.
  return std::ranges::all_of(std::array{"title", "body", "deeplink"},
                             [&](const char* part) { return push.at(part) == other.at(part); });
}

// Of several messages that say the same, one is enough.
json::value DeliverPushes(Call& call) {
  // These ids are kept for the deletion below, which therefore also removes messages that were
  // outdated or repeated and not handed out.
  const std::vector<std::string> ids =
      call.All().Find(WAITING_PUSHES, call.Edition(), PushesFor(call.Profile())).Ids;
  json::array pushes;
  for (const json::value& push : call.ById(WAITING_PUSHES, ids)) {
    const auto saysSame = [&](const json::value& other) { return SaySame(push, other); };
    // Compared with those already chosen, so the earliest of several equal messages stays, in its
    // place. An outdated one is never chosen, and so can't hide a later one.
    if (!IsOutdated(push, call.Now()) && std::ranges::none_of(pushes, saysSame)) pushes.push_back(push);
  }
  for (const std::string& id : ids) call.All().Delete(WAITING_PUSHES, call.Edition(), id);
  return {{"pushes", std::move(pushes)}};
}

const ServiceFile PUSHES_FILE{"outside", [](Service& service) { service.Post("pushes", DeliverPushes); }};

// ---- What about, and where to

const Collection PUSH_DEVICES{"push_devices", {{"profile_id"}}, {.Owner = "profile_id"}};

json::object PreferencesOf(Call& call) {
  json::object settings;
  // Goes through all kinds instead of the stored row, so the answer is complete even for a profile
  // that never changed a setting.
  for (const PushKind kind : Engine::EnumValues<PushKind>()) {
    const std::string name = Engine::EnumName(kind);
    settings[name] = WantsPush(call, call.Profile(), name);
  }
  return settings;
}

json::value RegisterDevice(Call& call) {
  // The device is the key and the profile only a field, so one collector can have several devices.
  call.Put(PUSH_DEVICES,
           {{"id", call.Text("device_id")}, {"profile_id", call.Profile()}, {"token", call.Text("token")}});
  return {{"registered", true}};
}

json::value TellPreferences(Call& call) {
  return {
      {"notification_preference", {{"id", call.Profile()}, {"notification_settings", PreferencesOf(call)}}}};
}

json::value ChangePreferences(Call& call) {
  // Starting from the full settings leaves kinds that the request doesn't name as they were. Names
  // that are no kind, and values other than true or false, are passed over without a refusal.
  json::object settings = PreferencesOf(call);
  const json::value* const asked = call.Body().if_contains("settings");
  if (asked && asked->is_object())
    for (const auto& [kind, isOn] : asked->get_object())
      if (isOn.is_bool() && settings.contains(kind)) settings[kind] = isOn;
  call.Put(NOTIFICATION_PREFERENCES,
           {{"id", call.Profile()}, {"notification_settings", std::move(settings)}});
  return {{"count", 1}};
}

void FillNotificationPreferences(Service& service) {
  service.Post("notification_preferences/register", RegisterDevice);
  service.Get("notification_preferences/get_notification_settings", TellPreferences);
  service.Post("notification_preferences/update_settings", ChangePreferences);
}

const ServiceFile NOTIFICATION_PREFERENCES_FILE{"users", FillNotificationPreferences};

}  // namespace

void Call::Push(std::string_view profile, PushKind kind, const PushMessage& message) {
  const std::string name = Engine::EnumName(kind);
  if (!WantsPush(*this, profile, name)) return;
  Put(WAITING_PUSHES, {{"id", Engine::NewGuid()},
                       {"profile_id", json::string(profile)},
                       {"place", Count(WAITING_PUSHES, PushesFor(profile))},
                       {"created_at", TimeText(now)},
                       {"kind", name},
                       {"title", message.Title},
                       {"body", message.Body},
                       {"deeplink", message.DeepLink}});
}

}  // namespace Sandbox
