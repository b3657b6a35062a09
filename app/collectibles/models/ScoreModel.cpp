#include "app/collectibles/models/ScoreModel.h"

#include "engine/base/DateText.h"
#include "engine/base/TimeZone.h"

namespace Corvid {
DateTime GameModel::GetGameTime() const {
  const auto time = ParseDate(gameDto->GameTime);
  return time ? time->In(TimeZone::Device()) : DateTime();
}

ScoreModel::ScoreModel(std::shared_ptr<const ScoresDTO> record,
                       const std::shared_ptr<const DesignationDTO>& designation, float calculatedBoost)
    : scoreDto(std::move(record)), calculatedBoost(calculatedBoost) {
  for (const GamesDTO& game : scoreDto->Games)
    gameModels.push_back(std::make_shared<GameModel>(std::shared_ptr<const GamesDTO>(scoreDto, &game),
                                                     designation, calculatedBoost));
}
}  // namespace Corvid
