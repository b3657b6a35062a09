/*
 * Places a collection score within the server's table of percentiles. The constructor lays the
 * table's separate fields out as an ordered list of groups, and GetPercentile searches that list
 * for the last group the score has reached.
 */
#include "app/profile/score/CollectionScorePercentile.h"

#include <algorithm>

#include "app/profile/ProfileManager.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
// The manager stores the table as JSON from this same record, so a changed name also affects
// tables already saved on the device.
RECORD(CollectionScorePercentileData, FIELD(Id, "id"), FIELD(App, "app"),
       FIELD(InactiveDaysLimit, "inactive_days_limit"), FIELD(CreatedAtDate, "created_at"),
       FIELD(ModifiedAtDate, "modified_at"), FIELD(Percentile0, "percentile_0"),
       FIELD(Percentile5, "percentile_5"), FIELD(Percentile10, "percentile_10"),
       FIELD(Percentile15, "percentile_15"), FIELD(Percentile20, "percentile_20"),
       FIELD(Percentile25, "percentile_25"), FIELD(Percentile30, "percentile_30"),
       FIELD(Percentile35, "percentile_35"), FIELD(Percentile40, "percentile_40"),
       FIELD(Percentile45, "percentile_45"), FIELD(Percentile50, "percentile_50"),
       FIELD(Percentile55, "percentile_55"), FIELD(Percentile60, "percentile_60"),
       FIELD(Percentile65, "percentile_65"), FIELD(Percentile70, "percentile_70"),
       FIELD(Percentile75, "percentile_75"), FIELD(Percentile80, "percentile_80"),
       FIELD(Percentile85, "percentile_85"), FIELD(Percentile90, "percentile_90"),
       FIELD(Percentile95, "percentile_95"), FIELD(Percentile99, "percentile_99"),
       FIELD(Percentile100, "percentile_100"))

CollectionScorePercentile::CollectionScorePercentile(CollectionScorePercentileData data)
    : Data(std::move(data)) {
  // The search needs thresholds that rise with the percentiles, so keep this order. The steps are
  // 5 up to 95, then come 99 and 100. The list is a copy: a later change to Data doesn't reach it.
  percentiles = {
      {0, Data.Percentile0},   {5, Data.Percentile5},    {10, Data.Percentile10}, {15, Data.Percentile15},
      {20, Data.Percentile20}, {25, Data.Percentile25},  {30, Data.Percentile30}, {35, Data.Percentile35},
      {40, Data.Percentile40}, {45, Data.Percentile45},  {50, Data.Percentile50}, {55, Data.Percentile55},
      {60, Data.Percentile60}, {65, Data.Percentile65},  {70, Data.Percentile70}, {75, Data.Percentile75},
      {80, Data.Percentile80}, {85, Data.Percentile85},  {90, Data.Percentile90}, {95, Data.Percentile95},
      {99, Data.Percentile99}, {100, Data.Percentile100}};
}

float CollectionScorePercentile::GetPercentile(double collectionScore) const {
  // A score equal to a threshold has reached it. If 50 begins at 1000 and 55 at 1200, a score of
  // 1100 stops at 55, steps back to 50 and gives 0.5. Below the first threshold the first group is
  // used, giving 0; above the last, the result is 1.
  const auto above = std::ranges::find_if(
      percentiles, [&](const Group& group) { return group.Threshold > collectionScore; });
  const auto reached = above == percentiles.begin() ? above : std::prev(above);
  return float(reached->Percentile) / 100;
}

float CollectionScorePercentile::GetUserPercentile() const {
  const auto profile = ProfileManager::GetCurrent();
  // Without a current profile the score counts as 0.
  return GetPercentile(profile ? profile->GetCollectionScore() : 0);
}
}  // namespace Corvid
