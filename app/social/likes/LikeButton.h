// LikeButton: a heart and the number of likes. It shows what it is told and tells of taps: its owner likes or
// unlikes, and shows the new state. Its content is the template "likes/Button".
//
//   like->Show(post.IsLiked, post.LikeCount, true);
//   Listen(like->Clicked, &PostView::ToggleLike);
#pragma once
#include "app/Corvid.h"
#include "engine/base/math/Color.h"
#include "engine/scene/Component.h"

namespace Engine {
class Visual;
}

namespace Corvid {
class ILikeButton {
 public:
  Engine::Event<const Ref<ILikeButton>&, bool /*is liked so far*/> Clicked;
  Engine::Event<const Ref<ILikeButton>&> CounterClicked;

  // Without a count no number is shown.
  virtual void Show(bool liked, std::optional<int> likeCount, bool interactable) = 0;
  virtual void Hide() = 0;

 protected:
  ~ILikeButton() = default;
};

class LikeButton : public Component, public ILikeButton {
 public:
  using Component::Show;
  void Show(bool liked, std::optional<int> likeCount, bool interactable) override;
  void Hide() override;

  void OnCreated() final;

 protected:
  virtual void OnSetUp() {}

  Ref<Button> likeButton, counterButton;
  Ref<Text> likeCountText;

 private:
  void OnLikeClicked();
  void OnCounterClicked();

  Ref<Visual> likeImage;  // may be unset
  Color likedColor{0, 0, 1}, unlikedColor{0, 1, 1};

  bool isLiked = false, isInteractable = false;
};
}  // namespace Corvid
