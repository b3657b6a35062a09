// LegacyProfile: a user as the oldest server tells of one. Most fields are named as they travel.
#pragma once
#include <boost/json/value.hpp>

#include "app/Corvid.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/records/Json.h"

namespace Corvid {
struct RankDetails {
  int all = 0, friends = 0, team = 0;
};

struct LeaderboardRank {
  RankDetails season, this_week, last_week, post_season;
};

struct LegacyProfile {
  struct Award {
    std::int64_t Timestamp = 0;
    bool Opened = false;
    std::string id;
  };
  struct Card {
    std::int64_t ts = 0;
    int count = 0;
  };
  struct Level {
    int NextLevel = 0, CurrLevel = 0, NextLevelXP = 0, CurrLevelXP = 0, xp = 0;
    std::string key;
  };
  struct Settings {
    std::string EmailOn, SoundOn, Language;
  };

  OrderedMap<std::string, Card> cards;
  int count_cards = 0, count_friends = 0, count_players = 0, count_sr = 0, count_awards = 0;
  int credit = 0, gems = 0, trader_rating_count = 0, locked_cards_max = 0, daily_streak = 0, cwpc = 0,
      twlr = 0;
  double trader_rating = 0, collection_score = 0, cvt = 0;
  std::optional<std::string> fav_id;
  std::string group_id;
  bool allow_fav_team_change = false, verified = false;
  Json img, tags;
  std::vector<std::string> ignored_fans, locked_cards;
  std::vector<Award> awards;
  std::optional<Level> level;  // unset too where the server sends a number in its place
  std::int64_t joined = 0;     // Unix seconds
  LeaderboardRank ranks;
  Settings settings;
};

struct LegacyFan {
  std::string fan_name, auth_type, verified;
  std::optional<LegacyProfile> profile;
};

namespace Legacy {
// A profile's cards and awards, ready to be looked up.
struct ProfileModel {
  explicit ProfileModel(const LegacyProfile& profile);

  OrderedMap<std::string, LegacyProfile::Card> Cards;
  int LockedCardsMax;
  std::vector<LegacyProfile::Award> Awards;
  // when an id is repeated, its first award counts
  OrderedMap<std::string, LegacyProfile::Award> AwardLookup;
};
}  // namespace Legacy
}  // namespace Corvid
