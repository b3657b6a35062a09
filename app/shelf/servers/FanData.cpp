/*
 * Ties the fields of the profile call's records to their names in JSON, and reads a fan's level
 * and picture name out of a profile in which either may be absent.
 */
#include "app/shelf/servers/FanData.h"

#include "app/core/log/AppLog.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
RECORD(GetFanProfileRequestData, FIELD(awards), FIELD(cards), FIELD(starters), FIELD(card_mod),
       FIELD(fan_name))
RECORD(UserMessage::Reward, FIELD(credits), FIELD(xp))
RECORD(UserMessage, FIELD(credit), FIELD(image_name), FIELD(message), FIELD(sound_name), FIELD(title),
       FIELD(reward_message), FIELD(streak_message), FIELD(reward))
RECORD(GetFanProfileResponseData, FIELD(error), FIELD(fan), FIELD(user_msg))

int FanData::GetLevel() const {
  if (profile.level) return profile.level->CurrLevel;
  AppLog::LogError("Failed to retrieve fan level, because Level is null!");
  return -1;
}

std::string FanData::GetImageName() const {
  // A null picture must be caught before PlainText, and gives an empty name.
  return profile.img.is_null() ? "" : PlainText(profile.img);
}
}  // namespace Corvid
