// What the editor of a timeline post is opened with.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/models/CardCounts.h"
#include "app/social/timeline/ITimelinePostInfo.h"

namespace Corvid {
class ICollectionInfo;

struct CollectorTimelinePostEditorData {
  CardCounts Collectibles;                      // the cards with which a plain post begins
  std::shared_ptr<ICollectionInfo> Collection;  // the collection that a post of the type Curated shows
  TimelinePostInfoType PostType = TimelinePostInfoType::Regular;
  bool ShowBack = false;
  std::function<void()> OnCancel;
  std::function<void(const ITimelinePostInfo&)> OnCreated;
};
}  // namespace Corvid
