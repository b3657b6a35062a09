// FriendBlockItem: a collector in a list, with a button to follow them, or how many copies of a card they
// own.
#pragma once
#include "app/Corvid.h"
#include "app/profile/ProfileViewModel.h"
#include "app/ui/lists/paged/IPagedCellController.h"
#include "engine/scene/Component.h"

namespace Corvid {
class ProfileHeaderView;
struct RelationChangedEvent;
struct TradePartnerData;

// Implements the cell interface twice, so that one kind of row serves plain profiles as well as
// trade partners. The overload of Initialize is chosen by the record's type.
class FriendBlockItem final : public Component,
                              public IPagedCellController<std::shared_ptr<ProfileModel>>,
                              public IPagedCellController<TradePartnerData> {
 public:
  // Listeners get a reference to the row's own copy, which changes when the row is filled for
  // somebody else. One that goes on after an await must take the profile by value.
  Engine::Event<const ProfileViewModel&> FriendClicked, FollowClicked;

  void Initialize(const std::shared_ptr<ProfileModel>& profile) override;
  void Initialize(const TradePartnerData& partner) override;
  void Cleanup();
  // The same holds for this reference: it shows whomever the row was last filled with.
  const ProfileViewModel& GetProfileViewModel() const { return fan; }

 private:
  void OnCreated() override;
  void SetTradeCollectibleCount(std::optional<int> count);
  void ShowRelation();
  void OnRelationChanged(const RelationChangedEvent& event);
  void OnFriendButton() { FriendClicked.Raise(fan); }
  void FollowToggle() { FollowClicked.Raise(fan); }

  Ref<ProfileHeaderView> profileHeaderView;
  Ref<Button> friendButton, toggleFollowButton;
  Ref<SceneObject> whenFollowing, whenNotFollowing;
  Ref<SceneObject> tradeCollectibleCountRoot;
  Ref<Text> tradeCollectibleCountText;
  std::string tradeCollectibleCountTemplate = "x{0}";
  // Shown for a plain profile and hidden as soon as there is a count.
  std::vector<Ref<SceneObject>> objectsToHideOnTrade;

  // Replaced as a whole by Initialize. Before the first call it holds the signed-in user, as its
  // default constructor copies them.
  ProfileViewModel fan;
};
}  // namespace Corvid
