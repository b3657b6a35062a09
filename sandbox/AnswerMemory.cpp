// AnswerMemory: the last answers to requests that changed something.
#include "sandbox/AnswerMemory.h"

namespace Sandbox {
namespace {
constexpr std::size_t MOST_ANSWERS = 1000;
}

const Answer* AnswerMemory::Find(const std::string& request) const {
  auto found = answers.find(request);
  return found == answers.end() ? nullptr : &found->second;
}

void AnswerMemory::Keep(const std::string& request, const Answer& answer) {
  // The first answer to a request stays. Returning here also keeps a request from entering the
  // order twice, or its older entry would later erase an answer while a newer one remained.
  if (!answers.emplace(request, answer).second) return;
  order.push_back(request);
  if (order.size() <= MOST_ANSWERS) return;
  answers.erase(order.front());
  order.pop_front();
}

}  // namespace Sandbox
