// Gate: what every request must show before a service sees it.
#pragma once
#include "engine/base/text/DateTime.h"
#include "sandbox/Exchange.h"
#include "sandbox/Hosts.h"
#include "sandbox/Switches.h"

namespace Sandbox {

// Checks signature, time stamp, maintenance and the app's version, in this order, and refuses with the first
// that is wrong.
void CheckHeaders(const Request& request, const Address& address, const Settings& settings,
                  const Switches& switches, Engine::DateTime now);

}  // namespace Sandbox
