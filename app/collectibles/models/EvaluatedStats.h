// What the events of one game are worth by a rubric.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/models/CollectibleDefinitionDTO.h"

namespace Corvid {
class GameModel;

class Stat {
 public:
  Stat(std::string name, float count, float baselineValue, float boost)
      : name(std::move(name)), count(count), baselineValue(baselineValue), boost(boost) {}

  const std::string& GetEventKey() const { return name; }
  float GetCount() const { return count; }
  float GetBaselineValue() const { return baselineValue; }
  float GetBaseScore() const { return count * baselineValue; }
  float GetEvaluatedScore() const { return GetBaseScore() * boost; }

 private:
  std::string name;
  float count, baselineValue, boost;
};

class EvaluatedStats {
 public:
  using Rubric = OrderedMap<std::string, float>;  // what one event of a name is worth

  EvaluatedStats() = default;
  EvaluatedStats(const StatCounts& counts, const Rubric& rubric, float boost) {
    AddStats(counts, rubric, boost);
  }

  // Adds a stat for each count. Events that the rubric doesn't know are worth nothing.
  void AddStats(const StatCounts& counts, const Rubric& rubric, float boost);
  const std::vector<Stat>& GetStats() const { return stats; }

 private:
  std::vector<Stat> stats;
};

class StatEvaluator {
 public:
  // Evaluates games by the default rubric of each designation.
  // None without stats, or when a rubric is missing.
  static std::optional<EvaluatedStats> EvaluateDefault(const StatCountsByDesignation& stats, float boost);
  static std::optional<EvaluatedStats> EvaluateDefault(const GameModel& game);
  // Only the default rubric is kept on the device, so one that is asked for by its id evaluates to nothing.
  static std::optional<EvaluatedStats> Evaluate(const std::string& /*rubricId*/, const GameModel& /*game*/) {
    return {};
  }
};
}  // namespace Corvid
