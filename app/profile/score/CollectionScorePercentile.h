// CollectionScorePercentile: the server's table of the collection scores at which the percentiles begin.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
struct CollectionScorePercentileData {
  std::string Id, App;
  int InactiveDaysLimit = 0;
  std::string CreatedAtDate, ModifiedAtDate;
  double Percentile0 = 0, Percentile5 = 0, Percentile10 = 0, Percentile15 = 0, Percentile20 = 0,
         Percentile25 = 0, Percentile30 = 0, Percentile35 = 0, Percentile40 = 0, Percentile45 = 0,
         Percentile50 = 0, Percentile55 = 0, Percentile60 = 0, Percentile65 = 0, Percentile70 = 0,
         Percentile75 = 0, Percentile80 = 0, Percentile85 = 0, Percentile90 = 0, Percentile95 = 0,
         Percentile99 = 0, Percentile100 = 0;
};

class CollectionScorePercentile {
 public:
  static constexpr int PercentileGroupCount = 22;

  explicit CollectionScorePercentile(CollectionScorePercentileData data);

  // The share of collectors that the score has passed, from 0 to 1.
  float GetPercentile(double collectionScore) const;
  float GetUserPercentile() const;

  CollectionScorePercentileData Data;

 private:
  struct Group {
    int Percentile;
    double Threshold;
  };
  std::vector<Group> percentiles;
};
}  // namespace Corvid
