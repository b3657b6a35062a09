/*
 * Turns a tap on a kind button into an opened post editor. A curated post first passes through the
 * screen where a collection is chosen, while the other kinds go to the editor at once. The
 * callback of the menu's data travels along by copy, so the result still reaches whoever opened
 * the menu after the menu has left the stack.
 */
#include "app/social/timeline/editor/CollectorTimelinePostsMenuScreenController.h"

#include "app/routes/LayoutDefinitions.h"
#include "app/social/curated/ICollectionInfo.h"
#include "app/social/timeline/CollectorTimelinePostEditorData.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/navigation/Navigator.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(CollectorTimelinePostsMenuScreenController, FIELD(createPostButtons))

void CollectorTimelinePostsMenuScreenController::OnCreated() {
  // The kind's value is the index into the list, so the list needs a button at the place of each
  // value, or this reads past its end.
  for (const TimelinePostInfoType type : EnumValues<TimelinePostInfoType>())
    createPostButtons[size_t(type)]->Clicked.Add(this, [this, type] { OnPostTypeSelected(type); });
}

// The editor takes the menu's place, so that the way back leads to where the user wanted to post.
static void CreatePost(const CollectorTimelinePostsMenuScreenController::Data& menu,
                       TimelinePostInfoType type,
                       const std::shared_ptr<ICollectionInfo>& collection = nullptr) {
  const auto complete = [onCompleted = menu.OnCompleted](const ITimelinePostInfo* post) {
    if (onCompleted) onCompleted(post);
  };
  Navigator::Open(LayoutDefinitions::GetCollectorTimelinePostCreationScreen(
                      {.Collection = collection,
                       .PostType = type,
                       .OnCancel = [complete] { complete(nullptr); },
                       .OnCreated = [complete](const ITimelinePostInfo& post) { complete(&post); }}),
                  {.removeCurrentFromStack = true});
}

void CollectorTimelinePostsMenuScreenController::OnPostTypeSelected(TimelinePostInfoType type) const {
  if (type != TimelinePostInfoType::Curated) return CreatePost(data, type);
  // The lambda takes a copy of the data rather than `this`, since the menu may be gone by the time
  // a collection is chosen.
  const auto choose = [menu = data](const std::shared_ptr<ICollectionInfo>& collection) {
    if (!collection) return;
    // At this point the selection screen lies on top of the menu. CreatePost takes only the
    // current screen off the stack, so the one below it has to go first.
    NavigationManager::Instance()->RemovePreviousUrlFromStack();  // the menu
    CreatePost(menu, TimelinePostInfoType::Curated, collection);
  };
  Navigator::Open(LayoutDefinitions::SelectExistingCuratedCollectionScreen(choose, {}));
}
}  // namespace Corvid
