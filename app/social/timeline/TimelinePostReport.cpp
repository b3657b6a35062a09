#include "app/social/timeline/TimelinePostReport.h"

#include <fmt/ranges.h>

#include "app/core/config/ConfigManager.h"
#include "app/social/timeline/ITimelinePostInfo.h"
#include "engine/base/text/Text.h"

namespace Corvid {
AnalyticsManager::Pairs DescribeAddedPost(const ITimelinePostInfo& post) {
  AnalyticsManager::Pairs facts{"collectibles_mode", ToLower(EnumName(post.GetType())),
                                "post_id",           post.GetId(),
                                "comment",           post.GetText()};
  if (ConfigManager::Get(ConfigSection::Config, "CollectorTimelineCollectiblesAnalytics", true))
    facts.insert(facts.end(),
                 {"added_collectibles", fmt::format("{}", fmt::join(post.GetCollectibleIds(), ";"))});
  return facts;
}
}  // namespace Corvid
