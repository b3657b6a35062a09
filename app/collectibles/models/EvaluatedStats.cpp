/*
 * Prices a game's event counts, grouped by designation, with each designation's default rubric and
 * one boost shared by all groups. The overload for a game passes its counts and boost to the
 * other, which gathers the groups into one result through AddStats. A null group or a missing
 * rubric logs an error and discards what was gathered so far, so there is never a partial result.
 */
#include "app/collectibles/models/EvaluatedStats.h"

#include "app/collectibles/models/ScoreModel.h"
#include "app/contests/RubricManager.h"
#include "app/core/log/AppLog.h"

namespace Corvid {
void EvaluatedStats::AddStats(const StatCounts& counts, const Rubric& rubric, float boost) {
  for (const auto& [name, count] : counts) {
    const auto baseline = rubric.find(name);
    // With a count of 3, a baseline of 2 and a boost of 1.5, the stat's base score is 6 and its
    // evaluated score 9.
    stats.emplace_back(name, count, baseline == rubric.end() ? 0 : baseline->second, boost);
  }
}

std::optional<EvaluatedStats> StatEvaluator::EvaluateDefault(const StatCountsByDesignation& stats,
                                                             float boost) {
  if (stats.empty()) return {};
  const auto rubrics = RubricManager::Instance();
  EvaluatedStats evaluated;
  for (const auto& [designationType, counts] : stats) {
    if (!counts) {
      AppLog::LogError("Something is wrong with the stats dict. Unable to evaulate stats!");
      return {};
    }
    // Without a manager the rubric is null as well, so both cases end in the error below.
    const auto* rubric = rubrics ? rubrics->GetDefaultRubric(designationType) : nullptr;
    if (!rubric) {
      AppLog::LogError("No rubric found! Unable to evaluate stats!");
      return {};
    }
    evaluated.AddStats(*counts, *rubric, boost);
  }
  return evaluated;
}

std::optional<EvaluatedStats> StatEvaluator::EvaluateDefault(const GameModel& game) {
  return EvaluateDefault(game.GetStats(), game.GetCalculatedBoost());
}
}  // namespace Corvid
