// Discovery: whether the servers are there, and who uses the app right now.
#include "sandbox/Service.h"

namespace Sandbox {
namespace {

void Discovery(Service& service) {
  // Maintenance is told before any service is asked, so nothing is left to say.
  service.Get("maintenance_mode", [](Call&) -> json::value { return json::object(); }, Access::Everybody);
}

const ServiceFile DISCOVERY{"discovery", Discovery};

}  // namespace
}  // namespace Sandbox
