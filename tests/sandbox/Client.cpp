// Client: asks a server as the app does, with signed headers, straight or over a port.
#include "tests/sandbox/Client.h"

#include <fmt/format.h>

#include "engine/base/Crypto.h"
#include "engine/base/Time.h"

namespace Sandbox {
namespace {
// Builds requests with signed headers and hands them straight to a Server object, then parses the
// answer's text as JSON. The constructor signs a named profile in and keeps its access token,
// which Signed adds to what Post and Get send. SignedOlder writes another set of headers with its
// own key and no token, and leaves the sending to its caller.
constexpr const char* DEVICE = "device-1";

std::string TimeStamp() {
  return std::to_string(std::int64_t(Engine::UtcNow().UnixSeconds()));
}
}  // namespace

Client::Client(Server& server, const std::string& profile, const std::string& edition)
    : server(server), profile(profile), edition(edition) {
  if (!profile.empty()) Token = server.SignIn({profile, edition, DEVICE}).Access;
}

Request Client::Signed(const std::string& verb, const std::string& endpoint, const json::value& body) const {
  const std::size_t colon = endpoint.find("://");
  const std::string nonce = Engine::NewGuid(), time = TimeStamp();
  Request request{verb, endpoint.substr(0, colon) + "-dev.services.test", "/" + endpoint.substr(colon + 3)};
  request.Headers = {{"X-VENZO-APP", edition},  {"X-VENZO-REQUEST", Engine::NewGuid()},
                     {"X-VENZO-NONCE", nonce},  {"X-VENZO-TS", time},
                     {"X-VENZO-VER", "19.3.0"}, {"X-VENZO-UID", DEVICE},
                     {"X-VENZO-DMV", "desk"},   {"X-VENZO-OS", "android"},
                     {"X-VENZO-OSV", "Linux 6"}};
  // Nonce, time, device, "desk" and "android" are joined in this order without separators, and
  // each must equal the header that carries it.
  request.Headers["X-VENZO-SIG"] = Engine::Base64(
      Engine::HmacSha256(TEST_SETTINGS.SigningKey, nonce + time + DEVICE + "desk" + "android"));
  if (!Token.empty()) request.Headers["X-VENZO-AUTH"] = Token;
  // Get passes no body and so sends none, while Post's default is an empty object and goes out as
  // {}.
  if (!body.is_null()) request.Body = json::serialize(body);
  return request;
}

Request Client::SignedOlder(const std::string& verb, const std::string& path, const std::string& body) const {
  const std::string nonce = Engine::NewGuid(), time = TimeStamp();
  Request request{verb, "tidedev.corvid.test", "/tide2026/" + path};
  request.Headers = {{"X-ZEB-SENDER", "Marlow%20B"}, {"X-ZEB-NONCE", nonce},  {"X-ZEB-TS", time},
                     {"X-ZEB-VER", "19.3.0"},        {"X-ZEB-UID", DEVICE},   {"X-ZEB-DMV", "desk"},
                     {"X-ZEB-OS", "android"},        {"profile_id", profile}, {"VNZ-APP-NAME", edition}};
  // The name is signed decoded, with a space, though its header carries Marlow%20B.
  request.Headers["X-ZEB-SIG"] = Engine::Base64(Engine::HmacSha256(
      TEST_SETTINGS.OlderSigningKey, nonce + "Marlow B" + time + DEVICE + "desk" + "android"));
  request.Body = body;
  return request;
}

json::object Client::Post(const std::string& endpoint, const json::value& body) {
  return json::parse(server.Handle(Signed("POST", endpoint, body)).Body).as_object();
}
json::object Client::Get(const std::string& endpoint) {
  return json::parse(server.Handle(Signed("GET", endpoint)).Body).as_object();
}

int CodeOf(const Answer& answer) {
  const json::value body = json::parse(answer.Body);
  // Only a missing Error counts as a success. One without a venzo_code throws.
  const json::value* error = body.as_object().if_contains("Error");
  return error ? int(error->at("venzo_code").as_int64()) : 0;
}

}  // namespace Sandbox
