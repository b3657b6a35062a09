/*
 * Lists what analytics hear of a new post, as a flat run of names and values.
 */
#include "app/social/timeline/TimelinePostReport.h"

#include <fmt/ranges.h>

#include "app/core/config/ConfigManager.h"
#include "app/services/AnalyticsConstants.h"
#include "app/social/timeline/ITimelinePostInfo.h"
#include "engine/base/text/Text.h"

namespace Corvid {
AnalyticsManager::Pairs DescribeAddedPost(const ITimelinePostInfo& post) {
  AnalyticsManager::Pairs facts{AnalyticsConstants::COLLECTIBLES_MODE, ToLower(EnumName(post.GetType())),
                                AnalyticsConstants::FEED_POST_ID_META, post.GetId(),
                                AnalyticsConstants::COMMENT,           post.GetText()};
  // On unless the setting turns it off. Name and value go in together to keep the pairs whole.
  // Cards A and B give A;B, while avatars and trophies are left out.
  if (ConfigManager::Get(ConfigSection::Config, "CollectorTimelineCollectiblesAnalytics", true))
    facts.insert(facts.end(),
                 {"added_collectibles", fmt::format("{}", fmt::join(post.GetCollectibleIds(), ";"))});
  return facts;
}
}  // namespace Corvid
