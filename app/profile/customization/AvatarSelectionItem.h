// AvatarSelectionItem: one cell of the avatar grid.
#pragma once
#include "app/Corvid.h"
#include "app/ui/lists/IItemsSelectionController.h"
#include "engine/scene/Component.h"

namespace Corvid {
class AvatarCustomizationDefinition;
class ProfileAvatar;

class AvatarSelectionItem final : public Component {
 public:
  using Avatar = std::shared_ptr<AvatarCustomizationDefinition>;

  // Parts that are dimmed alike while the avatar is locked. They are groups, because a picture fades in by
  // its own colour.
  struct AlphaGroup {
    double defaultAlpha = 1, lockedAlpha = 0.5;
    std::vector<Ref<Group>> tintableGraphics;

    void ApplyAlpha(bool locked) const;
  };

  Engine::Event<const Avatar&> AddClicked, RemoveClicked;

  void Init(Avatar definition, bool highlighted, Handler<void()> onClick);
  const Avatar& GetAvatarDefinition() const { return avatarDefinition; }
  void SetHighlighted(bool highlighted) { selectionHighlight.Show(highlighted); }
  void SetMode(SelectableItemViewMode mode);

 private:
  void OnCreated() override;
  void OnClick() { clickAction(); }
  void OnAdd() { AddClicked.Raise(avatarDefinition); }
  void OnRemove() { RemoveClicked.Raise(avatarDefinition); }
  void SetLockedAlpha(bool locked);
  static void SetObjectsVisibility(const std::vector<Ref<SceneObject>>& objects, bool visible);

  Ref<ProfileAvatar> avatar;
  Ref<SceneObject> selectionHighlight;
  Ref<Button> button;
  std::vector<AlphaGroup> alphaObjectGroups;
  std::vector<Ref<SceneObject>> disabledObjects, unknownObjects;
  Ref<Button> addButton, removeButton;  // may be unset

  Avatar avatarDefinition;
  Handler<void()> clickAction;
};
}  // namespace Corvid
