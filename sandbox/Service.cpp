// Service: the endpoints of one service, and how its files add them.
#include "sandbox/Service.h"

#include <fmt/format.h>
#include <stdexcept>

namespace Sandbox {
namespace {
// All endpoints, by verb and address. They are added while the program loads, and only read afterwards.
std::map<std::string, Endpoint, std::less<>>& Endpoints() {
  static std::map<std::string, Endpoint, std::less<>> endpoints;
  return endpoints;
}
}  // namespace

void Service::Add(std::string_view verb, std::string_view path, Endpoint endpoint) {
  const std::string whole = fmt::format("{} {}://{}", verb, name, path);
  if (!Endpoints().emplace(whole, std::move(endpoint)).second)
    throw std::logic_error(whole + " is answered in two places");
}

void Service::Get(std::string_view path, Handler handler, Access access) {
  Add("GET", path, {std::move(handler), access});
}
void Service::Post(std::string_view path, Handler handler, Access access) {
  Add("POST", path, {std::move(handler), access});
}
void Service::Delete(std::string_view path, Handler handler, Access access) {
  Add("DELETE", path, {std::move(handler), access});
}

void Service::Find(std::string_view path, const Collection& collection, Listing listing) {
  if (listing.Key.empty()) listing.Key = path.substr(0, path.find('/'));
  Post(path, [collection = &collection, key = std::string(listing.Key), listing](Call& call) {
    return call.Page(*collection, call.Asked(), {key, listing.Computed});
  });
}

void Service::Count(std::string_view path, const Collection& collection) {
  const Handler count = [collection = &collection](Call& call) -> json::value {
    return {{"count", call.Count(*collection, call.Asked())}};
  };
  Get(path, count);
  Post(path, count);
}

ServiceFile::ServiceFile(std::string_view service, void (*fill)(Service&)) {
  Service adding(service);
  fill(adding);
}

const std::map<std::string, Endpoint, std::less<>>& AllEndpoints() {
  return Endpoints();
}

const Endpoint* FindEndpoint(std::string_view verb, std::string_view endpoint) {
  auto found = Endpoints().find(fmt::format("{} {}", verb, endpoint));
  return found == Endpoints().end() ? nullptr : &found->second;
}

}  // namespace Sandbox
