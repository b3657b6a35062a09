#include "app/social/timeline/posts/CollectorTimelinePostsView.h"

#include "app/social/timeline/posts/CollectorTimelinePostView.h"
#include "app/ui/lists/scroll/Anchoring.h"
#include "app/ui/lists/scroll/RecycleScrollView.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(CollectorTimelinePostsView, FIELD(addPostButton), FIELD(followUsersButton), FIELD(scrollView))

void CollectorTimelinePostsView::OnCreated() {
  Listen(addPostButton->Clicked, &CollectorTimelinePostsView::AddPost);
  Listen(followUsersButton->Clicked, &CollectorTimelinePostsView::OnFollowUsersClicked);
}

void CollectorTimelinePostsView::OnExpanding(const Ref<CollectorTimelinePostView>& post, bool expanding) {
  scrollView->Halt();
  if (expanding) Forget(BringIntoView(post->GetObject()->Get<Rectangle>()));
}

// An open post is closed again at its end, so that end is brought into view, but never at the cost of the
// head.
Task<> CollectorTimelinePostsView::BringIntoView(Ref<Rectangle> post) {
  co_await FrameEnd();
  const auto seen = scrollView->Viewport->GetCorners(), wanted = post->GetCorners();
  const double below = seen[0].Y - wanted[0].Y, above = seen[1].Y - wanted[1].Y;
  const double way = std::min(below, above);
  if (way > 0)
    SetScrollOffset(*scrollView->Content, Axis::Y, GetScrollOffset(*scrollView->Content, Axis::Y) + way);
}
}  // namespace Corvid
