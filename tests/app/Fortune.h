// Fortune: the balances and cards of a collector, as the sandbox keeps them and as its ledger adds up.
#pragma once
#include <cstdint>
#include <map>
#include <string>

namespace Sandbox {
class Server;
struct Session;
}  // namespace Sandbox

namespace Corvid {
// By balance ("coins") or card id, without zeros.
using Fortune = std::map<std::string, std::int64_t>;

// What they have.
Fortune GetFortune(Sandbox::Server& server, const Sandbox::Session& who);
// What all that came in and went out leaves.
Fortune AddUpLedger(Sandbox::Server& server, const Sandbox::Session& who);
// What they have beyond that: what they began with. It is the same at all times.
Fortune GetUnaccounted(Sandbox::Server& server, const Sandbox::Session& who);
}  // namespace Corvid
