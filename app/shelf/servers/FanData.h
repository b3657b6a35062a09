// FanData: the oldest server's answer about one user, and the records of that call.
#pragma once
#include "app/shelf/servers/LegacyProfile.h"
#include "engine/base/text/DateTime.h"

namespace Corvid {
struct GetFanProfileRequestData {
  bool awards = false, cards = false, starters = false;
  std::int64_t card_mod = 0;
  std::string fan_name;
};

struct UserMessage {
  struct Reward {
    int credits = 0, xp = 0;
  };

  std::string credit, image_name, message, sound_name, title, reward_message, streak_message;
  std::optional<Reward> reward;
};

struct GetFanProfileResponseData {
  std::string error;
  std::optional<LegacyFan> fan;
  std::optional<UserMessage> user_msg;
};

class FanData {
 public:
  explicit FanData(LegacyProfile profile) : profile(std::move(profile)) {}

  const LegacyProfile& GetProfile() const { return profile; }
  std::string GetFavoriteTeam() const { return profile.fav_id.value_or(profile.group_id); }
  void SetFavoriteTeam(const std::string& team) { profile.fav_id = profile.group_id = team; }
  // A profile without a level gives -1, and an error in the log.
  int GetLevel() const;
  DateTime GetDateJoined() const { return DateTime::FromUnixSeconds(double(profile.joined)); }
  std::string GetImageName() const;

 private:
  LegacyProfile profile;
};
}  // namespace Corvid
