// Pushes: messages wait for their receiver's app, which gets each of them once.
#include "sandbox/Pushes.h"

#include "engine/base/Crypto.h"
#include "sandbox/Service.h"
#include "sandbox/Times.h"

namespace Sandbox {
namespace {

const Collection WAITING_PUSHES{"pushes", {{"profile_id"}, {"place", Kind::Number}}};

Query PushesFor(std::string_view profile) {
  return {.Filter = {{"profile_id", json::string(profile)}},
          .Sorts = json::array{json::object{{"place", true}}}};
}

bool WantsPush(Call& call, std::string_view profile, const std::string& kind) {
  const std::optional<json::object> stored =
      call.All().Get(NOTIFICATION_PREFERENCES, call.Edition(), profile);
  const json::value* isOn =
      stored ? stored->at("notification_settings").as_object().if_contains(kind) : nullptr;
  return !isOn || *isOn != false;
}

json::value DeliverPushes(Call& call) {
  const std::vector<std::string> ids =
      call.All().Find(WAITING_PUSHES, call.Edition(), PushesFor(call.Profile())).Ids;
  json::array pushes = call.ById(WAITING_PUSHES, ids);
  for (const std::string& id : ids) call.All().Delete(WAITING_PUSHES, call.Edition(), id);
  return {{"pushes", std::move(pushes)}};
}

const ServiceFile PUSHES_FILE{"outside", [](Service& service) { service.Post("pushes", DeliverPushes); }};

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
