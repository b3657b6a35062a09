// What is reported of a post that the user has written, from whichever screen.
#pragma once
#include "app/services/AnalyticsManager.h"

namespace Corvid {
class ITimelinePostInfo;

AnalyticsManager::Pairs DescribeAddedPost(const ITimelinePostInfo& post);
}  // namespace Corvid
