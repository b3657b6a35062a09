// ServerSettings: the app's servers and what its requests to them are signed with. From the device alone: no
// server may send the app to another.
#pragma once
#include <string>

namespace Corvid {
struct ServerSettings {
  std::string Environment;         // "dev", "qa" or "prod"
  std::string ServicesHostSuffix;  // ".services.example/"
  std::string RootDomain;          // "example.com", of the older servers and the pictures
  std::string SigningKey, OlderSigningKey;
  bool IsSandbox = true;  // the app answers them itself
};
}  // namespace Corvid
