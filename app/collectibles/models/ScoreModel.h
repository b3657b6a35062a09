// ScoreModel: the points of a card's season. GameModel: those of one of its games.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/models/EvaluatedStats.h"
#include "engine/base/text/DateTime.h"

namespace Corvid {
struct DesignationDTO;

// One game's record, with the designation and boost that its ScoreModel passes on. The boost is
// used in two separate ways: it multiplies the points that the record brings, and it goes into
// each stat when the game's event counts are priced by a rubric. The two results have different
// sources, so they needn't agree.
class GameModel {
 public:
  GameModel(GamesDTO gameDto, std::shared_ptr<const DesignationDTO> designation, float calculatedBoost)
      : gameDto(std::move(gameDto)), designation(std::move(designation)), calculatedBoost(calculatedBoost) {}

  const std::string& GetId() const { return gameDto.Id; }
  const std::string& GetStatus() const { return gameDto.Status; }
  const std::string& GetHomeTeamName() const { return gameDto.HomeTeamName; }
  const std::string& GetAwayTeamName() const { return gameDto.AwayTeamName; }
  int GetHomeTeamScore() const { return gameDto.HomeTeamScore; }
  int GetAwayTeamScore() const { return gameDto.AwayTeamScore; }
  const StatCountsByDesignation& GetStats() const { return gameDto.Stats; }
  const std::shared_ptr<const DesignationDTO>& GetDesignation() const { return designation; }
  // When the game took place, in the device's time zone. The least date where the record has none.
  DateTime GetGameTime() const;

  float GetGamePoints() const { return gameDto.GamePoints; }
  float GetCalculatedBoost() const { return calculatedBoost; }
  // 20 points with a boost of 1.5 give 30. No rubric takes part in this.
  float GetCalculatedPoints() const { return GetGamePoints() * calculatedBoost; }
  // Evaluated anew on each call. None when the game has no stats or a designation has no default
  // rubric.
  std::optional<EvaluatedStats> GetDefaultEvaluatedStats() const {
    return StatEvaluator::EvaluateDefault(*this);
  }
  // None whatever the id, even for a game that the default rubric can evaluate.
  std::optional<EvaluatedStats> GetEvaluatedStats(const std::string& rubricId) const {
    return StatEvaluator::Evaluate(rubricId, *this);
  }

 private:
  // Held by value, so a game model doesn't depend on the ScoreModel that made it.
  GamesDTO gameDto;
  std::shared_ptr<const DesignationDTO> designation;
  float calculatedBoost;
};

// Reads the season's points from a shared score record and applies the boost to them. The record
// must not be null, as the getters use it unchecked. GetBoost returns the record's own boost,
// while the calculated points use the one given to the constructor.
class ScoreModel {
 public:
  ScoreModel(std::shared_ptr<const ScoresDTO> scoreDto, std::shared_ptr<const DesignationDTO> designation,
             float calculatedBoost)
      : scoreDto(std::move(scoreDto)),
        designation(std::move(designation)),
        calculatedBoost(calculatedBoost) {}

  bool IsScoring() const { return scoreDto->IsScoring; }
  bool IsPlayingNow() const { return scoreDto->PlayingNow; }
  float GetBoost() const { return scoreDto->Boost; }
  std::optional<float> GetBoostBonus() const { return scoreDto->BoostBonus; }
  const std::string& GetBoostBonusStart() const { return scoreDto->BoostBonusStart; }
  const std::string& GetBoostBonusEnd() const { return scoreDto->BoostBonusEnd; }
  const std::string& GetHeatIndexId() const { return scoreDto->HeatIndexTier; }
  float GetPoints() const { return float(scoreDto->Points); }
  float GetAverageGamePoints() const { return scoreDto->AverageGamePoints; }
  int GetRanking() const { return scoreDto->Ranking; }
  int GetAverageGameRanking() const { return scoreDto->AverageGameRanking; }
  // These models are made when they are asked for, as few cards ever show their games.
  std::vector<std::shared_ptr<GameModel>> GetGameModels() const;

  // 100 points with a boost of 1.5 give 150.
  float GetCalculatedPoints() const { return calculatedBoost * GetPoints(); }
  float GetCalculatedAverageGamePoints() const { return calculatedBoost * GetAverageGamePoints(); }

 private:
  std::shared_ptr<const ScoresDTO> scoreDto;
  // Only passed on to the game models; the season's points don't use it.
  std::shared_ptr<const DesignationDTO> designation;
  float calculatedBoost;
};
}  // namespace Corvid
