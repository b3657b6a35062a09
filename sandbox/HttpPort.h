// HttpPort: answers over HTTP on a port of this machine that nobody else can reach.
#pragma once
#include <functional>
#include <memory>

#include "sandbox/Exchange.h"

namespace Sandbox {

class HttpPort {
 public:
  using Handler = std::function<Answer(const Request&)>;

  // The port is open when this returns. The handler is called from several threads.
  explicit HttpPort(Handler handler);
  // Closes all connections, and waits for handlers that still run.
  ~HttpPort();

  int Number() const;
  // How many answers of all ports are late or never come, since a fault asked for it.
  static int CountHeld();

 private:
  class Listener;
  std::unique_ptr<Listener> listener;
};

}  // namespace Sandbox
