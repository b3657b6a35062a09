// Network: how this machine carries requests: over the net, to a port of its own, or to a function.
#pragma once
#include <cstdint>
#include <map>
#include <variant>

#include "engine/device/Http.h"
#include "engine/device/Transfers.h"

namespace Engine::Http {
// Answers a request that is never sent.
Task<Answer> Refuse(std::string address, std::string why);

using Handler = std::function<Task<Answer>(Request)>;

class Network final : public Carrier {
 public:
  Network();

  void Lead(std::string host, std::variant<int, Handler> to);
  Task<Answer> Send(Request request, std::stop_token token) override;
  bool IsOnline() override;
  int CountCarried() const { return int(askers.size()); }

 private:
  struct Route {
    std::string Host;
    std::variant<int, Handler> To;
  };
  // Somebody who waits for an answer, and may lose interest.
  struct Asker {
    template <class Function>
    Asker(std::stop_token token, Function abort) : OnStop(std::move(token), std::move(abort)) {}
    Completion<Answer> Reply{nullptr};
    std::stop_callback<std::function<void()>> OnStop;
  };

  const Route* FindRoute(std::string_view host) const;
  Task<Answer> Carry(Request request, std::string url, std::string localHost, std::stop_token token);
  void Finish(std::uint64_t number, Answer answer);

  std::vector<Route> routes;
  std::uint64_t lastNumber = 0;
  Transfers transfers;
  std::map<std::uint64_t, Asker> askers;  // before the transfers go, nobody may abort any more
};
}  // namespace Engine::Http
