// PhotoSteps: what can happen before a picture is taken, and the time that passes meanwhile.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class Launch;

struct StepKind {
  std::string_view Option;
  // Throws std::invalid_argument with why it misses.
  void (*Do)(const Launch& launch, const std::string& value);
  bool HasValue = true;
  bool SetsInMotion = true;  // so that the app has to come to rest again
};
const StepKind* FindStepKind(std::string_view option);

// Throws std::invalid_argument with what this option takes.
double ReadNumber(std::string_view option, std::string_view text, double least, double most);

// In real time: servers and pictures take theirs.
void RunFrame();
// Until all has arrived and nothing moves any more. False for what never rests.
bool Settle();
}  // namespace Corvid
