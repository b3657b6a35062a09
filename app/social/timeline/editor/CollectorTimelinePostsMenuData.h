// What the choice of a kind of post is opened with.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class ITimelinePostInfo;

struct CollectorTimelinePostsMenuData {
  // Told the new post, or null when the user has cancelled the writing.
  std::function<void(const ITimelinePostInfo*)> OnCompleted;
};
}  // namespace Corvid
