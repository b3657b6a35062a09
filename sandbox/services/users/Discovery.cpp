// Discovery: whether the servers are there, and who uses the app right now.
#include "sandbox/Service.h"
#include "sandbox/Times.h"

namespace Sandbox {
namespace {

void Discovery(Service& service) {
  // Maintenance is told before any service is asked, so nothing is left to say.
  service.Get("maintenance_mode", [](Call&) -> json::value { return json::object(); }, Access::Everybody);

  for (const char* path : {"on_app_opened", "on_app_focus"})
    service.Get(path, [](Call& call) -> json::value { return {{"current_ts", TimeText(call.Now())}}; });
}

const ServiceFile DISCOVERY{"discovery", Discovery};

}  // namespace
}  // namespace Sandbox
