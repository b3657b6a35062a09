// Service: the endpoints of one service, and how its files add them.
#pragma once
#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "sandbox/Call.h"

namespace Sandbox {

using Handler = std::function<Reply(Call&)>;

// Most endpoints need a token. Those for everybody ignore it.
enum class Access { Collectors, Everybody };

struct Endpoint {
  Handler Answer;
  Access For = Access::Collectors;
};

class Service {
 public:
  explicit Service(std::string_view name) : name(name) {}

  void Get(std::string_view path, Handler handler, Access access = Access::Collectors);
  void Post(std::string_view path, Handler handler, Access access = Access::Collectors);
  void Delete(std::string_view path, Handler handler, Access access = Access::Collectors);

  // Adds the general request over a collection.
  // Unless told otherwise, the list is named after the path's first word.
  void Find(std::string_view path, const Collection& collection, Listing listing = {});
  void Count(std::string_view path, const Collection& collection);

 private:
  void Add(std::string_view verb, std::string_view path, Endpoint endpoint);

  std::string name;
};

// A file under services/ ends with a constant of this type: const ServiceFile PACKS{"packs", Packs}; Several
// files may add to the same service.
struct ServiceFile {
  ServiceFile(std::string_view service, void (*fill)(Service&));
};

// The endpoint reads like "store://purchase". None for an unknown one.
const Endpoint* FindEndpoint(std::string_view verb, std::string_view endpoint);
// All endpoints by their verb and name: "POST store://purchase".
const std::map<std::string, Endpoint, std::less<>>& AllEndpoints();

}  // namespace Sandbox
