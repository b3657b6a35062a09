// AnswerMemory: the last answers to requests that changed something. The app's HTTP library sends a request
// again when a kept connection has died, and nothing may be done twice.
#pragma once
#include <deque>
#include <string>
#include <unordered_map>

#include "sandbox/Exchange.h"

namespace Sandbox {

class AnswerMemory {
 public:
  const Answer* Find(const std::string& request) const;
  void Keep(const std::string& request, const Answer& answer);

 private:
  std::unordered_map<std::string, Answer> answers;
  std::deque<std::string> order;  // oldest first
};

}  // namespace Sandbox
