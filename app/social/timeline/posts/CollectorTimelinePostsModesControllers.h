// CollectorTimelinePostsModesControllers: the timeline's screen: a tab for everybody's posts and one for
// one's own. Each list is loaded when its tab is first chosen.
#pragma once
#include "app/social/timeline/CollectorTimelinePostsInitializationData.h"
#include "app/social/timeline/posts/CollectorTimelineMode.h"
#include "app/ui/navigation/IInitializer.h"
#include "app/ui/screens/ScreenControllerBase.h"

namespace Corvid {
class CollectorTimelinePostsController;
class TabBar;

// The tabs stand in the order of the modes.
struct CollectorTimelineTab {
  std::string Title;  // a term
  Ref<CollectorTimelinePostsController> Controller;
  Ref<Canvas> Canvas;
};

class CollectorTimelinePostsModesControllers final
    : public ScreenControllerBase,
      public ITypedInitializer<CollectorTimelinePostsInitializationData> {
 public:
  using Mode = CollectorTimelineMode;

  void Initialize(const CollectorTimelinePostsInitializationData& data) override;

 private:
  void OnScreenCreated() override;
  void OnCanvasVisible() override { ShowList(mode); }
  void OnCanvasInvisible() override { ShowList({}); }
  void ShowDataLoading() override {}

  void SetMode(Mode value, bool forceReset = false);
  void ShowList(std::optional<Mode> shown) const;
  void OnTabClicked(int index) { SetMode(Mode(index)); }
  void OnPostAdded() { SetMode(Mode::PERSONAL, true); }

  Ref<TabBar> tabBar;
  std::vector<CollectorTimelineTab> viewModeInfoMap;

  Mode mode = Mode::PUBLIC;
  std::set<Mode> initializedControllers;
};
}  // namespace Corvid
