// What the editor of a timeline post is opened with.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/models/CardCounts.h"
#include "app/social/ITimelinePostInfo.h"

namespace Corvid {
struct CollectorTimelinePostEditorData {
  CardCounts Collectibles;
  TimelinePostInfoType PostType = TimelinePostInfoType::Regular;
  bool ShowBack = false;
  std::function<void(const ITimelinePostInfo&)> OnCreated;
};
}  // namespace Corvid
