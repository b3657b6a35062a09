// Client: asks a server as the app does, with signed headers, straight or over a port.
#pragma once
#include <boost/json.hpp>
#include <functional>
#include <string>

#include "sandbox/Server.h"
#include "tests/sandbox/SampleFolder.h"

namespace Sandbox {

inline const Settings TEST_SETTINGS = {.Environment = "dev",
                                       .ServicesHostSuffix = ".services.test/",
                                       .RootDomain = "corvid.test",
                                       .SigningKey = "11111111-2222-3333-4444-555555555555",
                                       .OlderSigningKey = "salt"};

class Client {
 public:
  // Signed in as this profile; without one the requests carry no token.
  explicit Client(Server& server, const std::string& profile = "", const std::string& edition = "tide");

  // "store://purchase", or the path alone for the older servers.
  Request Signed(const std::string& verb, const std::string& endpoint,
                 const json::value& body = nullptr) const;
  Request SignedOlder(const std::string& verb, const std::string& path, const std::string& body) const;

  // The whole envelope.
  json::object Post(const std::string& endpoint, const json::value& body = json::object());
  json::object Get(const std::string& endpoint);

  std::string Token;

 private:
  Server& server;
  std::string profile, edition;
};

// The refusal's code in an answer, 0 for a success.
int CodeOf(const Answer& answer);

}  // namespace Sandbox
