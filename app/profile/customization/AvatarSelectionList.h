// AvatarSelectionList: the avatars in a grid, under a search (avatars/Grid). A tap shows one large.
#pragma once
#include <map>

#include "app/Corvid.h"
#include "app/ui/lists/SinglePicks.h"
#include "engine/base/Latest.h"
#include "engine/scene/Component.h"

namespace Corvid {
class AutoScrollView;
class AvatarCustomizationDefinition;
class AvatarSelectionItem;
class LoadingScreenController;
class ProfileCustomization;
class ScrollCell;
class SortFilterView;
struct ProfileCustomizationUpdatedEvent;

enum class AvatarListType {
  Assigning,  // to wear one
  Mine,       // to pick some of one's own
  All,        // to pick some, whoever has them
};
BOOST_DESCRIBE_ENUM(AvatarListType, Assigning, Mine, All)

class IAvatarsSelectionController {
 public:
  virtual void Init(AvatarListType type) = 0;

 protected:
  ~IAvatarsSelectionController() = default;
};

class AvatarSelectionList final : public Component,
                                  public SinglePicks<AvatarCustomizationDefinition>,
                                  public IAvatarsSelectionController {
 public:
  void Init(AvatarListType type) override;
  // Afterwards nothing is shown, selected, blocked, limited or searched for.
  void Reset();
  void Refresh() { Forget(RefreshAsync()); }

 private:
  void OnCreated() override;
  Task<> RefreshAsync();
  void ShowAvatars(std::vector<Item> avatars);
  std::vector<Item> SortData(std::vector<Item> avatars) const;
  // Empty when the user may have the avatar. Otherwise it tells how the avatar is shown while it is locked.
  std::string_view GetAvailability(const Item& avatar) const;
  SelectableItemViewMode GetViewModeFor(const Item& avatar) const;
  bool IsWorn(const Item& avatar) const;

  void OnCellAdded(const Ref<ScrollCell>& cell, int index);
  void OnCellRemoved(const Ref<ScrollCell>& /*cell*/, int index) { visibleItems.erase(index); }
  std::string GetPickId(const Item& avatar) const override;
  void RefreshCells() override;
  void OpenDetail(const Item& avatar) const;
  void OnAdd(const Item& avatar) { Pick(avatar); }
  void OnRemove(const Item& avatar) { Unpick(avatar); }
  void OnSearch(const std::string& text);
  void OnCustomizationUpdated(const ProfileCustomizationUpdatedEvent& event);

  Ref<LoadingScreenController> loadingScreen;
  Ref<AutoScrollView> scrollView;
  Ref<SortFilterView> sortFilterView;  // may be unset
  Ref<SceneObject> nothing, failure;   // in place of the grid
  AvatarListType listType = AvatarListType::Assigning;

  std::shared_ptr<ProfileCustomization> profileCustomization;  // null for All
  std::vector<Item> sortedAvatarDefinitions;
  std::map<int, Ref<AvatarSelectionItem>> visibleItems;
  std::string search;
  Latest refreshing;
};
}  // namespace Corvid
