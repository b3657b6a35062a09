/*
 * Registers the fields of the clips that carry one value, and sums colours by weight for the mixer
 * that blends them.
 */
#include "app/ui/timeline/ValueTracks.h"

#include "engine/base/records/FieldList.h"

namespace Corvid {

RECORD(FloatClipBehavior, FIELD(Value, "value"), BASE(TimelineClip))
RECORD(ColorClipBehavior, FIELD(Color, "color"), BASE(TimelineClip))

Color AddWeighted(const Color& sum, const Color& color, double weight) {
  const auto share = float(weight);
  // Nothing is clamped: two clips with a red of 1 at weight 0.75 add up to 1.5.
  return {sum.R + color.R * share, sum.G + color.G * share, sum.B + color.B * share, sum.A + color.A * share};
}

void ColorMixerBehavior::AddClipData(const Clip& data, double weight) {
  clipData.Color = AddWeighted(clipData.Color, data.Color, weight);
}
}  // namespace Corvid
