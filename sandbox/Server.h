// Server: answers requests, one at a time, each in a transaction of its own.
#pragma once
#include <functional>
#include <memory>
#include <mutex>

#include "sandbox/AnswerMemory.h"
#include "sandbox/Assets.h"
#include "sandbox/Exchange.h"
#include "sandbox/Hosts.h"
#include "sandbox/Switches.h"
#include "sandbox/accounts/Tokens.h"
#include "sandbox/storage/Documents.h"

namespace Sandbox {
class Call;

// What the asset host answers for a path with its query.
// Nothing for an unknown path. Called from many threads.
using AssetHandler = std::function<std::optional<AssetFile>(std::string_view target)>;

class Server {
 public:
  // Opens the data in this directory, or begins them.
  Server(Settings settings, const std::filesystem::path& directory, AssetHandler assets = {});

  // May be called from any thread.
  Answer Handle(const Request& request);

  // Reads or changes data between two requests, all or nothing.
  void Do(const std::function<void(Documents&)>& work);
  // Does what a profile's request could do, for tests and samples: call.Give(bundle, "sample").
  void Do(const Session& who, const std::function<void(Call&)>& work);
  // Changes the switches that faults.json sets too: maintenance, clock, faults.
  void Switch(const std::function<void(Switches&)>& change);
  void Fault(std::string endpoint, FaultKind kind, int times = 1);
  // Signs a profile in without a password.
  TokenSet SignIn(const Session& session);

 private:
  Answer Serve(const Request& request, const Address& address);
  Answer Perform(const Request& request, const Address& address);
  Session WhoActs(const Request& request, const Address& address, bool needsToken);
  Answer ServeAsset(const Request& request) const;
  Engine::DateTime Now() const;

  const Settings settings;
  const AssetHandler assets;
  std::mutex lock;  // over all below
  std::unique_ptr<Database> database;
  Documents documents;
  Switches switches;
  AnswerMemory answers;
};

}  // namespace Sandbox
