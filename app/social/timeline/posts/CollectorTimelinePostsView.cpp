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
  scrollView->SetEnabled(!expanding);
  if (expanding) Forget(ShowEndOf(post->GetObject()->Get<Rectangle>()));
}

// There the post is closed again.
Task<> CollectorTimelinePostsView::ShowEndOf(Ref<Rectangle> post) {
  co_await FrameEnd();
  const double hidden = scrollView->Viewport->GetCorners()[0].Y - post->GetCorners()[0].Y;
  if (hidden <= 0) co_return;
  SetScrollOffset(*scrollView->Content, Axis::Y, GetScrollOffset(*scrollView->Content, Axis::Y) + hidden);
}
}  // namespace Corvid
