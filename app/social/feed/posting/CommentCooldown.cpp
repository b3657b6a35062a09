/*
 * Works out when the user may comment again: the stored time of the last comment plus a number of
 * seconds. The time moves only when RecordLastCommentTime is called.
 */
#include "app/social/feed/posting/CommentCooldown.h"

#include "app/core/config/ConfigManager.h"
#include "app/core/storage/PlayerPrefRecord.h"
#include "app/core/time/DateTimeUtility.h"

namespace Corvid {
// The enum's value picks the key, so the keys must stand in the order of FeedType: Articles, the
// second, gets "last_news_post".
static PlayerPrefRecord<DateTime> LastCommentTime(FeedType type) {
  static constexpr const char* KEYS[] = {"last_trade_post", "last_news_post", "last_contests_post",
                                         "last_campaigns_post"};
  return PlayerPrefRecord<DateTime>(KEYS[int(type)]);
}

CommentCooldown::CommentCooldown(FeedType type, std::optional<int> seconds)
    : type(type),
      seconds(seconds ? *seconds : int(ConfigManager::Get(ConfigSection::UI, "FeedSpamTimer", 30.))) {}

void CommentCooldown::RecordLastCommentTime() const {
  LastCommentTime(type).SetValue(DateTimeUtility::UtcNow());
}

// A last comment that lies ahead was written before the clock was put back, and holds nobody up.
DateTime CommentCooldown::GetNextAvailableCommentTime() const {
  // With 30 seconds, a last comment at 12:00:00 gives 12:00:30.
  const DateTime last = LastCommentTime(type).GetValue();
  return last > DateTimeUtility::UtcNow() ? DateTime() : last + TimeSpan::FromSeconds(seconds);
}
}  // namespace Corvid
