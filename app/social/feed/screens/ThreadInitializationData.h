// ThreadInitializationData: what the screen of a thread is opened with.
#pragma once
#include "app/social/feed/FeedPostModel.h"
#include "app/social/feed/posting/CommentCooldown.h"

namespace Corvid {
struct ThreadInitializationData {
  FeedPost Post;                 // its first comment
  bool ShowThreadTitle = false;  // with the way to what it belongs to
  CommentCooldown Cooldown;      // of its feed
  bool TakesComments = true;
};
}  // namespace Corvid
