// SteppedMeter: a row of equal pips that fill one after another. Ready for progress in a few large steps.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class Meter;

class SteppedMeterPip : public Component {
 public:
  void SetValue(double pct, bool fullStep);

 private:
  Ref<Meter> meter;
};

class SteppedMeter : public Component {
 public:
  // How much is reached, from 0 to 1.
  double GetValue() const { return value; }
  void SetValue(double pct);
  int GetStepCount() const { return stepCount; }
  void SetStepCount(int count);

  void OnCreated() override { InitPips(); }

 private:
  void InitPips();

  Ref<SteppedMeterPip> pipTemplate;
  double spacing = 0;
  int stepCount = 1;
  bool fullStep = false;  // a pip is either empty or full
  double value = 0;
  std::vector<Ref<SteppedMeterPip>> pips;  // listed as a field, so that a copy of the meter knows its own
};
}  // namespace Corvid
