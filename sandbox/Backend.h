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
  // Returns at once: the data is opened on another thread, and the first requests wait for it.
  Backend(Settings settings, std::filesystem::path directory);

  // The app's hosts lead there. Requests keep the host that they were meant for.
  int Port() const { return port.Number(); }
  // For requests without a socket, and for tests. Throws what kept it from opening.
  Server& Ready() const { return *opening.get(); }

 private:
  std::shared_future<std::shared_ptr<Server>> opening;
  HttpPort port;
};

}  // namespace Sandbox
