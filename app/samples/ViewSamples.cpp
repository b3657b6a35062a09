// Fill the shared views of scenes/samples/Views with all their states, so that they can be looked at and
// tapped through: each stands beside the view that it fills.
#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/removable/CollectibleSlotView.h"
#include "app/core/config/URLs.h"
#include "app/social/curated/CollectionInfo.h"
#include "app/social/curated/SetViewBase.h"
#include "app/social/likes/ExtendedLikeButton.h"
#include "app/ui/widgets/figures/TimeoutView.h"
#include "app/ui/widgets/pictures/ImageView.h"
#include "app/ui/widgets/tabs/ITabViewController.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
// Without an avatar the view shows how it waits.
class ImageSample final : public Component {
  void OnStarted() override {
    const Ref<ImageView> view = GetObject()->Get<ImageView>();
    avatar.empty() ? view->ShowLoading() : view->Show(URLs::GetProfileAvatarImageUrl(avatar));
  }

 public:
  std::string avatar;
};
COMPONENT(ImageSample, FIELD(avatar))

class SlotSample final : public Component {
  void OnStarted() override {
    const Ref<CollectibleSlotView> slot = GetObject()->Get<CollectibleSlotView>();
    if (waits) return slot->ShowLoading();
    slot->Show(card, CollectibleManager::DefaultCacheTag, CollectibleCreationData::DefaultTypeLayer());
  }

 public:
  std::string card;
  bool waits = false;
};
COMPONENT(SlotSample, FIELD(card), FIELD(waits))

// Likes and unlikes as an owner would, who has to tell nobody.
class LikeSample final : public Component {
  void OnStarted() override {
    Listen(GetObject()->Get<LikeButton>()->Clicked, &LikeSample::Toggle);
    ShowLikes();
  }
  void Toggle() {
    liked = !liked;
    count += liked ? 1 : -1;
    ShowLikes();
  }
  void ShowLikes() {
    if (const auto extended = GetObject()->Get<ExtendedLikeButton>())
      extended->Show(liked, count, state, likerId, liker, avatar);
    else
      GetObject()->Get<LikeButton>()->Show(liked, count, state != ExtendedLikeButtonState::NOT_INTERACTABLE);
  }

 public:
  bool liked = false;
  int count = 0;
  ExtendedLikeButtonState state = ExtendedLikeButtonState::REGULAR;
  std::string likerId, liker, avatar;
};
COMPONENT(LikeSample, FIELD(liked), FIELD(count), FIELD(state), FIELD(likerId), FIELD(liker), FIELD(avatar))

class TimeoutSample final : public Component {
  void OnStarted() override {
    const Ref<TimeoutView> view = GetObject()->Get<TimeoutView>();
    view->SetTimeout(seconds);
    if (isHidden) return view->Hide();
    view->StartTimeout();
  }

 public:
  double seconds = 0;
  bool isHidden = false;
};
COMPONENT(TimeoutSample, FIELD(seconds), FIELD(isHidden))

// A showcase that was changed just now.
class SetViewSample final : public SetViewBase<ICollectionInfo> {
  void OnStarted() override {
    Show(std::make_shared<CollectionInfo>(CollectionDefinition{.Name = name, .ModifiedAt = UtcNow()}));
  }

 public:
  std::string name;
};
COMPONENT(SetViewSample, FIELD(name), BASE(CollectionLabels))

// The view of a tab that holds so many things, and can't be opened without any.
class TabSample final : public Component, public ITabViewController {
  void OnSceneFocus() override {}
  void TabSetUp(const std::shared_ptr<TabBaseAsset>&, int tabIndex, StateCallback changeState,
                ChangeTabCallback, DataCallback) override {
    changeState(tabIndex, count > 0, count);
  }
  void HideView() override { Component::Show(false); }
  void ShowView() override { Component::Show(true); }

 public:
  int count = 0;
};
COMPONENT(TabSample, FIELD(count))
}  // namespace Corvid
