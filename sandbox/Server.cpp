// Server: answers requests, one at a time, each in a transaction of its own.
#include "sandbox/Server.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/base/text/Text.h"
#include "sandbox/Calendar.h"
#include "sandbox/Gate.h"
#include "sandbox/Mangle.h"
#include "sandbox/Refusal.h"
#include "sandbox/Service.h"
#include "sandbox/help/HelpPages.h"
#include "sandbox/storage/Storage.h"

namespace Sandbox {
namespace {
constexpr int FAILED = 500;

json::object ReadJson(const std::string& body) {
  std::error_code error;
  json::value value = json::parse(body, error);
  if (!error && value.is_object()) return std::move(value.get_object());
  throw Refusal(MODEL_VALIDATION, "The body has to be a JSON object");
}

std::string FormAsJson(const std::string& body) {
  json::object form;
  for (const std::string& field : Engine::Split(body, '&')) {
    const std::size_t equals = std::min(field.find('='), field.size());
    form[Engine::UnescapeForm(field.substr(0, equals))] =
        Engine::UnescapeForm(field.substr(std::min(equals + 1, field.size())));
  }
  return json::serialize(form);
}

// The older servers take forms as well as JSON.
json::object ReadBody(const std::string& body, const Address& address) {
  const std::size_t first = body.find_first_not_of(" \r\n\t");
  if (first == std::string::npos) return {};
  return address.IsOlder() && body[first] != '{' ? ReadJson(FormAsJson(body)) : ReadJson(body);
}

Answer ServeHelp(const Address& address) {
  std::optional<AssetFile> file = FindHelpFile(address.Path);
  if (!file) return {404, "text/plain", "There is no such page."};
  return {200, std::move(file->MediaType), std::move(file->Bytes)};
}

Answer Refused(const Address& address, const Refusal& refusal) {
  return address.IsOlder() ? Bare(refusal) : Wrapped(refusal);
}
}  // namespace

Server::Server(Settings settings, const std::filesystem::path& directory, AssetHandler assets)
    : settings(std::move(settings)),
      assets(std::move(assets)),
      database(OpenStorage(directory)),
      documents(*database),
      switches(directory / "faults.json") {}

Engine::DateTime Server::Now() const {
  return Engine::UtcNow() + switches.ClockOffset;
}

void Server::Do(const std::function<void(Documents&)>& work) {
  const std::lock_guard guard(lock);
  Transaction transaction(*database);
  work(documents);
  transaction.Commit();
}

void Server::Do(const Session& who, const std::function<void(Call&)>& work) {
  Do([&](Documents&) {
    const Request none;
    Call call(documents, settings, none, who, {}, Now());
    work(call);
  });
}

void Server::Switch(const std::function<void(Switches&)>& change) {
  const std::lock_guard guard(lock);
  change(switches);
}

void Server::Fault(std::string endpoint, FaultKind kind, int times) {
  Switch([&](Switches& switches) { switches.Faults.Add(std::move(endpoint), kind, times); });
}

TokenSet Server::SignIn(const Session& session) {
  TokenSet tokens;
  Do([&](Documents&) { tokens = IssueTokens(*database, session, Now()); });
  return tokens;
}

Answer Server::Handle(const Request& request) {
  const auto address = ReadAddress(settings, request.Host, request.Target);
  if (!address) return {404, "text/plain", "There is no such host here."};

  std::optional<FaultKind> fault;
  Switch([&](Switches& switches) {
    switches.Refresh();
    fault = switches.Faults.Take(address->Endpoint());
  });
  if (!fault) return Serve(request, *address);
  switch (fault->Is) {
    case Trouble::Never:
      return {.Way = Delivery::Never};
    case Trouble::Status:
      return {int(fault->Number), "text/plain", "This fault was asked for."};
    case Trouble::Code:
      return Refused(*address, {int(fault->Number), "This fault was asked for."});
    default:
      break;
  }
  Answer answer = Serve(request, *address);
  if (fault->Is == Trouble::Late) answer.Delay = fault->Number;
  if (fault->Is == Trouble::CutOff) answer.Way = Delivery::CutOff;
  if (fault->Is == Trouble::AnswerLost) answer.Way = Delivery::Lost;
  if (fault->Is == Trouble::Mangled) answer.Body = Mangle(answer.Body, unsigned(fault->Number));
  if (fault->Is == Trouble::NoJson) answer.Body = "<html>This fault was asked for.</html>";
  return answer;
}

Answer Server::Serve(const Request& request, const Address& address) {
  try {
    if (address.Service == HELP) return ServeHelp(address);
    return address.Service == ASSETS ? ServeAsset(request) : Perform(request, address);
  } catch (const Refusal& refusal) {
    return Refused(address, refusal);
  } catch (const BadQuery& error) {
    return Refused(address, {MODEL_VALIDATION, error.what()});
  } catch (const std::exception& error) {
    Engine::Log(Engine::LogLevel::Error, fmt::format("{} failed: {}", address.Endpoint(), error.what()));
    return Refused(address, {FAILED, "The server failed. Try again.", FAILED});
  }
}

Answer Server::Perform(const Request& request, const Address& address) {
  const std::lock_guard guard(lock);
  CheckHeaders(request, address, settings, switches, Now());
  const Endpoint* endpoint = FindEndpoint(request.Verb, address.Endpoint());
  if (!endpoint) throw Refusal(NOT_FOUND, fmt::format("There is no {} {}", request.Verb, address.Endpoint()));

  Transaction transaction(*database);
  Session session = WhoActs(request, address, endpoint->For == Access::Collectors);
  const std::string& id = request.Header(address.IsOlder() ? "X-ZEB-NONCE" : "X-VENZO-REQUEST");
  // The device counts too, since a sign-in has no token, and its answer is for no other device.
  const std::string same =
      fmt::format("{} {} {} {}", request.Header("X-VENZO-AUTH"), session.Device, address.Endpoint(), id);
  if (const Answer* before = answers.Find(same)) return *before;

  Call call(documents, settings, request, std::move(session), ReadBody(request.Body, address), Now());
  if (!call.Profile().empty()) CatchUp(call);
  const std::int64_t changes = database->Changes();
  const Reply reply = endpoint->Answer(call);
  Answer answer = address.IsOlder() ? reply.Bare() : reply.Wrapped();
  transaction.Commit();
  if (!id.empty() && database->Changes() != changes) answers.Keep(same, answer);
  return answer;
}

Session Server::WhoActs(const Request& request, const Address& address, bool needsToken) {
  if (address.IsOlder()) {
    const std::string& profile = request.Header("profile_id");
    const std::string& device = request.Header("X-ZEB-UID");
    if (profile.empty() && !needsToken) return {{}, request.Header("VNZ-APP-NAME"), device};
    if (auto session = FindSession(*database, profile, device, Now())) return *session;
    throw Refusal(403, "Sign in on this device first.", 403);
  }
  if (!needsToken) return {{}, request.Header("X-VENZO-APP"), request.Header("X-VENZO-UID")};
  if (auto session = FindSession(*database, request.Header("X-VENZO-AUTH"), Now())) return *session;
  throw Refusal(JWT_EXPIRED, "The session has ended: sign in again.");
}

Answer Server::ServeAsset(const Request& request) const {
  std::optional<AssetFile> file;
  if (assets && request.Verb == "GET") file = assets(request.Target);
  if (!file) return {404, "text/plain", "There is no such picture."};
  return {200, std::move(file->MediaType), std::move(file->Bytes)};
}

}  // namespace Sandbox
