// CollectorTimelinePostsMenuScreenController: where the user chooses what kind of post to write. For one with
// a curated collection, that is chosen next.
#pragma once
#include "app/social/timeline/ITimelinePostInfo.h"
#include "app/social/timeline/editor/CollectorTimelinePostsMenuData.h"
#include "app/ui/navigation/IInitializer.h"
#include "engine/scene/Component.h"

namespace Corvid {
class ICollectionInfo;

class CollectorTimelinePostsMenuScreenController final
    : public Component,
      public ITypedInitializer<CollectorTimelinePostsMenuData> {
 public:
  using Data = CollectorTimelinePostsMenuData;

  void Initialize(const Data& record) override { data = record; }

 private:
  void OnCreated() override;
  void OnPostTypeSelected(TimelinePostInfoType type) const;

  std::vector<Ref<Button>> createPostButtons;  // in the order of the kinds

  Data data;
};
}  // namespace Corvid
