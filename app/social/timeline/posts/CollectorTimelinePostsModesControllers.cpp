/*
 * Shows one of two lists of posts at a time under a tab bar. Opening the screen, choosing a tab
 * and writing a post all go through SetMode, which redraws the tabs, enables one canvas and
 * initializes that list's controller if need be. The mode's number is also the index into
 * viewModeInfoMap.
 */
#include "app/social/timeline/posts/CollectorTimelinePostsModesControllers.h"

#include "app/core/text/TermLookup.h"
#include "app/profile/ProfileManager.h"
#include "app/services/AnalyticsManager.h"
#include "app/social/timeline/posts/CollectorTimelinePostsController.h"
#include "app/ui/lists/widgets/TabBar.h"
#include "engine/base/text/Text.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Canvas.h"

namespace Corvid {
RECORD(CollectorTimelineTab, FIELD(Title, "title"), FIELD(Controller, "controller"), FIELD(Canvas, "canvas"))
COMPONENT(CollectorTimelinePostsModesControllers, BASE(ScreenControllerBase), FIELD(tabBar),
          FIELD(viewModeInfoMap))

void CollectorTimelinePostsModesControllers::OnScreenCreated() {
  Listen(tabBar->tabClicked, &CollectorTimelinePostsModesControllers::OnTabClicked);
  for (const CollectorTimelineTab& tab : viewModeInfoMap)
    Listen(tab.Controller->PostAdded, &CollectorTimelinePostsModesControllers::OnPostAdded);
}

void CollectorTimelinePostsModesControllers::Initialize(
    const CollectorTimelinePostsInitializationData& data) {
  EnsureCreated();
  // Once the screen is opened again, a list loads anew when it is next chosen.
  initializedControllers.clear();
  const bool isMine = !data.ProfileId.empty() && data.ProfileId == ProfileManager::GetCurrentId();
  SetMode(isMine ? Mode::PERSONAL : Mode::PUBLIC);
}

void CollectorTimelinePostsModesControllers::SetMode(Mode value, bool forceReset) {
  mode = value;
  std::vector<std::string> titles;
  for (const CollectorTimelineTab& tab : viewModeInfoMap) titles.push_back(TermLookup::Get(tab.Title));
  tabBar->Init(int(mode), {}, titles);
  ShowList(mode);
  // The insert stands first so that a forced mode is recorded too; otherwise its next tab click
  // would load it again. With only PUBLIC in the set, the first switch to PERSONAL initializes
  // that list and a second one merely shows it.
  if (initializedControllers.insert(mode).second || forceReset)
    viewModeInfoMap[size_t(mode)].Controller->Initialize(
        mode == Mode::PERSONAL ? ProfileManager::GetCurrentId() : "");
  AnalyticsManager::TrackEvent(fmt::format("CollectorTimelinePosts.{}.TabClicked", ToLower(EnumName(mode))));
}

// While the screen is out of view, neither is any of its lists.
void CollectorTimelinePostsModesControllers::ShowList(std::optional<Mode> shown) const {
  for (size_t i = 0; i < viewModeInfoMap.size(); ++i)
    viewModeInfoMap[i].Canvas->SetEnabled(shown && size_t(*shown) == i);
}
}  // namespace Corvid
