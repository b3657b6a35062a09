// RequestLog: what the app asks the sandbox's services from here on, until the app ends.
#pragma once
#include <boost/json.hpp>

#include "app/core/config/IniSettings.h"
#include "engine/base/records/Json.h"
#include "engine/device/Http.h"
#include "sandbox/Server.h"

namespace Corvid {
// Routes the app's service requests to the sandbox server and notes the target and body of each on
// the way. Tests make one when the requests of interest are about to start, then call Take to get
// and forget those that match. Deliver turns the server's answer into what the app would get over
// a network, delays and broken connections included.
class RequestLog {
 public:
  explicit RequestLog(Sandbox::Server& server) {
    const std::string suffix = IniSettings::Get(ConfigSection::API, "ServicesHostSuffix", "");
    // The handler shares ownership of the list, so it may outlive this object. The server is held
    // by reference and has to outlive the route.
    Http::Route(suffix.substr(0, suffix.find('/')), [&server, asked = asked](Http::Request request) {
      const Http::Place place = Http::ReadAddress(request.Address).value();
      asked->push_back({place.Target, request.Body});
      return Deliver(server.Handle({request.Verb,
                                    place.Host,
                                    place.Target,
                                    {request.Headers.begin(), request.Headers.end()},
                                    request.Body}));
    });
  }

  // The bodies of those whose address ends so, which are then forgotten.
  std::vector<Json> Take(std::string_view path) {
    std::vector<Json> bodies;
    std::erase_if(*asked, [&](const Asked& request) {
      if (!request.Target.ends_with(path)) return false;
      // An empty body still adds a null entry, so the size of the result is the number of
      // requests.
      bodies.push_back(request.Body.empty() ? Json() : boost::json::parse(request.Body));
      return true;
    });
    return bodies;
  }

 private:
  struct Asked {
    std::string Target, Body;
  };

  static Task<Http::Answer> Deliver(Sandbox::Answer answer) {
    if (answer.Delay > 0) co_await Delay(answer.Delay, Clock::Real);
    // The server has already handled the request by now, so what it changed stays changed although
    // the app sees a failure.
    if (answer.Way != Sandbox::Delivery::Whole)
      co_return Http::Answer::Failed(Http::Result::NoConnection, "the connection broke");
    co_return Http::Answer::Of(answer.Status, std::move(answer.Body));
  }

  std::shared_ptr<std::vector<Asked>> asked = std::make_shared<std::vector<Asked>>();
};
}  // namespace Corvid
