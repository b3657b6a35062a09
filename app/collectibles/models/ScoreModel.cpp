/*
 * Works out a game's local time and builds the game models of a season.
 */
#include "app/collectibles/models/ScoreModel.h"

#include "engine/base/text/DateText.h"
#include "engine/base/text/TimeZone.h"

namespace Corvid {
DateTime GameModel::GetGameTime() const {
  const auto time = ParseDate(gameDto.GameTime);
  return time ? time->In(TimeZone::Device()) : DateTime();
}

std::vector<std::shared_ptr<GameModel>> ScoreModel::GetGameModels() const {
  std::vector<std::shared_ptr<GameModel>> games;
  // Without games the loop runs over an empty list. The loop owns the unpacked list, so each
  // record can be moved into its model.
  for (GamesDTO& game : scoreDto->Games.Unpack().value_or(std::vector<GamesDTO>()))
    games.push_back(std::make_shared<GameModel>(std::move(game), designation, calculatedBoost));
  return games;
}
}  // namespace Corvid
