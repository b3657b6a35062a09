// Faults: answers that go wrong on purpose, to see what the app makes of them.
#include "sandbox/Faults.h"

#include <array>
#include <cstdlib>
#include <fnmatch.h>

namespace Sandbox {
namespace {
struct Spelling {
  std::string_view Name;
  Trouble Is;
  bool HasNumber;
};
// Parse compares beginnings, so no name may be the beginning of another. As long as that holds,
// their order doesn't matter.
constexpr std::array<Spelling, 8> SPELLINGS = {{{"code", Trouble::Code, true},
                                                {"status", Trouble::Status, true},
                                                {"late", Trouble::Late, true},
                                                {"never", Trouble::Never, false},
                                                {"cut off", Trouble::CutOff, false},
                                                {"no json", Trouble::NoJson, false},
                                                {"mangled", Trouble::Mangled, true},
                                                {"answer lost", Trouble::AnswerLost, false}}};
}  // namespace

std::optional<FaultKind> FaultKind::Parse(std::string_view text) {
  for (const Spelling& spelling : SPELLINGS) {
    if (!text.starts_with(spelling.Name)) continue;
    const std::string rest(text.substr(spelling.Name.size()));
    // A kind without a number has to be the whole text: "never 3" is no fault.
    if (!spelling.HasNumber) return rest.empty() ? std::optional(FaultKind{spelling.Is}) : std::nullopt;
    char* end = nullptr;
    const double number = std::strtod(rest.c_str(), &end);
    // The number has to use up the rest: "late 5" gives 5, since strtod skips the space, but
    // "late" and "late 5s" give nothing. NaN fails the comparisons.
    if (end != rest.c_str() && !*end && number >= 0 && number < 1e6) return FaultKind{spelling.Is, number};
  }
  return {};
}

void Faults::Add(std::string endpoint, FaultKind kind, int times) {
  entries.push_back({std::move(endpoint), kind, times});
}

void Faults::Clear() {
  entries.clear();
}

std::optional<FaultKind> Faults::Take(const std::string& endpoint) {
  for (Entry& entry : entries) {
    if (entry.Times == 0 || fnmatch(entry.Endpoint.c_str(), endpoint.c_str(), 0) != 0) continue;
    // A negative count such as ALWAYS is never lowered, so it doesn't run out.
    if (entry.Times > 0) --entry.Times;
    entry.IsMet = true;
    return entry.Kind;
  }
  return {};
}

// An entry that came even once is met, whatever is left of its times. An endpoint that was added
// twice can be listed twice.
std::vector<std::string> Faults::GetUnmet() const {
  std::vector<std::string> endpoints;
  for (const Entry& entry : entries)
    if (!entry.IsMet) endpoints.push_back(entry.Endpoint);
  return endpoints;
}

}  // namespace Sandbox
