// ComplexMeter: a bar with "7 / 10" and "70.0%" beside it. Each of the three may be left out.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class Meter;

class ComplexMeter : public Component {
 public:
  static constexpr int PERCENT_DECIMAL_COUNT = 1;

  // `formatString` is a term, as for SetPercentComplete.
  void SetProgress(int currentCount, int totalCount, const std::string& suffixText = "",
                   const std::string& formatString = "");
  void SetCount(int currentCount, int totalCount, const std::string& suffixText = "");
  // The share goes from 0 to 1. The term takes the percentage as {0}.
  void SetPercentComplete(double percent, const std::string& formatLocKey = "");

  Ref<Meter> GetMeter() const { return meter; }
  Ref<Rectangle> GetMeterTransform() const;

 private:
  void ShowBar(double share);

  Ref<Meter> meter;
  Ref<Text> count, percentComplete;
  Ref<Text> total;                    // takes the " / 10", where that has a look of its own
  bool controlWithTransform = false;  // moves the anchors of a rectangle, in place of the meter's value
  Ref<Rectangle> meterTransform;      // the meter's, if unset
};
}  // namespace Corvid
