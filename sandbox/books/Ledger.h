// Ledger: a line for each change in the books. How often and when somebody got something is asked here:
// services keep no counters.
//
//   if (Ledger(call).Count("ad/coins", call.Now().Date()) >= VIDEOS_A_DAY) throw Refusal(…);
#pragma once
#include "sandbox/Call.h"

namespace Sandbox {

enum class Direction { In, Out };

// A line's "change" is a bundle of what came in, or of what went out.
inline const Collection LEDGER{"ledger",
                               {{"profile_id"}, {"source"}, {"is_given", Kind::Truth}, {"at", Kind::Time}},
                               {.Owner = "profile_id"}};

// The lines of the call's profile.
class Ledger {
 public:
  explicit Ledger(Call& call) : call(call) {}

  // How often the profile was given something from this source, and when last.
  int Count(std::string_view source, Engine::DateTime since = {}) const;
  std::optional<Engine::DateTime> Last(std::string_view source) const;

  // Only the books call this.
  void Write(std::string_view source, Direction direction, const json::object& change);

 private:
  Query Given(std::string_view source) const;
  json::object Since(Engine::DateTime begin) const;

  Call& call;
};

}  // namespace Sandbox
