// PhotoSteps: what can happen before a picture is taken, and the time that passes meanwhile.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class Launch;
struct Step;

struct StepKind {
  std::string_view Option;
  // Throws std::invalid_argument with the reason when the step misses.
  void (*Do)(const Launch& launch, const std::string& value);
  bool HasValue = true;
  bool SetsInMotion = true;  // so that the app has to come to rest again
};
const StepKind* FindStepKind(std::string_view option);
// Does the steps one after the other, each when the app rests.
// False when a step misses, and then the reason is logged.
bool DoSteps(const Launch& launch, const std::vector<Step>& steps);

// Throws std::invalid_argument, which says what this option takes.
double ReadNumber(std::string_view option, std::string_view text, double least, double most);

// Runs one frame in real time, as servers and pictures take theirs.
void RunFrame();
// From now on only servers and pictures take real time: motion passes as fast as it can be reckoned.
void HurryTime();
// Runs frames until all has arrived and nothing moves any more. False when the app never comes to rest.
bool Settle();
}  // namespace Corvid
