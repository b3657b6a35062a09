/*
 * Maps the oldest server's profile to records, and builds from one a model whose awards can be
 * found by id. The model holds copies, so it doesn't depend on the profile that it was made from.
 */
#include "app/shelf/servers/LegacyProfile.h"

#include "app/core/log/AppLog.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
// A quoted second name is the one that travels: CurrLevel is read from "cl". A field without one
// travels under its member's name, so renaming such a member changes the format.
RECORD(RankDetails, FIELD(all), FIELD(friends), FIELD(team))
RECORD(LeaderboardRank, FIELD(season), FIELD(this_week), FIELD(last_week), FIELD(post_season))
RECORD(LegacyProfile::Award, FIELD(Timestamp, "ts"), FIELD(Opened, "o"), FIELD(id))
RECORD(LegacyProfile::Card, FIELD(ts), FIELD(count))
RECORD(LegacyProfile::Level, FIELD(NextLevel, "nl"), FIELD(CurrLevel, "cl"), FIELD(NextLevelXP, "nlxp"),
       FIELD(CurrLevelXP, "clxp"), FIELD(key), FIELD(xp))
RECORD(LegacyProfile::Settings, FIELD(EmailOn, "email_on"), FIELD(SoundOn, "sound_on"),
       FIELD(Language, "lang"))
RECORD(LegacyProfile, FIELD(cards), FIELD(count_cards), FIELD(count_friends), FIELD(count_players),
       FIELD(credit), FIELD(gems), FIELD(trader_rating), FIELD(fav_id), FIELD(group_id),
       FIELD(allow_fav_team_change), FIELD(trader_rating_count), FIELD(verified), FIELD(img),
       FIELD(collection_score), FIELD(count_sr), FIELD(ignored_fans), FIELD(locked_cards),
       FIELD(locked_cards_max), FIELD(awards), FIELD(count_awards), FIELD(level), FIELD(daily_streak),
       FIELD(tags), FIELD(joined), FIELD(cvt), FIELD(ranks), FIELD(cwpc), FIELD(twlr), FIELD(settings))
RECORD(LegacyFan, FIELD(fan_name), FIELD(auth_type), FIELD(verified), FIELD(profile))

Legacy::ProfileModel::ProfileModel(const LegacyProfile& profile)
    : Cards(profile.cards), LockedCardsMax(profile.locked_cards_max), Awards(profile.awards) {
  // An id that is known already isn't replaced, so ids a, b, a give three Awards, two entries in
  // AwardLookup and one warning.
  for (const LegacyProfile::Award& award : Awards)
    if (!AwardLookup.emplace(award.id, award).second)
      AppLog::LogWarning("ProfileModel: Duplicate award present");
}
}  // namespace Corvid
