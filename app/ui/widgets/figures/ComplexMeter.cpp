/*
 * Shows progress as a count, a percentage and a bar, and passes over those that are not set.
 * SetProgress calls SetCount for the first and SetPercentComplete for the other two. The bar is
 * moved either through the meter's value or through the anchors of a rectangle, as
 * controlWithTransform decides.
 */
#include "app/ui/widgets/figures/ComplexMeter.h"

#include "app/ui/formatting/UIUtility.h"
#include "app/ui/kit/Meter.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {

COMPONENT(ComplexMeter, FIELD(meter), FIELD(count), FIELD(total), FIELD(percentComplete),
          FIELD(controlWithTransform), FIELD(meterTransform))

void ComplexMeter::SetProgress(int currentCount, int totalCount, const std::string& suffixText,
                               const std::string& formatString) {
  SetCount(currentCount, totalCount, suffixText);
  // The cast comes before the division, so 7 of 10 gives 0.7 and not 0. A total of 0 counts as no
  // progress.
  SetPercentComplete(totalCount == 0 ? 0 : double(currentCount) / totalCount, formatString);
}

void ComplexMeter::SetCount(int currentCount, int totalCount, const std::string& suffixText) {
  if (!count) return;
  // For 7, 10 and "wins" this is " / 10 wins". With a total label the count then shows just "7",
  // and without one "7 / 10 wins".
  const std::string ofTotal = Format(suffixText.empty() ? " / {0}" : " / {0} {1}", totalCount, suffixText);
  count->SetText(Format("{0}{1}", currentCount, total ? "" : ofTotal));
  total.Try(&Text::SetText, ofTotal);
}

void ComplexMeter::SetPercentComplete(double percent, const std::string& formatLocKey) {
  // NaN is handled apart, since comparisons with it are false and limits do not catch it. A share
  // of 1.2 becomes 1, for the bar and the number alike.
  const double share = std::isnan(percent) ? 0 : Clamp(percent, 0., 1.);
  ShowBar(share);
  if (!percentComplete) return;
  const std::string number = UIUtility::FormatRoundedNumber(share * 100, PERCENT_DECIMAL_COUNT);
  if (formatLocKey.empty())
    percentComplete->SetText(Format("{0}%", number));
  else
    percentComplete->SetTerm(formatLocKey, number);
}

Ref<Rectangle> ComplexMeter::GetMeterTransform() const {
  // A rectangle that is set wins. With neither that nor a meter the result is null, which ShowBar
  // checks.
  return meterTransform || !meter ? meterTransform : Rectangle::Of(*meter->GetObject());
}

void ComplexMeter::ShowBar(double share) {
  if (!controlWithTransform) return meter.Try(&Meter::SetValue, share);
  const Ref<Rectangle> bar = GetMeterTransform();
  if (!bar) return;
  // A share of 0.7 puts the anchors at 0 and 0.7 of the parent's width; the vertical ones stay.
  bar->SetAnchorMin({0, bar->GetAnchorMin().Y});
  bar->SetAnchorMax({share, bar->GetAnchorMax().Y});
}
}  // namespace Corvid
