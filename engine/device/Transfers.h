// Transfers: requests under way over the network, all on one thread of their own that keeps connections open.
#pragma once
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <thread>
#include <vector>

#include "engine/device/Http.h"

namespace Engine::Http {
struct Order {
  std::uint64_t Number = 0;
  Request What;
  std::string Url;        // where it goes
  std::string LocalHost;  // whom it asks for at a port of this machine; empty on the way out
};

class Transfers {
 public:
  // Called on the thread of the transfers, once for each request that wasn't aborted.
  using Finished = std::function<void(std::uint64_t number, Answer answer)>;

  explicit Transfers(Finished finished);
  ~Transfers();  // drops what is under way

  void Start(Order order);
  // May be called from any thread.
  void Abort(std::uint64_t number);

 private:
  class Transfer;
  void Work();
  bool TakeOrders();
  void TellFinished();

  const Finished finished;
  void* const all;  // the library's set of transfers, with their connections
  std::map<std::uint64_t, std::unique_ptr<Transfer>> open;

  std::mutex mutex;  // over the three below
  std::vector<Order> started;
  std::vector<std::uint64_t> aborted;
  bool isEnding = false;

  std::thread thread;
};
}  // namespace Engine::Http
