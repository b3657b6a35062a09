/*
 * Chooses a way for each request by its host. A host led to a function is answered through Ask,
 * one led to a port has its address rewritten for the transfers, and any other goes to the
 * transfers only if it is https. Carry files an asker under a new number. The end of a transfer
 * and the end of a token both pass that number to Finish, by way of Deliver, and Finish answers
 * the asker.
 */
#include "engine/device/Network.h"

#include <ifaddrs.h>
#include <net/if.h>

#include "engine/base/Queue.h"
#include "engine/base/text/Text.h"
#include "engine/device/Url.h"

namespace Engine::Http {
static Answer Unheard(std::string address, std::string why) {
  return {.Kind = Result::NoConnection, .Error = std::move(why), .Address = std::move(address)};
}
Task<Answer> Refuse(std::string address, std::string why) {
  co_return Unheard(std::move(address), std::move(why));
}

// Lets the handler's reply race against a time limit. A timeout of 0 or less becomes the default
// of a Request, and a token that has ended outweighs a reply that is there.
static Task<Answer> Ask(Handler handler, Request request, std::stop_token token) {
  const std::string address = request.Address;
  const double seconds = request.Timeout > 0 ? request.Timeout : Request().Timeout;
  // The handler runs a frame later, never inside the call to Send.
  if (!co_await NextFrame(token)) co_return Unheard(address, "aborted");
  const Task<Answer> reply = handler(std::move(request));
  const AnyTask limit = Delay(seconds, Clock::Real, token);
  co_await FirstOf({reply, limit});
  // Noted before both tasks are stopped, so that it tells how the race itself ended.
  const bool isAnswered = reply.IsDone() && !token.stop_requested();
  limit.Stop();
  reply.Stop();
  if (!isAnswered) co_return Unheard(address, token.stop_requested() ? "aborted" : "timed out");
  Answer answer = co_await reply.Or(Unheard(address, "the connection was lost"));
  if (answer.Address.empty()) answer.Address = address;
  co_return answer;
}

Network::Network()
    : transfers([this](std::uint64_t number, Answer answer) {
        Deliver([this, number, answer = std::move(answer)]() mutable { Finish(number, std::move(answer)); });
      }) {}

// A repeated host loses its old route and moves to the end, which makes it the newest for
// FindRoute.
void Network::Lead(std::string host, std::variant<int, Handler> to) {
  host = ToLower(host);
  std::erase_if(routes, [&](const Route& route) { return route.Host == host; });
  routes.push_back({std::move(host), std::move(to)});
}

// Searches from the newest route back, so a later ".services.example" wins over an earlier
// "a.services.example". The dot is part of the match: "services.example" itself is not led by it.
// The pointer holds only until the next Lead.
const Network::Route* Network::FindRoute(std::string_view host) const {
  const auto leads = [host](const Route& route) {
    return route.Host.starts_with('.') ? host.ends_with(route.Host) : host == route.Host;
  };
  const auto found = std::ranges::find_if(routes.rbegin(), routes.rend(), leads);
  return found == routes.rend() ? nullptr : &*found;
}

Task<Answer> Network::Send(Request request, std::stop_token token) {
  Url url(request.Address);
  const std::string scheme = url.Scheme(), host = url.Host();
  if (!url.IsValid() || (scheme != "https" && scheme != "http"))
    return Refuse(request.Address, "this is no address that can be asked");
  const Route* route = FindRoute(host);
  if (!route && scheme != "https") return Refuse(request.Address, "only https is safe enough");
  if (!route) return Carry(std::move(request), url.Text(), "", std::move(token));
  if (const auto* handler = std::get_if<Handler>(&route->To))
    return Ask(*handler, std::move(request), std::move(token));
  url.LeadTo(std::get<int>(route->To));
  return Carry(std::move(request), url.Text(), host, std::move(token));
}

Task<Answer> Network::Carry(Request request, std::string url, std::string localHost, std::stop_token token) {
  const std::uint64_t number = ++lastNumber;
  // Copies the address now, since the request is moved away below.
  const auto abort = [this, number, address = request.Address] {
    transfers.Abort(number);
    Deliver([=, this] { Finish(number, Unheard(address, "aborted")); });
  };
  // Must come before the asker is made: if the token has already ended, its callback runs during
  // construction and aborts this number. The asker isn't in the map at that moment, so abort
  // leaves Finish to Deliver.
  transfers.Start({number, std::move(request), std::move(url), std::move(localHost)});
  return askers.try_emplace(number, std::move(token), abort).first->second.Reply.Answer();
}

// An abort and a transfer's end may both arrive for one number. The second finds no asker and does
// nothing.
void Network::Finish(std::uint64_t number, Answer answer) {
  // The asker leaves the list before it is answered, since it may send the next request at once.
  if (auto asker = askers.extract(number)) asker.mapped().Reply.Complete(std::move(answer));
}

bool Network::IsOnline() {
  if (!routes.empty()) return true;
  ifaddrs* all = nullptr;
  if (::getifaddrs(&all) != 0) return false;
  const std::unique_ptr<ifaddrs, void (*)(ifaddrs*)> keeper(all, ::freeifaddrs);
  for (const ifaddrs* each = all; each; each = each->ifa_next) {
    // An interface may be listed without an address, so the pointer is checked first.
    const bool hasAddress =
        each->ifa_addr && (each->ifa_addr->sa_family == AF_INET || each->ifa_addr->sa_family == AF_INET6);
    const bool isUp = (each->ifa_flags & IFF_RUNNING) && !(each->ifa_flags & IFF_LOOPBACK);
    if (hasAddress && isUp) return true;
  }
  return false;
}
}  // namespace Engine::Http
