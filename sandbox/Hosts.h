// Hosts: which service, or the asset host, an address belongs to. The app has a host for each.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Sandbox {

// These are the same values as in the app's local settings. The two domains differ.
struct Settings {
  std::string Environment;         // "dev"; "prod" has no part of its own in the services' hosts
  std::string ServicesHostSuffix;  // ".services.example/"
  std::string RootDomain;          // "example.com", of the older servers and the assets
  std::string SigningKey;
  std::string OlderSigningKey;
  std::vector<std::string> BadWords = {};  // in lower case
};

// The older servers have two hosts, which answer alike.
inline constexpr std::string_view GATEWAY = "apigateway", LEGACY = "legacy", ASSETS = "assets";

struct Address {
  std::string Service;  // "store", or one of the three above
  std::string Path;     // "purchase", without query

  bool IsOlder() const { return Service == GATEWAY || Service == LEGACY; }
  std::string Endpoint() const { return Service + "://" + Path; }
};

// Empty for a host that isn't one of these servers.
std::optional<Address> ReadAddress(const Settings& settings, std::string_view host, std::string_view target);

}  // namespace Sandbox
