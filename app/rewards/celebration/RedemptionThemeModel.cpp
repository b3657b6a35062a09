/*
 * Answers the campaign theme's fields from its tier numbers.
 */
#include "app/rewards/celebration/RedemptionThemeModel.h"

#include "app/ui/sequences/ProgressValue.h"

namespace Corvid {

PropertyValue CampaignThemeModel::GetProperyFieldValue(Property key) const {
  // The offset is taken out again: with 3 completed tiers of 5 and an offset of 10, currentTier is
  // 13, previous is 3 and the current tier is 4.
  const int previous = currentTier - startingOffset;
  using enum Property;
  // clang-format off
  switch (key) {
    case Image: return imageURL;
    case Progress_Complete: return IsComplete();
    case Progress_Previous: return previous;
    case Progress_Current: return previous + 1;
    case Progress_Total: return tierCount;
    case Progress_OverTime: return ProgressValue{tierCount, previous + 1, previous};
  }
  // clang-format on
  return {};
}
}  // namespace Corvid
