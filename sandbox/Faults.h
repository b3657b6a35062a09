// Faults: answers that go wrong on purpose, to see what the app makes of them.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Sandbox {

enum class Trouble {
  Code,        // refused with this code of the services
  Status,      // this HTTP status, without a body that the app knows
  Late,        // answered after so many seconds
  Never,       // not done, and the connection stays silent
  CutOff,      // the connection breaks in the middle of the answer
  NoJson,      // an answer that can't be read
  Mangled,     // one in which values are missing or spoilt, by this seed
  AnswerLost,  // done, but nobody hears of it
};

struct FaultKind {
  Trouble Is;
  double Number = 0;

  // Reads "code 10011", "status 503", "late 5", "never", "cut off", "no json", "mangled 7" and "answer lost".
  static std::optional<FaultKind> Parse(std::string_view text);
};

class Faults {
 public:
  static constexpr int ALWAYS = -1;

  // An endpoint reads like "store://purchase", where * stands for any part of it.
  void Add(std::string endpoint, FaultKind kind, int times = 1);
  void Clear();
  // Answers the first fault that fits the endpoint, and counts it as one time less to come.
  std::optional<FaultKind> Take(const std::string& endpoint);
  // The endpoints of the faults that never came.
  std::vector<std::string> GetUnmet() const;

 private:
  struct Entry {
    std::string Endpoint;
    FaultKind Kind;
    int Times;
    bool IsMet = false;
  };
  std::vector<Entry> entries;
};

}  // namespace Sandbox
