// CollectorTimelinePostView: a post in the timeline (timeline/Post): who wrote it and when, what it shows,
// who likes it. It decides nothing: it tells what was tapped. A plain post with more items than fit opens in
// place.
#pragma once
#include "app/Corvid.h"
#include "app/social/timeline/ListTypeInfo.h"
#include "engine/base/Event.h"
#include "engine/scene/Component.h"

namespace Corvid {
class EnhanceablePanel;
class ExtendedLikeButton;
class ILikeButton;
class ProfileHeaderView;
class ProfileViewModel;
class RedeemableItemPanel;
class TransitionEnhanceable;
class UpdateProfileButton;

class CollectorTimelinePostView final : public Component {
 public:
  using Post = std::shared_ptr<ITimelinePostInfo>;

  Engine::Event<const Post&> SeeDetailsSelected, OpenMenuSelected, TradeSelected, LikeCounterClicked;
  Engine::Event<const Post&, bool /*is liked so far*/> LikeClicked;
  // Raised with true when the post opens, and with false when it closes.
  Engine::Event<const Ref<CollectorTimelinePostView>&, bool> Expanding;

  using Component::Show;
  void Show(Post post, std::string collectiblesCacheTag, bool isOpen);
  void Hide();
  const Post& GetPost() const { return data; }
  static ProfileViewModel AuthorOf(const ITimelinePostInfo& post);

 private:
  void OnCreated() override;

  void ShowTexts();
  void ShowLikes();
  void UpdateButtons();
  void ShowRedeemableItems();
  bool IsRegular() const { return data && data->GetType() == TimelinePostInfoType::Regular; }
  bool IsOwn() const;
  bool IsExpandable() const;
  int GetMaxItemCount() const;

  void SeeDetails();
  void OpenMenu();
  void Trade();
  void Expand();
  void OnLikeClicked(const Ref<ILikeButton>& button, bool isLiked);
  void OnLikeCounterClicked();
  void OnMaximize() { Expanding.Raise(this, true); }
  void OnMinimizeComplete() { Expanding.Raise(this, false); }
  void OnEnhance();

  Ref<Button> seeDetailsButton, selectButton, menuButton, tradeButton;
  Ref<Button> overlayButton;  // lies beneath the items
  Ref<Button> expandButton;   // its content says what it does
  Ref<ProfileHeaderView> profileHeaderView;
  Ref<UpdateProfileButton> updateProfileButton;
  Ref<Text> timeText, postText, listTypeText;
  Ref<Text> collectiblesOverlayText;
  Ref<SceneObject> collectiblesOverlay;  // the place of the overlay's text among the items
  Ref<ExtendedLikeButton> likeButton;
  Ref<SceneObject> footer;
  Ref<TransitionEnhanceable> transitionEnhanceable;
  Ref<EnhanceablePanel> enhanceablePanel;
  Ref<RedeemableItemPanel> redeemableItemPanel;
  Ref<SceneObject> redeemableItemsTapTerminator;  // keeps taps from the single items
  int maxCollectibleCountToExpand = 8, maxCollectibleCount = 20;
  std::string collectiblesOverlayTemplate = "+{0}";
  std::vector<ListTypeInfo> listTypeInfoList;

  Post data;
  std::string cacheTag;
  int shownItemCount = 0;
  Subscriptions ofPost;
};
}  // namespace Corvid
