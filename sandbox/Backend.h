// Backend: the maker's servers in a box, with everything in them. The app's main starts one, unless its
// settings name real servers.
#pragma once
#include <filesystem>
#include <future>
#include <memory>

#include "sandbox/HttpPort.h"
#include "sandbox/Server.h"

namespace Sandbox {

class Backend {
 public:
  // Returns at once: the data are opened on another thread, and the first requests wait for them.
  Backend(Settings settings, std::filesystem::path directory);

  // The port to which the app's hosts lead. Requests keep the host for which they were meant.
  int Port() const { return port.Number(); }
  // The server, for requests without a socket and for tests. Throws what kept it from opening.
  Server& Ready() const { return *opening.get(); }

 private:
  std::shared_future<std::shared_ptr<Server>> opening;
  HttpPort port;
};

}  // namespace Sandbox
