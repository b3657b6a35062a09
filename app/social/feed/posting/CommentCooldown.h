// CommentCooldown: from when on the user may write again. Feeds of one kind share the time of the last
// comment, which is kept between runs; how long to wait is the feed's own.
#pragma once
#include "app/social/feed/FeedType.h"
#include "engine/base/text/DateTime.h"

namespace Corvid {
class CommentCooldown {
 public:
  CommentCooldown() : CommentCooldown(FeedType::Articles) {}
  // Without seconds the settings say how long to wait.
  explicit CommentCooldown(FeedType type, std::optional<int> seconds = {});

  void RecordLastCommentTime() const;
  DateTime GetNextAvailableCommentTime() const;

 private:
  FeedType type;
  int seconds;
};
}  // namespace Corvid
