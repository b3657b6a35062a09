// ThreadInitializationData: what the screen of a thread is opened with.
#pragma once
#include "app/social/feed/FeedPostModel.h"
#include "app/social/feed/posting/CommentCooldown.h"

namespace Corvid {
struct ThreadInitializationData {
  FeedPost Post;                 // the thread's first comment
  bool ShowThreadTitle = false;  // shows the way to what the thread belongs to
  CommentCooldown Cooldown;      // the cooldown of the thread's feed
  bool TakesComments = true;
};
}  // namespace Corvid
