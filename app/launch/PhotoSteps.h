// PhotoSteps: what can happen before a picture is taken, and the time that passes meanwhile.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class Launch;
struct Step;

struct StepKind {
  std::string_view Option;
  // Throws std::invalid_argument with why it misses.
  void (*Do)(const Launch& launch, const std::string& value);
  bool HasValue = true;
  bool SetsInMotion = true;  // so that the app has to come to rest again
};
const StepKind* FindStepKind(std::string_view option);
// One after the other, each when the app rests. False, and the reason logged, when one misses.
bool DoSteps(const Launch& launch, const std::vector<Step>& steps);

// Throws std::invalid_argument with what this option takes.
double ReadNumber(std::string_view option, std::string_view text, double least, double most);

// In real time: servers and pictures take theirs.
void RunFrame();
// From here on only they do: motion passes as fast as it can be reckoned.
void HurryTime();
// Until all has arrived and nothing moves any more. False for what never rests.
bool Settle();
}  // namespace Corvid
