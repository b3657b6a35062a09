// What the timeline is opened with.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
struct CollectorTimelinePostsInitializationData {
  std::string ProfileId;  // with the signed-in user's own id, their posts come first
  std::string PostId;     // the post that a link means; the lists don't go to it
};
}  // namespace Corvid
