// CollectorTimelinePostsView: what stands around a list of posts: the ways to write one and to find people to
// follow. A post that opens gets as much of the list as there is.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CollectorTimelinePostView;
class RecycleScrollView;

class CollectorTimelinePostsView final : public Component {
 public:
  Engine::Event<> AddPostClicked, FollowUsersClicked;

  void OnExpanding(const Ref<CollectorTimelinePostView>& post, bool expanding);

 private:
  void OnCreated() override;
  void AddPost() { AddPostClicked.Raise(); }
  void OnFollowUsersClicked() { FollowUsersClicked.Raise(); }
  Task<> BringIntoView(Ref<Rectangle> post);

  Ref<Button> addPostButton, followUsersButton;
  Ref<RecycleScrollView> scrollView;
};
}  // namespace Corvid
