// Exchange: a request and its answer as they travel, over a socket or straight by a call.
#pragma once
#include <map>
#include <string>
#include <string_view>

namespace Sandbox {

struct AnyCaseLess {
  using is_transparent = void;
  bool operator()(std::string_view a, std::string_view b) const;
};
using Headers = std::map<std::string, std::string, AnyCaseLess>;

struct Request {
  std::string Verb = "GET";
  std::string Host;    // "store-qa.example.com", a port is ignored
  std::string Target;  // "/purchase", with its query
  Headers Headers = {};
  std::string Body = {};

  const std::string& Header(std::string_view name) const;  // empty when it is missing
};

// What becomes of an answer on its way. Only faults bring anything but Whole.
enum class Delivery { Whole, CutOff, Lost, Never };

struct Answer {
  int Status = 200;
  std::string MediaType = "application/json";
  std::string Body = {};
  Delivery Way = Delivery::Whole;
  double Delay = 0;  // seconds that whoever delivers it waits first
};

}  // namespace Sandbox
